// Packages and messages: what arrives in pieces must read like what arrives at once, and what can be read can be
// written again.
#include <cstdint>
#include <cstdlib>
#include <random>
#include <string>
#include <string_view>
#include <vector>

#include "session/socket/pomelo.h"

using namespace pomelo;

namespace {

void require(bool holds) {
  if (!holds) std::abort();
}

// All packages of a stream; it ends with an empty one of type 0 where the framing breaks.
std::vector<Package> readInPieces(std::string_view stream, std::uint32_t seed, std::size_t longest) {
  std::minstd_rand random(seed);
  PackageReader reader;
  std::vector<Package> packages;
  try {
    while (!stream.empty()) {
      const std::string_view piece = stream.substr(0, 1 + random() % longest);
      stream.remove_prefix(piece.size());
      reader.feed(piece);
      while (auto package = reader.next()) packages.push_back(std::move(*package));
    }
  } catch (const BrokenFraming&) {
    packages.push_back({});
  }
  return packages;
}

void readAndWriteAgain(const std::string& bytes, const RouteDictionary& routes) {
  try {
    const Message message = decodeMessage(bytes, routes);
    for (const Packing packing : {Packing::Plain, Packing::Gzip}) {
      const Message again = decodeMessage(encodeMessage(message, routes, packing), routes);
      require(again.type == message.type && again.id == message.id && again.route == message.route &&
              again.body == message.body);
    }
  } catch (const UnreadableMessage&) {
  }
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size == 0) return 0;
  const std::string_view stream(reinterpret_cast<const char*>(data) + 1, size - 1);
  RouteDictionary routes;
  routes.add("a.b.c", 1);

  const auto packages = readInPieces(stream, 1, size);
  const auto split = readInPieces(stream, data[0], 8);
  require(packages.size() == split.size());
  for (std::size_t i = 0; i < packages.size(); ++i) {
    require(packages[i].type == split[i].type && packages[i].body == split[i].body);
    readAndWriteAgain(packages[i].body, routes);
  }
  return 0;
}
