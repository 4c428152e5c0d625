// The HTTPS server: gate, web API, configuration files and bundles, and the address that takes orders.
#pragma once

#include <condition_variable>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

#include "engine/time/lockstep.h"
#include "practice/backend.h"
#include "practice/certificates.h"

namespace httplib {
class SSLServer;
class ContentReader;
struct Request;
struct Response;
}  // namespace httplib

namespace practice {

class WebServer {
public:
  using Order = std::function<JSON(const JSON&)>;

  // Takes its port, but serves nobody yet. Port 0 takes a free one.
  WebServer(Backend& backend, const Identity& identity, int port, bool keepsLines, Order order);
  // Ends at once, whatever is being sent.
  ~WebServer();

  void start();
  int port() const { return port_; }

private:
  void answer(const httplib::Request& request, httplib::Response& response);
  void takeUpload(const httplib::Request& request, httplib::Response& response, const httplib::ContentReader& read);
  void sendFile(const httplib::Request& request, httplib::Response& response);
  // Sends the content in pieces, with the pauses or the end that the fault asks for.
  void sendBadly(std::string content, const Fault& fault, const Underway& transfer, httplib::Response& response);
  Underway transferOf(const httplib::Request& request) const;
  // Waits on the service's clock, while the transfer holds no frame back; false when the server is closing.
  bool pause(const Underway& transfer, double seconds);

  Backend& backend_;
  Order order_;
  std::unique_ptr<httplib::SSLServer> server_;
  int port_;
  std::thread thread_;

  std::mutex mutex_;
  std::condition_variable wakeUp_;
  bool closing_ = false;
};

}  // namespace practice
