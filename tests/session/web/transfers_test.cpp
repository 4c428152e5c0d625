/*
 * Checks when a transfer is tried again after its connection ends without an answer: a read is, a
 * post is not. The tests first fill the pool of kept connections, then order the practice service
 * to cut one, and count what it has seen.
 */
#include "session/web/transfers.h"

#include <gmock/gmock.h>

#include <future>

#include "tests/support/practice_service.h"

using enum Transfers::Outcome;

namespace {

struct TransfersTest : testing::Test {
  std::future<Transfers::Outcome> start(Transfers::Order order) {
    // Shared with the callback, because the promise must outlive this function. The tests block on
    // the future and run no frames, so the end must not depend on them.
    const auto end = std::make_shared<std::promise<Transfers::Outcome>>();
    order.finished = [end](Transfers::Outcome outcome, const std::string&) { end->set_value(outcome); };
    transfers.start(std::move(order));
    return end->get_future();
  }
  // Reads several files at a time, so that as many connections are kept.
  void keepConnections() {
    std::vector<std::future<Transfers::Outcome>> ends;
    // All four start before the first is waited for; one after another they could share a single
    // connection.
    for (int i = 0; i < 4; ++i) ends.push_back(start({.url = picture}));
    for (auto& end : ends) ASSERT_EQ(end.get(), Answered);
  }

  PracticeService practice{{.keepsLines = true}};
  Transfers transfers{practice.certificates().authorityFile};
  const std::string picture = practice.web() + "avatars/20001.png";
};

TEST_F(TransfersTest, WhatIsPostedIsSentOnceThoughItsConnectionEndsWithoutAnAnswer) {
  const std::pair<const char*, Transfers::Order> cases[] = {
      {"transaction/createPayment", {.json = "{}"}},
      {"avatars/upload", {.form = {{.name = "gid", .content = "1"}}}}};
  // The order is copied, since its address is filled in for each route.
  for (auto [route, order] : cases) {
    keepConnections();
    // The cut lasts for repeated requests and is not used up by one, so a second attempt would be
    // counted below. A payment sent twice could be made twice.
    practice.order({{"do", "cut"}, {"route", route}, {"times", 0}});
    order.url = practice.web() + route;
    EXPECT_EQ(start(order).get(), Lost) << route;
    EXPECT_EQ(practice.seen(route).size(), 1u) << route;
  }
}

TEST_F(TransfersTest, WhatIsOnlyReadIsAskedForAgain) {
  keepConnections();
  // Given after the connections are made, whose reads of the same picture would otherwise use it
  // up. It cuts one request, so the next attempt is answered.
  practice.order(R"({"do": "cut", "route": "avatars/20001.png"})");
  EXPECT_EQ(start({.url = picture}).get(), Answered);
}

}  // namespace
