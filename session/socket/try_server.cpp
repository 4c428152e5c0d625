/*
 * Runs one request against a game server from the command line and prints each event as a line of
 * JSON. tryServer reads the words and checks them before anything is opened; talk then drives the
 * client in a loop of its own until the time is up or the connection closes.
 */
#include "session/socket/try_server.h"

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "engine/time/clock.h"
#include "session/socket/pomelo_client.h"

namespace {

void print(const JSON& line) {
  std::puts(line.ToString().c_str());
  // Lets a reader at the other end of a pipe see each line at once.
  std::fflush(stdout);
}

// Whether the request was answered.
bool talk(const ServerAddress& server, const TlsSettings& tls, const std::string& route, const JSON& body,
          double seconds) {
  using namespace std::chrono;
  Clock clock;
  PomeloClient client(clock, server, tls);
  bool isAnswered = false;
  client.ready = [](const JSON& handshake) { print({{"handshake", handshake}}); };
  client.lost = [](const std::string& reason) { print({{"end", reason}}); };
  client.pushed = [](const std::string& name, const JSON& push) { print({{"push", name}, {"body", push}}); };
  client.request(route, body.ToString(), [&](const JSON& answer) {
    // An answer without a document is printed too, but doesn't count as one.
    isAnswered = static_cast<bool>(answer);
    print({{"answer", answer}});
  });

  for (auto last = steady_clock::now(); client.isOpen() && clock.realTime() < seconds;) {
    client.wait(0.01);
    const auto now = steady_clock::now();
    // Nothing else moves this clock, so each round adds the time it really took.
    clock.advance(duration<double>(now - last).count());
    last = now;
    client.poll();
  }
  if (client.isOpen()) print({{"end", "time is up"}});
  return isAnswered;
}

}  // namespace

int tryServer(const std::vector<std::string>& words, const TlsSettings& tls) {
  const auto after = [&](const char* option, std::size_t place) {
    const auto found = std::ranges::find(words, option);
    // For a missing option the distance is 0, and for --for as the last word it is 1, not above
    // place 1: both give an empty text.
    return words.end() - found > static_cast<std::ptrdiff_t>(place) ? found[place] : std::string();
  };
  const ServerAddress server = parseServerAddress(after("--connect", 1));
  const std::string route = after("--connect", 2);
  const JSON body = JSON::Parse(after("--connect", 3));
  const std::string time = after("--for", 1);
  // Text that is no number becomes 0 here and leads to the usage line.
  const double seconds = time.empty() ? 10 : std::atof(time.c_str());
  if (server.host.empty() || route.empty() || !body || seconds <= 0) {
    std::fputs("usage: --connect HOST:PORT ROUTE JSON --for SECONDS\n", stderr);
    return 2;
  }
  return talk(server, tls, route, body, seconds) ? 0 : 1;
}
