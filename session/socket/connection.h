// One connection to a game server, as the main thread sees it.
//
// A single I/O thread serves the sockets of all connections: it speaks TLS and the wire format, reads documents and
// shakes hands. What it has finished waits here until it is taken. Nothing in this class blocks, and a connection that
// is destroyed first sends what it was given.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "session/json/json.h"
#include "session/socket/pomelo.h"
#include "session/socket/server_address.h"
#include "session/socket/tls.h"

class Connection {
public:
  Connection(const ServerAddress& server, const TlsSettings& tls);
  ~Connection();
  Connection(const Connection&) = delete;
  Connection& operator=(const Connection&) = delete;

  // The text of a message's body must be JSON. Messages wait until the handshake has been answered.
  void send(pomelo::Message message);
  // When the next one is overdue, the I/O thread sends it by itself.
  void sendHeartbeat();

  struct Event {
    enum Kind {
      Ready,   // the handshake has been answered with `document`
      Answer,  // to the request `id`; no document if it can't be read
      Push,    // with the route `text`
      Lost,    // because of `text`; nothing more will come
    } kind;
    std::uint32_t id = 0;
    std::string text = {};
    JSON document = nullptr;
  };
  struct News {
    bool heard = false;  // whether the server has sent anything at all, be it half a package
    std::vector<Event> events;
  };
  // What has come since the last time, in order of arrival.
  News take();
  // Sleeps until something has come, or that long.
  void wait(double seconds) const;

private:
  class IoThread;
  class Session;
  std::shared_ptr<IoThread> thread_;
  std::shared_ptr<Session> session_;
};
