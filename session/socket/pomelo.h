// The wire format of the game socket, for both of its ends.
//
// A connection carries packages: one byte type, three bytes length, body. Packages of type Data carry one message
// each: a request and its response, a notification or a push. Routes that both ends know from the handshake travel as
// numbers. Nothing here reads a socket or a clock: bytes go in, packages and messages come out.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>

namespace pomelo {

enum class PackageType : std::uint8_t { Handshake = 1, Acknowledgement, Heartbeat, Data, Kick };

struct Package {
  PackageType type;
  std::string body;
};

inline constexpr std::size_t maxPackageBody = 4 * 1024 * 1024;

// The framing is broken, so nothing that follows on this connection can be understood.
struct BrokenFraming : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Throws std::length_error if the body is longer than a package may be.
std::string encodePackage(PackageType type, std::string body = {});

// Cuts the bytes of a connection into packages, however they arrive.
class PackageReader {
public:
  void feed(std::string_view bytes);

  // The next package, or nothing until more bytes are fed. Throws BrokenFraming.
  std::optional<Package> next();

private:
  std::string buffer_;
  std::size_t read_ = 0;  // how much of the buffer has been handed out
};

// The routes that travel as numbers. Both ends take them from the handshake's "dict".
class RouteDictionary {
public:
  void add(const std::string& route, std::uint16_t number);
  std::optional<std::uint16_t> number(const std::string& route) const;
  std::optional<std::string> route(std::uint16_t number) const;

private:
  std::unordered_map<std::string, std::uint16_t> numbers_;
  std::unordered_map<std::uint16_t, std::string> routes_;
};

enum class MessageType : std::uint8_t { Request, Notify, Response, Push };

struct Message {
  MessageType type = MessageType::Request;
  std::uint32_t id = 0;  // joins a request and its response; the others have none
  std::string route;     // a response has none
  std::string body;      // JSON
};

enum class Packing { Plain, Gzip };

// The body of a Data package. Throws std::length_error if the route is too long to be written.
std::string encodeMessage(const Message& message, const RouteDictionary& routes = {}, Packing packing = Packing::Plain);

// This one message cannot be read; the connection can go on.
struct UnreadableMessage : std::runtime_error {
  UnreadableMessage(const std::string& reason, std::optional<std::uint32_t> request)
      : std::runtime_error(reason), response(request) {}
  std::optional<std::uint32_t> response;  // the id of the request that it would have answered
};

// Throws UnreadableMessage.
Message decodeMessage(std::string_view bytes, const RouteDictionary& routes = {});

}  // namespace pomelo
