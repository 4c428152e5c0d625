// Carries out web requests on a thread of its own.
//
// Only https with TLS 1.2 or newer is spoken, redirects included. The server's certificate must lead to an accepted
// authority and name the host; nothing switches that off. A transfer is lost after 10 s without a connection or 20 s
// without progress. Every one that comes to nothing is logged with its cause. What is posted is sent once, whatever
// happens to the line: it may be an order for money. While the client leads the clock (engine/time/lockstep.h), the
// limits count its seconds.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// A field of a web form; with a file name, an attached file.
struct FormPart {
  std::string name, content, fileName;
};

class Transfers {
public:
  enum class Outcome {
    Answered,
    Forbidden,  // the server has understood, and says no: status 401 or 403
    Refused,    // it was not sent as a whole, or the answer is unacceptable
    Lost,       // it may have reached the server, but no proper answer came back
  };

  struct Order {
    std::string url;
    std::optional<std::string> json;  // is posted; without it and without a form the address is only read
    std::vector<FormPart> form;       // is posted when it has parts
    int longest = 0;                  // seconds, then it is lost; 0: no limit
    // Takes the answer piece by piece. A text that it gives back says why it can't, and breaks the transfer off.
    // Without it the answer is gathered, up to 16 MB.
    std::function<std::string(std::string_view piece)> take;
    // Gets what was gathered; nothing unless the server has answered properly.
    std::function<void(Outcome outcome, std::string answer)> finished;
    // Once this is true the transfer ends without a word.
    std::shared_ptr<const std::atomic<bool>> cancelled;
  };

  // `authorities` is a PEM file of those that are accepted; empty: the system's.
  explicit Transfers(const std::string& authorities);
  // Breaks off at once what still runs.
  ~Transfers();

  // The functions of the order are called on the thread.
  void start(Order order);

private:
  struct Inside;
  std::shared_ptr<Inside> inside_;
};

// An address as the log may show it: what follows the "?" may be a secret.
inline std::string withoutQuery(const std::string& url) { return url.substr(0, url.find('?')); }
