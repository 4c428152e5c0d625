/*
 * Parses curves from a shape's name or from "time:value" keys and samples them. Before the first
 * key and behind the last one the nearest value holds.
 */
#include "engine/motion/curve.h"

#include <gtest/gtest.h>

namespace {

TEST(Curve, BeginsAndEndsExactlyAndHoldsItsLastValue) {
  for (const char* text : {"linear", "easeIn", "easeOut", "easeInOut", "overshoot", "bounce", "0:0 0.3:0.7 1:1"}) {
    const auto curve = Curve::parse(text);
    ASSERT_TRUE(curve) << text;
    EXPECT_EQ(curve->at(0), 0) << text;
    EXPECT_EQ(curve->at(-3), 0) << text;
    EXPECT_EQ(curve->at(1), 1) << text;
    EXPECT_EQ(curve->at(7), 1) << text;
    // No named shape has a tear, which a mistyped constant would give it.
    for (double t = 0; t < 1; t += 0.001) EXPECT_LT(std::abs(curve->at(t + 0.001) - curve->at(t)), 0.01) << text << t;
  }
}

TEST(Curve, PassesThroughItsKeysAndNeverBeyondThem) {
  // The two equal keys at 0.5 and 0.9 would show a curve that swings beyond its keys.
  const auto curve = Curve::parse("0:0.5  0.25:-0.2  0.5:1.3  0.9:1.3  2:0.1");
  EXPECT_EQ(curve->at(0.25), -0.2);
  EXPECT_EQ(curve->at(0.5), 1.3);
  EXPECT_EQ(curve->at(2), 0.1);
  for (double t = 0; t < 2; t += 0.01) {
    EXPECT_GE(curve->at(t), -0.2);
    EXPECT_LE(curve->at(t), 1.3 + 1e-12);
  }
}

TEST(Curve, TwoKeysAtOneTimeMakeAJump) {
  // At the shared time the later key wins: just before 0.5 the value nears 0.2, at 0.5 it is 0.8.
  const auto curve = Curve::parse("0:0 0.5:0.2 0.5:0.8 1:1");
  EXPECT_NEAR(curve->at(0.25), 0.1, 1e-12);
  EXPECT_NEAR(curve->at(0.4999999), 0.2, 1e-6);
  EXPECT_EQ(curve->at(0.5), 0.8);
  EXPECT_NEAR(curve->at(0.75), 0.9, 1e-12);
}

TEST(Curve, RefusesWhatIsNone) {
  // "1:0 0:1" fails because its times run backwards.
  for (const char* text : {"", "fast", "0:0 1", "0:a", "1:0 0:1", "0:0 :1"}) EXPECT_FALSE(Curve::parse(text)) << text;
}

}  // namespace
