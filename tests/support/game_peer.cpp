/*
 * Plays the server's end of a TLS connection with blocking calls on a loopback socket. One
 * listener serves the peer for its whole life, while each accepted connection takes the place of
 * the one before, so accept or welcome has to come before reading or writing. Received bytes
 * collect in reader_ until it can give a whole package. Steps that can't go on throw through
 * demand; a failed TLS handshake or an ended stream is returned instead, so that a test can expect
 * it.
 */
#include "tests/support/game_peer.h"

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <stdexcept>
#include <thread>

#include <openssl/ssl.h>

#include "practice/files.h"
#include "tests/support/folder.h"

using pomelo::PackageType;

namespace {
void demand(bool success, const char* what) {
  if (!success) throw std::runtime_error(std::string("the test's game server cannot ") + what);
}
}  // namespace

// Made on the first call and kept to the end of the program, because the settings hold paths of
// files in its folder. Both bases are built before the body of Made runs, so path already exists
// there.
const Papers& papers() {
  static const struct Made : Papers, TestFolder {
    Made() {
      authority = practice::makeAuthority("Test authority");
      server = practice::makeServerIdentity(authority);
      settings = {path / "authority.pem", {}, path / "client.p12", "opensesame"};
      practice::writeFile(settings.authorities, authority.certificate);
      practice::writeFile(settings.certificate,
                          practice::packed(practice::makeClientIdentity(authority), settings.certificatePassword));
    }
  } made;
  return made;
}

GamePeer::GamePeer(const practice::Identity& identity, const practice::Identity& clientAuthority)
    : context_(SSL_CTX_new(TLS_server_method()), SSL_CTX_free) {
  practice::show(identity, context_.get());
  practice::demandClientsOf(clientAuthority, context_.get());

  // Close-on-exec keeps programs started by a test from holding the port open.
  listener_ = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  const timeval patience{10, 0};  // inherited by the connections
  setsockopt(listener_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  // The port in address is still zero, which lets the system choose a free one; getsockname then
  // tells which it was.
  demand(bind(listener_, reinterpret_cast<sockaddr*>(&address), size) == 0 && listen(listener_, 8) == 0, "listen");
  getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
  port_ = ntohs(address.sin_port);
}

GamePeer::~GamePeer() {
  cut();
  close(listener_);
}

bool GamePeer::accept() {
  cut();
  socket_ = ::accept(listener_, nullptr, nullptr);
  demand(socket_ >= 0, "accept a connection");
  // Small packages leave at once instead of waiting for the acknowledgement of earlier ones.
  const int now = 1;
  setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &now, sizeof now);
  const timeval patience{10, 0};
  setsockopt(socket_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
  connection_.reset(SSL_new(context_.get()), SSL_free);
  SSL_set_fd(connection_.get(), socket_);
  // Half a package left over from the last connection would otherwise be put before the first
  // bytes of this one.
  reader_ = {};
  return SSL_accept(connection_.get()) == 1;
}

// Returns only after the client's acknowledgement, so what a test reads next comes after the
// handshake.
void GamePeer::welcome(const std::string& sys) {
  demand(accept(), "agree on TLS");
  demand(read()->type == PackageType::Handshake, "get a handshake");
  send(PackageType::Handshake, R"({"code":200,"sys":)" + sys + "}");
  demand(read()->type == PackageType::Acknowledgement, "get an acknowledgement");
}

// SSL_free leaves a descriptor from SSL_set_fd open, so it is closed here. The -1 makes a second
// call harmless, as when accept or the destructor follows a cut.
void GamePeer::cut() {
  connection_.reset();
  if (socket_ >= 0) close(socket_);
  socket_ = -1;
}

void GamePeer::write(std::string_view bytes) {
  demand(SSL_write(connection_.get(), bytes.data(), static_cast<int>(bytes.size())) > 0, "write");
}

// Works past reader_, so it doesn't see bytes that an earlier read has left there. One SSL_read
// gives at most one TLS record, for which 16384 bytes are enough.
bool GamePeer::echo() {
  std::array<char, 16384> bytes;
  const int size = SSL_read(connection_.get(), bytes.data(), bytes.size());
  return size > 0 && SSL_write(connection_.get(), bytes.data(), size) == size;
}

std::optional<pomelo::Package> GamePeer::read() {
  while (true) {
    // The reader is asked before the socket, since one chunk may hold several packages; waiting
    // for more bytes first could block although a package is ready.
    if (auto package = reader_.next()) return package;
    std::array<char, 16384> bytes;
    const int size = SSL_read(connection_.get(), bytes.data(), bytes.size());
    // Running out of the ten seconds ends here too, just like a closed connection.
    if (size <= 0) return std::nullopt;
    reader_.feed({bytes.data(), static_cast<std::size_t>(size)});
  }
}

// Drops every package that isn't Data, then decodes with the same routes that send encodes with.
pomelo::Message GamePeer::readMessage() {
  while (const auto package = read()) {
    if (package->type == PackageType::Data) return decodeMessage(package->body, routes);
  }
  throw std::runtime_error("the client has closed the connection");
}
