/*
 * Checks that a Ref is empty once its target is destroyed or dismissed, also when it is made after
 * the dismissal.
 */
#include "engine/base/ref.h"

#include <gtest/gtest.h>

namespace {

struct Lamp : Tracked {
  using Tracked::dismiss;
};

TEST(Ref, TurnsEmptyWhenItsTargetIsDestroyed) {
  auto lamp = std::make_unique<Lamp>();
  Ref<Lamp> ref = *lamp;
  EXPECT_EQ(ref.get(), lamp.get());
  lamp.reset();
  EXPECT_FALSE(ref);
}

TEST(Ref, IsEmptyAsSoonAsTheTargetIsDismissedAndStaysSo) {
  Lamp lamp;
  Ref<Lamp> before = lamp;
  lamp.dismiss();
  Ref<Lamp> after = lamp;
  EXPECT_FALSE(before);
  EXPECT_FALSE(after);
}

}  // namespace
