// The least that a client of a game server must do, one step at a time. Waits at most ten seconds for anything.
#pragma once

#include <asio.hpp>
#include <asio/ssl.hpp>

#include "practice/service.h"
#include "session/socket/pomelo.h"

class GameClient {
public:
  // Connects and exchanges the handshake.
  explicit GameClient(const practice::Service& service) : GameClient(service, service.gamePort()) {}
  GameClient(const practice::Service& service, int port) : GameClient(port, makeTls(service)) {}
  GameClient(int port, asio::ssl::context tls) : tls_(std::move(tls)), stream_(io_, tls_) {
    stream_.lowest_layer().connect({asio::ip::address_v4::loopback(), asio::ip::port_type(port)});
    stream_.handshake(asio::ssl::stream_base::client);
    send(pomelo::PackageType::Handshake, R"({"sys":{"type":"test","version":"1"},"user":{}})");
    handshake = JSON::Parse(next().body);
    for (const auto& [route, number] : handshake["sys"]["dict"]) routes_.add(route, std::uint16_t(number.i()));
    if (handshake["code"].i() == 200) send(pomelo::PackageType::Acknowledgement);
  }

  // A context with the client's certificate, which accepts only the service's authority.
  static asio::ssl::context makeTls(const practice::Service& service) {
    const practice::Certificates& certificates = service.certificates();
    asio::ssl::context tls(asio::ssl::context::tls_client);
    tls.set_verify_mode(asio::ssl::verify_peer);
    tls.add_certificate_authority(asio::buffer(certificates.authority.certificate));
    practice::show(practice::makeClientIdentity(certificates.authority), tls.native_handle());
    return tls;
  }

  void send(pomelo::PackageType type, const std::string& body = "") {
    asio::write(stream_, asio::buffer(pomelo::encodePackage(type, body)));
  }

  // The next package. Throws asio::system_error when the connection has ended.
  pomelo::Package next() {
    for (;;) {
      if (auto package = reader_.next()) return *package;
      receive();
    }
  }

  void ask(const std::string& route, const JSON& body) {
    const pomelo::Message request{pomelo::MessageType::Request, ++lastId_, route, body.ToString()};
    send(pomelo::PackageType::Data, pomelo::encodeMessage(request, routes_));
  }

  // The next message, which must be the next package as well.
  pomelo::Message message() { return pomelo::decodeMessage(next().body, routes_); }

  JSON request(const std::string& route, const JSON& body = {}) {
    ask(route, body);
    const pomelo::Message response = message();
    if (response.id != lastId_) throw std::runtime_error("not the answer to this request: " + response.body);
    return JSON::Parse(response.body);
  }

  JSON handshake;

private:
  void receive() {
    std::array<char, 4096> bytes;
    asio::error_code result = asio::error::timed_out;
    std::size_t size = 0;
    stream_.async_read_some(asio::buffer(bytes), [&](asio::error_code error, std::size_t count) {
      result = error;
      size = count;
    });
    io_.restart();
    io_.run_for(std::chrono::seconds(10));
    if (result) {
      stream_.lowest_layer().close();
      io_.restart();
      io_.run();
      throw asio::system_error(result);
    }
    reader_.feed({bytes.data(), size});
  }

  asio::io_context io_;
  asio::ssl::context tls_;
  asio::ssl::stream<asio::ip::tcp::socket> stream_;
  pomelo::PackageReader reader_;
  pomelo::RouteDictionary routes_;
  std::uint32_t lastId_ = 0;
};
