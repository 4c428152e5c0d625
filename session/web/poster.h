// Sends web requests on a thread of its own.
//
// Only https with TLS 1.2 or newer is spoken, redirects included. The server's certificate must lead to an accepted
// authority and name the host; nothing switches that off. Every request that comes to nothing is logged with its cause.
#pragma once

#include <functional>
#include <memory>
#include <string>

class Poster {
public:
  enum class Outcome {
    Answered,
    Refused,  // it was not sent as a whole, or the answer is unacceptable
    Lost,     // it may have reached the server, but no proper answer came back
  };
  // Called on the poster's thread. The answer is empty unless the server has answered properly.
  using Finished = std::function<void(Outcome outcome, std::string answer)>;

  // `authorities` is a PEM file of those that are accepted; empty: the system's. Requests that take longer than
  // `longest` seconds are lost.
  Poster(const std::string& authorities, int longest);
  // Breaks off at once what still runs.
  ~Poster();

  void post(const std::string& url, std::string json, Finished finished);

private:
  struct Inside;
  std::unique_ptr<Inside> inside_;
};
