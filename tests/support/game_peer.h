// The server's end of a game socket, played by a test step by step.
//
// The client under test works on its own I/O thread, so the test can accept its connection, read what it sends and
// answer, one after the other, on one thread. Every step fails after ten seconds.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "practice/certificates.h"
#include "session/socket/connection.h"
#include "tests/support/steps.h"

struct ssl_ctx_st;
struct ssl_st;

// An authority, a server that it knows, and files for the settings of a client that it knows. Made once for a program.
struct Papers {
  practice::Identity authority, server;
  TlsSettings settings;
};
const Papers& papers();

class GamePeer {
public:
  // Listens on a free port of the loopback address. Clients must show a certificate of the authority.
  explicit GamePeer(const practice::Identity& identity = papers().server,
                    const practice::Identity& clientAuthority = papers().authority);
  ~GamePeer();
  GamePeer(const GamePeer&) = delete;
  GamePeer& operator=(const GamePeer&) = delete;

  ServerAddress address(const std::string& host = "127.0.0.1") const { return {host, port_}; }

  // Takes the next connection; the one before is cut. False when TLS fails.
  bool accept();
  // Accepts, and answers the client's handshake with this "sys" object.
  void welcome(const std::string& sys = "{}");
  void cut();

  void write(std::string_view bytes);
  void send(pomelo::PackageType type, std::string body = {}) { write(encodePackage(type, std::move(body))); }
  void send(const pomelo::Message& message) { send(pomelo::PackageType::Data, encodeMessage(message, routes)); }
  void answer(const pomelo::Message& request, const std::string& body) {
    send({pomelo::MessageType::Response, request.id, "", body});
  }

  // Sends back what arrives next, as it is; false when nothing does.
  bool echo();
  // The next package; nothing when the client has closed the connection.
  std::optional<pomelo::Package> read();
  // The next message, heartbeats left out. Throws when there is none.
  pomelo::Message readMessage();

  pomelo::RouteDictionary routes;

private:
  std::shared_ptr<ssl_ctx_st> context_;
  std::shared_ptr<ssl_st> connection_;
  int listener_ = -1;
  int socket_ = -1;
  int port_ = 0;
  pomelo::PackageReader reader_;
};
