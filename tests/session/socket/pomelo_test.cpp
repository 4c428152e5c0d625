/*
 * Checks the wire format in both directions, without any connection. A package is a type byte, a
 * length of three bytes and a body; in a Data package the body is a message with a flag byte, an
 * id for requests and responses, a route where the type has one, and the content. PackageReader
 * cuts a stream into packages, and decodeMessage() reads one of them with the route dictionary.
 * Broken framing and an unreadable message throw different exceptions, as the stream can go on
 * after the latter.
 */
#include "session/socket/pomelo.h"

#include <random>

#include <gmock/gmock.h>

#include "session/gzip.h"

using namespace pomelo;

namespace {

// Two digits make one byte and spaces are skipped, so "04 AC02" gives the three bytes 04, AC and
// 02.
std::string bytes(std::string_view hex) {
  std::string result, digits;
  for (const char digit : hex) {
    if (digit != ' ') digits += digit;
    if (digits.size() != 2) continue;
    result += static_cast<char>(std::stoi(digits, nullptr, 16));
    digits.clear();
  }
  return result;
}

RouteDictionary dictionary() {
  RouteDictionary routes;
  routes.add("x.y.z", 1);
  return routes;
}

// Lies outside the namespace of Message, where EXPECT_EQ would not find it. That is why the tests
// compare inside EXPECT_TRUE.
bool operator==(const Message& a, const Message& b) {
  return a.type == b.type && a.id == b.id && a.route == b.route && a.body == b.body;
}

struct Sample {
  const char* hex;
  Message message;
};
// The first length is 0A: flag 1, id 1, route length 1, route 5 and body 2 make 10. Id 300 is AC
// 02, seven bits a byte with the lowest first: 44 + 2 * 128. Flag 07 is a push (type 3, doubled)
// plus 1 for a numbered route.
const Sample samples[] = {
    {"04 00000A 00 01 05 612E622E63 7B7D", {MessageType::Request, 1, "a.b.c", "{}"}},
    {"04 000005 04 AC02 7B7D", {MessageType::Response, 300, "", "{}"}},
    {"04 000005 07 0001 7B7D", {MessageType::Push, 0, "x.y.z", "{}"}},
    {"04 000009 02 05 612E622E63 7B7D", {MessageType::Notify, 0, "a.b.c", "{}"}},
};

TEST(Pomelo, WritesAndReadsEachKindOfMessage) {
  for (const auto& [hex, message] : samples) {
    EXPECT_EQ(encodePackage(PackageType::Data, encodeMessage(message, dictionary())), bytes(hex));
    PackageReader reader;
    reader.feed(bytes(hex));
    const auto package = reader.next();
    ASSERT_TRUE(package) << hex;
    EXPECT_EQ(package->type, PackageType::Data);
    EXPECT_TRUE(decodeMessage(package->body, dictionary()) == message) << hex;
  }
}

TEST(Pomelo, ReadsPackagesHoweverTheyArrive) {
  std::string stream, expected;
  // The fixed seed makes a failure repeatable. Lengths run from 0 to 299, so empty bodies can
  // occur.
  std::mt19937 random(7);
  for (int i = 0; i < 200; ++i) {
    const std::string body(random() % 300, static_cast<char>('a' + i % 26));
    stream += encodePackage(PackageType::Data, body);
    expected += body + "|";
  }
  for (const std::size_t longest : {1u, 3u, 50u, 5000u, 1000000u}) {
    PackageReader reader;
    std::string read;
    for (std::size_t at = 0; at < stream.size();) {
      // May reach past the end of the stream; substr() then gives what is left. One piece can
      // complete several packages, so the reader is emptied after each.
      const std::size_t size = 1 + random() % longest;
      reader.feed(std::string_view(stream).substr(at, size));
      at += size;
      while (const auto package = reader.next()) read += package->body + "|";
    }
    EXPECT_EQ(read, expected) << "pieces of up to " << longest;
  }
}

TEST(Pomelo, RefusesBrokenFraming) {
  // Types 0 and 6 are out of range. The last length is 4194305, refused from the head alone,
  // before any of the body has come.
  for (const char* hex : {"00 000000", "06 000000", "04 400001"}) {
    PackageReader reader;
    reader.feed(bytes(hex));
    EXPECT_THROW(reader.next(), BrokenFraming) << hex;
  }
  EXPECT_THROW(encodePackage(PackageType::Data, std::string(maxPackageBody + 1, ' ')), std::length_error);

  PackageReader reader;
  reader.feed(encodePackage(PackageType::Data, std::string(maxPackageBody, ' ')));
  EXPECT_TRUE(reader.next());
}

TEST(Pomelo, NamesTheRequestOfAnUnreadableResponse) {
  // The id is reported only for a response whose id could be read, so that its request can be
  // ended. In FFFFFFFF1F the fifth byte adds 31 shifted by 28 bits, where 15 is the most that
  // fits.
  struct {
    std::string message;
    std::optional<std::uint32_t> response;
  } const cases[] = {
      {"", std::nullopt},
      {bytes("08 01"), std::nullopt},                       // no such type
      {bytes("04 FFFFFFFFFF01"), std::nullopt},             // id without end
      {bytes("04 FFFFFFFF1F 7B7D"), std::nullopt},          // id above 32 bits
      {bytes("06 05 612E"), std::nullopt},                  // route cut short
      {bytes("07 0002 7B7D"), std::nullopt},                // unknown number
      {bytes("14 AC02 1F8B"), 300},                         // not gzip
      {bytes("14 05") + gzip(std::string(maxInflated + 1, ' ')), 5},
  };
  for (const auto& [message, response] : cases) {
    try {
      decodeMessage(message, dictionary());
      ADD_FAILURE() << "read " << message.size() << " bytes";
    } catch (const UnreadableMessage& unreadable) {
      EXPECT_EQ(unreadable.response, response) << unreadable.what();
    }
  }
}

TEST(Pomelo, ReadsPackedBodies) {
  const Message message{MessageType::Response, 1, "", std::string(maxInflated, 'x')};
  const std::string packed = encodeMessage(message, {}, Packing::Gzip);
  // Proves that the body was really packed. Its length is exactly the limit, which is still
  // accepted.
  EXPECT_LT(packed.size(), maxInflated / 100);
  EXPECT_TRUE(decodeMessage(packed) == message);
}

TEST(Pomelo, RefusesRoutesThatDoNotFit) {
  EXPECT_NO_THROW(encodeMessage({MessageType::Notify, 0, std::string(255, 'r'), "{}"}));
  EXPECT_THROW(encodeMessage({MessageType::Notify, 0, std::string(256, 'r'), "{}"}), std::length_error);
}

}  // namespace
