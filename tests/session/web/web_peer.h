// A web server on the loopback address that answers whatever the test tells it to.
#pragma once

// As the library was built.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <mutex>
#include <thread>

#include "practice/certificates.h"
#include "tests/support/folder.h"

class WebPeer {
public:
  explicit WebPeer(const practice::Identity& identity)
      : server_([&](SSL_CTX& context) {
          practice::show(identity, &context);
          return true;
        }) {
    server_.set_keep_alive_max_count(1);
    server_.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
      {
        const std::lock_guard lock(mutex_);
        bodies_.push_back(request.body);
      }
      if (answer) answer(request, response);
    });
    port_ = server_.bind_to_any_port("127.0.0.1");
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();
  }
  ~WebPeer() {
    server_.stop();
    thread_.join();
  }

  // Called on the server's threads.
  std::function<void(const httplib::Request&, httplib::Response&)> answer;

  std::string url(const std::string& host = "127.0.0.1", const std::string& scheme = "https") const {
    return scheme + "://" + host + ":" + std::to_string(port_) + "/";
  }
  // What clients have sent so far.
  std::vector<std::string> bodies() const {
    const std::lock_guard lock(mutex_);
    return bodies_;
  }

private:
  httplib::SSLServer server_;
  int port_;
  std::thread thread_;
  mutable std::mutex mutex_;
  std::vector<std::string> bodies_;
};
