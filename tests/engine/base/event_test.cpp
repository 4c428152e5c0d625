/*
 * Checks that an event lets go of callbacks whose owners are gone, even if it is never fired.
 */
#include "engine/base/event.h"

#include <gtest/gtest.h>

namespace {

struct Visitor : Tracked {};

TEST(Event, OneThatNeverFiresForgetsWhoHasGone) {
  Event<> event;
  std::vector<std::weak_ptr<int>> held;
  for (int visit = 0; visit < 100; ++visit) {
    const Visitor visitor;
    auto thing = std::make_shared<int>(visit);
    held.push_back(thing);
    event.add(visitor, [thing] {});
  }
  // A few may linger, so the event needn't clean up at each add.
  EXPECT_LT(std::count_if(held.begin(), held.end(), [](const auto& thing) { return !thing.expired(); }), 10);
}

}  // namespace
