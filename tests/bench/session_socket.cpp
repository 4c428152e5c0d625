// Round trips of a session with a game server beside those of a bare TLS connection that carries as many bytes, with
// one request open at a time and with sixteen. Both have the same server at the other end: a thread that reads and
// answers.
#include <thread>

#include <arpa/inet.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include <benchmark/benchmark.h>
#include <openssl/ssl.h>

#include "engine/time/clock.h"
#include "session/socket/pomelo_client.h"
#include "tests/support/game_peer.h"

namespace {

// A running client has freed large blocks before, and from then on the system's allocator keeps its memory.
const bool isWarm = !std::string(8 << 20, 'x').empty();

std::string documentOf(std::size_t size) {
  return R"({"error":0,"data":{"text":")" + std::string(size, 'x') + R"("}})";
}

void sessionRoundTrip(benchmark::State& state, int size, int open) {
  GamePeer peer;
  std::thread server([&] {
    peer.welcome();
    while (const auto package = peer.read()) {
      const auto request = pomelo::decodeMessage(package->body);
      peer.answer(request, request.body);
    }
  });

  {
    Clock clock;
    PomeloClient client(clock, peer.address(), papers().settings);
    bool isReady = false;
    client.ready = [&](const JSON&) { isReady = true; };
    while (!isReady) client.poll();

    const JSON body = JSON::Parse(documentOf(size));
    for (auto _ : state) {
      int answers = 0;
      for (int i = 0; i < open; ++i)
        client.request("bench.echo", body.ToString(), [&](const JSON& answer) { answers += answer.has("data"); });
      while (answers < open) {
        client.wait(1);
        client.poll();
      }
    }
  }
  server.join();
  state.SetItemsProcessed(state.iterations() * open);
}

// The reference.
void bareRoundTrip(benchmark::State& state, int size, int open) {
  GamePeer peer;
  std::thread server([&] {
    peer.accept();
    while (peer.echo()) {}
  });

  TlsClient tls(papers().settings);
  const int connection = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<std::uint16_t>(peer.address().port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  connect(connection, reinterpret_cast<sockaddr*>(&address), sizeof address);
  const int now = 1;
  setsockopt(connection, IPPROTO_TCP, TCP_NODELAY, &now, sizeof now);
  SSL* ssl = SSL_new(tls.context());
  SSL_set_fd(ssl, connection);
  SSL_connect(ssl);

  const std::string message = documentOf(size);
  std::string answers(message.size() * open, '\0');
  for (auto _ : state) {
    for (int i = 0; i < open; ++i) SSL_write(ssl, message.data(), static_cast<int>(message.size()));
    for (std::size_t got = 0; got < answers.size();)
      got += SSL_read(ssl, answers.data() + got, static_cast<int>(answers.size() - got));
  }
  SSL_shutdown(ssl);
  SSL_free(ssl);
  close(connection);
  server.join();
  state.SetItemsProcessed(state.iterations() * open);
}

const bool areRegistered = [] {
  for (const int open : {1, 16}) {
    for (const int size : {100, 2000, 20000}) {
      const std::string name = "roundTrip/" + std::to_string(size) + "bytes/" + std::to_string(open) + "open";
      benchmark::RegisterBenchmark(name.c_str(), sessionRoundTrip, size, open)->UseRealTime();
      benchmark::RegisterBenchmark((name + "/bareTLS").c_str(), bareRoundTrip, size, open)->UseRealTime();
    }
  }
  return true;
}();

}  // namespace
