// The client can be closed at any moment: its end waits for no server that has fallen silent.
#include "tests/session/facade/facade_test.h"

namespace {

// Outlives the client, and looks how long its end took.
struct PromptEnd {
  ~PromptEnd() {
    // No time-out of the client is shorter than five seconds.
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(4));
  }
  std::chrono::steady_clock::time_point begin;
};

// The route on which the server falls silent, and whether that happens while the client is reconnecting.
using Silence = std::tuple<const char*, bool>;

class EndTest : PromptEnd, public FacadeTest, public testing::WithParamInterface<Silence> {
protected:
  void TearDown() override { begin = std::chrono::steady_clock::now(); }
};

TEST_P(EndTest, WaitsForNoSilentServer) {
  const auto& [route, isReconnecting] = GetParam();
  if (isReconnecting) loginFully();
  const int before = seen(route);
  practice.order(JSON{{"do", "silence"}, {"route", route}});
  if (isReconnecting) {
    practice.order(R"({"do":"cut","route":"lobby.centerHandler.active"})");
    qor->Request(owner, "lobby.centerHandler.active", nullptr, note("active"));
  } else {
    login();
  }
  awaitThat([&] { return seen(route) > before; });
}

INSTANTIATE_TEST_SUITE_P(Steps, EndTest,
                         testing::Combine(testing::Values("member/login", "handshake", "connector.authHandler.auth",
                                                          "lobby.centerHandler.entry"),
                                          testing::Bool()));

}  // namespace
