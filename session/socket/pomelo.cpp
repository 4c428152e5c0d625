/*
 * Turns messages and packages into bytes and back. `encodeMessage` writes flag, id, route and body
 * in that order, and `encodePackage` puts a four-byte header before the result; `PackageReader`
 * gathers bytes until a package is whole, and `decodeMessage` takes the fields off in the same
 * order. The flag byte says which fields follow and in which form, so writer and reader must agree
 * on it. Both need the same `RouteDictionary`, or a numbered route is refused or taken for
 * another.
 */
#include "session/socket/pomelo.h"

#include "session/gzip.h"

namespace pomelo {
namespace {

constexpr std::size_t headerSize = 4;

// A message's flag byte.
constexpr std::uint8_t routeAsNumber = 1;
constexpr int typeShift = 1;
constexpr std::uint8_t typeMask = 7;
constexpr std::uint8_t bodyInGzip = 1 << 4;

constexpr std::size_t maxRoute = 255;

bool hasId(MessageType type) { return type == MessageType::Request || type == MessageType::Response; }
bool hasRoute(MessageType type) { return type != MessageType::Response; }

// Seven bits a byte, the lowest first, with the high bit set on all but the last: 300 is 2 * 128 +
// 44 and becomes 0xAC 0x02.
void writeId(std::string& out, std::uint32_t id) {
  for (; id > 0x7f; id >>= 7) out += static_cast<char>(0x80 | (id & 0x7f));
  out += static_cast<char>(id);
}

void writeRoute(std::string& out, const std::string& route, std::optional<std::uint16_t> number) {
  if (number) {
    out += static_cast<char>(*number >> 8);
    out += static_cast<char>(*number & 0xff);
    return;
  }
  // The length has a single byte, so a longer route would wrap it round and shift everything after
  // it.
  if (route.size() > maxRoute) throw std::length_error("route of more than 255 bytes");
  out += static_cast<char>(route.size());
  out += route;
}

// Takes the fields of one message from its front.
class MessageReader {
public:
  MessageReader(std::string_view bytes, const RouteDictionary& routes) : rest_(bytes), routes_(routes) {}

  Message read() {
    const std::uint8_t flag = byte();
    // Bits 1 to 3: 0x14 gives 2, a Response, with bit 4 saying that its body is packed. The mask
    // lets 4 to 7 through, hence the check.
    const int type = (flag >> typeShift) & typeMask;
    if (type > static_cast<int>(MessageType::Push)) fail("unknown message type " + std::to_string(type));

    Message message;
    message.type = static_cast<MessageType>(type);
    if (hasId(message.type)) message.id = id();
    // Set before the body is unpacked, so that a failure there names the request it belongs to.
    if (message.type == MessageType::Response) response_ = message.id;
    if (hasRoute(message.type)) message.route = flag & routeAsNumber ? numberedRoute() : std::string(take(byte()));
    message.body = flag & bodyInGzip ? unpacked(rest_) : std::string(rest_);
    return message;
  }

private:
  [[noreturn]] void fail(const std::string& reason) const { throw UnreadableMessage(reason, response_); }

  std::string_view take(std::size_t size) {
    if (rest_.size() < size) fail("message cut short");
    const std::string_view taken = rest_.substr(0, size);
    rest_.remove_prefix(size);
    return taken;
  }

  std::uint8_t byte() { return static_cast<std::uint8_t>(take(1)[0]); }

  std::uint32_t id() {
    std::uint64_t id = 0;
    // Five groups hold 35 bits, so the sum is kept in 64. Only the fifth can push it past 32 bits;
    // then the loop runs out and the id is refused.
    for (int shift = 0; shift < 35; shift += 7) {
      const std::uint8_t group = byte();
      id |= static_cast<std::uint64_t>(group & 0x7f) << shift;
      if (!(group & 0x80) && id <= UINT32_MAX) return static_cast<std::uint32_t>(id);
    }
    fail("message id out of range");
  }

  std::string numberedRoute() {
    // Two declarators, because they are read in order; in one expression the order of the two
    // calls would be open.
    const int high = byte(), low = byte();
    const auto route = routes_.route(static_cast<std::uint16_t>(high << 8 | low));
    if (!route) fail("no route with the number " + std::to_string(high << 8 | low));
    return *route;
  }

  std::string unpacked(std::string_view bytes) const {
    auto text = gunzip(bytes);
    if (!text) fail("message body cannot be unpacked");
    return std::move(*text);
  }

  std::string_view rest_;  // what is not read yet
  const RouteDictionary& routes_;
  std::optional<std::uint32_t> response_;
};

}  // namespace

std::string encodePackage(PackageType type, std::string body) {
  const std::size_t size = body.size();
  if (size > maxPackageBody) throw std::length_error("package of " + std::to_string(size) + " bytes");
  // Highest byte first: 70000 is 0x011170 and goes out as 01 11 70.
  const auto byte = [size](int shift) { return static_cast<char>(size >> shift & 0xff); };
  const char header[headerSize] = {static_cast<char>(type), byte(16), byte(8), byte(0)};
  body.insert(0, header, headerSize);
  return body;
}

void PackageReader::feed(std::string_view bytes) {
  // Only here are finished packages cut off, so `next` can hand out many without moving the rest
  // each time.
  buffer_.erase(0, read_);
  read_ = 0;
  buffer_.append(bytes);
}

std::optional<Package> PackageReader::next() {
  const std::string_view rest = std::string_view(buffer_).substr(read_);
  if (rest.empty()) return std::nullopt;
  const auto byte = [&](std::size_t index) { return static_cast<std::size_t>(static_cast<std::uint8_t>(rest[index])); };
  const std::size_t type = byte(0);
  // The type is judged before the header is complete, so a wrong first byte is reported at once.
  if (type < static_cast<std::size_t>(PackageType::Handshake) || type > static_cast<std::size_t>(PackageType::Kick))
    throw BrokenFraming("unknown package type " + std::to_string(type));
  if (rest.size() < headerSize) return std::nullopt;

  const std::size_t size = byte(1) << 16 | byte(2) << 8 | byte(3);
  if (size > maxPackageBody) throw BrokenFraming("package of " + std::to_string(size) + " bytes");
  // `read_` stays where it is, so the next call reads this header again with more bytes behind it.
  if (rest.size() < headerSize + size) return std::nullopt;
  read_ += headerSize + size;
  return Package{static_cast<PackageType>(type), std::string(rest.substr(headerSize, size))};
}

void RouteDictionary::add(const std::string& route, std::uint16_t number) {
  numbers_[route] = number;
  routes_[number] = route;
}

std::optional<std::uint16_t> RouteDictionary::number(const std::string& route) const {
  const auto found = numbers_.find(route);
  if (found == numbers_.end()) return std::nullopt;
  return found->second;
}

std::optional<std::string> RouteDictionary::route(std::uint16_t number) const {
  const auto found = routes_.find(number);
  if (found == routes_.end()) return std::nullopt;
  return found->second;
}

std::string encodeMessage(const Message& message, const RouteDictionary& routes, Packing packing) {
  // A response has no route, so no number either, and its number bit stays clear.
  const auto number = hasRoute(message.type) ? routes.number(message.route) : std::nullopt;
  std::uint8_t flag = static_cast<std::uint8_t>(static_cast<int>(message.type) << typeShift);
  if (number) flag |= routeAsNumber;
  if (packing == Packing::Gzip) flag |= bodyInGzip;

  std::string bytes;
  bytes.reserve(headerSize + message.body.size() + message.route.size() + 8);  // room for the package's header too
  bytes += static_cast<char>(flag);
  if (hasId(message.type)) writeId(bytes, message.id);
  if (hasRoute(message.type)) writeRoute(bytes, message.route, number);
  return bytes += packing == Packing::Gzip ? gzip(message.body) : message.body;
}

Message decodeMessage(std::string_view bytes, const RouteDictionary& routes) {
  return MessageReader(bytes, routes).read();
}

}  // namespace pomelo
