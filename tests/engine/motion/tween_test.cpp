/*
 * Drives tweens with frames of a given length, so that the values reached can be compared with
 * sums done by hand. The table comes first: the loop builds an engine for a case, applies a move
 * to its TweenAlpha, runs the frame if there is one, then compares the alpha and the ends counted
 * so far. Time adds up from move to move within a case. The tests on TweenTest take what needs
 * several nodes or components, such as messages, flights and destruction from an end.
 */
#include "engine/motion/tweens.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

namespace {

using Act = std::function<void(TweenAlpha&)>;

const Act nothing = [](TweenAlpha&) {};
const Act play = [](TweenAlpha& tween) { tween.play(); };
const Act reverse = [](TweenAlpha& tween) { tween.reverse(); };
const Act stop = [](TweenAlpha& tween) { tween.stop(); };
const Act restart = [](TweenAlpha& tween) { tween.restart(); };
const Act startOver = [](TweenAlpha& tween) { tween.restart(), tween.play(); };

// The duration is set before `then` runs, because a restart already depends on it: with 0 seconds
// it writes 0.7 at once, otherwise 0.2.
Act lasting(double seconds, const Act& then = nothing) {
  // `then` may be a temporary, so it is captured by value and outlives the call.
  return [=](TweenAlpha& tween) { tween.duration = seconds, then(tween); };
}
// With a delay of 0.4, a frame of 0.3 leaves the alpha at 1. The next 0.6 spend 0.1 on the rest of
// the delay and 0.5 on the run, which gives 0.45.
Act waiting(double seconds, const Act& then = nothing) {
  return [=](TweenAlpha& tween) { tween.delay = seconds, then(tween); };
}
// After 0.75 + 0.5 = 1.25 seconds Loop is at 0.25 of a new run, alpha 0.325, while BackAndForth is
// on its way back at 0.75, alpha 0.575.
Act styled(Tween::Style style) {
  return [=](TweenAlpha& tween) { tween.style = style; };
}
Act shown(bool on) {
  return [=](TweenAlpha& tween) { tween.node().setShown(on); };
}

// What is done, the length of the frame that follows (none: no frame), then the alpha and the ends reported so far.
struct Move {
  Act act;
  std::optional<double> frame;
  float alpha;
  int ends;
};
struct Case {
  const char* rule;
  std::vector<Move> moves;
  // Runs after the count has gone up and before the move is checked, so a tween restarted here
  // shows 0.2 together with its new end.
  Act onEnd = nothing;
};

// A tween from 0.2 to 0.7 within one second, enabled from the start; the node's alpha is 1 before.
const std::vector<Case> cases{
    {"one that is enabled in its layout starts with its node, ends exactly on `to` and switches itself off",
     {{nothing, {}, 1, 0}, {nothing, 0.5, 0.45f, 0}, {nothing, 0.5, 0.7f, 1}, {nothing, 0.5, 0.7f, 1}}},
    {"restart applies the first value at once, also when it is then left off",
     {{nothing, 0.5, 0.45f, 0}, {stop, {}, 0.45f, 0}, {restart, {}, 0.2f, 0}, {nothing, 0.5, 0.2f, 0}}},
    {"stop holds, enabling goes on from there",
     {{nothing, 0.5, 0.45f, 0}, {stop, 0.5, 0.45f, 0}, {play, 0.25, 0.575f, 0}, {reverse, 0.5, 0.325f, 0}}},
    {"the end is reported in reverse as well",
     {{nothing, 0.5, 0.45f, 0}, {reverse, 1, 0.2f, 1}, {play, 1, 0.7f, 2}}},
    {"enabled again at its end it writes its last value and ends once more",
     {{nothing, 1, 0.7f, 1},
      {[](TweenAlpha& tween) { tween.setValue(0), tween.play(); }, {}, 0, 1},
      {nothing, 0.1, 0.7f, 2}}},
    {"a restart in flight drops the end of the broken run", {{nothing, 0.9, 0.65f, 0}, {restart, 0.5, 0.45f, 0}}},
    {"with a duration of 0 the end value is there at once and the end follows in the next tween step",
     {{lasting(0, startOver), {}, 0.7f, 0}, {nothing, 0, 0.7f, 1}, {nothing, 0.1, 0.7f, 1}}},
    {"a chain of zero durations neither stalls nor nests: one end a frame",
     {{lasting(0, startOver), 0.1, 0.7f, 1}, {nothing, 0.1, 0.7f, 2}, {nothing, 0.1, 0.7f, 3}},
     startOver},
    {"its end may start it again, with other values",
     {{nothing, 1, 0.2f, 1}, {nothing, 1, 0.45f, 1}, {nothing, 1, 0.2f, 2}},
     lasting(2, startOver)},
    {"a delay comes first, once a run, and its rest counts",
     {{waiting(0.4), 0.3, 1, 0}, {nothing, 0.6, 0.45f, 0}, {stop, 0.5, 0.45f, 0}, {play, 0.25, 0.575f, 0},
      {startOver, 0.3, 0.2f, 0}}},
    {"loops begin anew and report no end",
     {{styled(Tween::Style::Loop), 0.75, 0.575f, 0}, {nothing, 0.5, 0.325f, 0}, {nothing, 1, 0.325f, 0}}},
    {"back and forth turns at both ends and reports none",
     {{styled(Tween::Style::BackAndForth), 0.75, 0.575f, 0}, {nothing, 0.5, 0.575f, 0}, {nothing, 1, 0.325f, 0}}},
    {"hidden means frozen, not reset",
     {{nothing, 0.5, 0.45f, 0}, {shown(false), 1, 0.45f, 0}, {shown(true), 0.25, 0.575f, 0}}},
    {"with restartOnShow it runs again each time its node is shown",
     {{[](TweenAlpha& tween) { tween.restartOnShow = true; }, 1, 0.7f, 1},
      {shown(false), 0.5, 0.7f, 1},
      {shown(true), {}, 0.2f, 1},
      {nothing, 0.5, 0.45f, 1}}},
};

TEST(Tween, KeepsItsRules) {
  for (const auto& [rule, moves, onEnd] : cases) {
    SCOPED_TRACE(rule);
    Engine engine;
    auto& tween = engine.stage().scene().add("card").add<TweenAlpha>();
    tween.from = 0.2f;
    tween.to = 0.7f;
    int ends = 0;
    tween.end.code = [&] { ++ends, onEnd(tween); };
    for (std::size_t i = 0; i < moves.size(); ++i) {
      moves[i].act(tween);
      // Asks whether a length is given, not whether it is above 0: a frame of 0 seconds still runs
      // and reports the end of a tween without duration.
      if (moves[i].frame) engine.frame(*moves[i].frame);
      // `from` and `to` must be met exactly, while values in between are sums of floats and get a
      // tolerance.
      const bool atAnEnd = moves[i].alpha == 0.2f || moves[i].alpha == 0.7f;
      if (atAnEnd) EXPECT_EQ(tween.value(), moves[i].alpha) << "move " << i;
      else EXPECT_NEAR(tween.value(), moves[i].alpha, 1e-5) << "move " << i;
      EXPECT_EQ(ends, moves[i].ends) << "move " << i;
    }
  }
}

struct TweenTest : testing::Test {
  Engine engine;
  Node& scene = engine.stage().scene();
  Node& card = scene.add("card");
};

TEST_F(TweenTest, StartedWithinAFrameItMovesFromTheNextOneOn) {
  struct Starter : Component {
    void step() override {
      // The frame in which the tween begins must not count for it: x is still 0 after that one and
      // 50 after the next half second.
      if (!std::exchange(done, true)) TweenX::begin(node(), 100, 1);
    }
    bool done = false;
  };
  card.add<Starter>();
  engine.frame(0.5);
  EXPECT_EQ(card.position().x, 0);
  engine.frame(0.5);
  EXPECT_FLOAT_EQ(card.position().x, 50);
}

TEST_F(TweenTest, BeginLeadsFromThePresentValue) {
  card.setPosition({10, 20});
  TweenX::begin(card, 30, 1);
  TweenY::begin(card, 0, 2);
  engine.frame(0.5);
  EXPECT_EQ(card.position(), Vec3(20, 15));
  TweenX::begin(card, 0, 1);  // takes over the one that is there
  engine.frame(0.5);
  // The new X run leads from 20 to 0 and is halfway, while Y goes on undisturbed and has done 1 of
  // its 2 seconds.
  EXPECT_EQ(card.position(), Vec3(10, 10));
  EXPECT_EQ(card.components().size(), 2u);
}

TEST_F(TweenTest, MessagesReachAllTweensOfANodeAlsoThoseThatAreOff) {
  auto& alpha = static_cast<TweenAlpha&>(ComponentClass::find("TweenAlpha")->addTo(card));
  auto& x = static_cast<TweenX&>(ComponentClass::find("TweenX")->addTo(card));
  x.from = 5;
  alpha.stop();
  x.stop();
  // Both tweens are off. The reset must write their first values all the same, yet leave switching
  // on to PlayForward.
  sendMessage(card, "ResetToBeginning");
  EXPECT_EQ(card.position().x, 5);
  EXPECT_EQ(card.alpha(), 1);
  EXPECT_FALSE(x.isEnabled());
  sendMessage(card, "PlayForward");
  EXPECT_TRUE(x.isEnabled() && alpha.isEnabled());
}

TEST_F(TweenTest, AFlightFollowsItsTargetFromWhereItTookOff) {
  Node& seat = scene.add("seat");
  seat.setPosition({300, 0});
  seat.setScale(2);
  Node& purse = seat.add("purse");
  auto& flight = card.add<TweenFlight>([&](TweenFlight& made) { made.to = purse, made.setEnabled(false); });
  flight.restart();
  // Moved after the restart, and still the start that counts: halfway from (0, 100) to (300, 0) is
  // (150, 50).
  card.setPosition({0, 100});
  flight.play();
  engine.frame(0.5);
  EXPECT_NEAR(card.position().x, 150, 1e-3);
  EXPECT_NEAR(card.position().y, 50, 1e-3);
  // The seat's scale doubles the 50, so the flight now has to end at 300 + 100 = 400.
  purse.setPosition({50, 0});
  engine.frame(0.5);
  EXPECT_NEAR(card.position().x, 400, 1e-3);
  EXPECT_FALSE(flight.isEnabled());
}

TEST_F(TweenTest, NothingBreaksWhenNodesAreDestroyedFromTheEndOfATween) {
  Node& purse = scene.add("purse");
  Node& coin = card.add("coin");
  auto& flight = coin.add<TweenFlight>([&](TweenFlight& made) { made.to = purse; });
  auto& shorter = card.add<TweenScale>([](TweenScale& made) { made.duration = 0.5; });
  // Takes the target away in mid-flight. The flight must still reach its end, since that is what
  // destroys the card.
  shorter.end.code = [&] { purse.destroy(); };
  flight.end.code = [&] { card.destroy(); };
  bool told = false;
  // Due in the same second as the flight, but its node is destroyed by then, so its end must stay
  // unreported.
  TweenAlpha::begin(card, 0, 1).end.code = [&] { told = true; };
  for (int i = 0; i < 4; ++i) engine.frame(0.25);
  EXPECT_EQ(scene.childCount(), 0);
  EXPECT_FALSE(told);
}

}  // namespace
