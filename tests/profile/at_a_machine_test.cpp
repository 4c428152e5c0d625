/*
 * Opens gift and level-up windows over a slot machine, and logs out from there. Openers pass a
 * callback that is told whether their window was skipped, and the fixture collects these answers
 * in order. The tests move the time forward by hand and compare the list at each stage.
 */
#include "shell/effects/effect_manager.h"
#include "tests/support/machine_test.h"

namespace {

struct AtAMachine : MachineTest {
  AtAMachine() { sitDown("1000"); }
  EffectManager& effect() const { return *global().slotEffect->get<EffectManager>(); }
  EffectManager::Seen heard() {
    return [this](bool skipped) { answers.push_back(skipped); };
  }
  const JSON gift{{"gold", 500}};
  std::vector<bool> answers;
};

}  // namespace

using testing::ElementsAre;

TEST_F(AtAMachine, AGiftAnswersItsOpenerWhenItHasClosed) {
  // The first gift is still open after six seconds, so the second opener is told at once that it
  // was skipped. The first gets its answer two seconds later, when its own window has closed.
  effect().gPartyGift(gift, heard());
  pass(6);
  effect().gPartyGift(gift, heard());
  EXPECT_THAT(answers, ElementsAre(true)) << "the second opener";
  pass(2);
  EXPECT_THAT(answers, ElementsAre(true, false));

  effect().raffleGift(gift, heard());
  pass(20);
  tap("reward_btn");
  pass(0.1);
  // A window that is already closing does not turn the next one away: its opener is answered right
  // away and the new gift appears.
  effect().raffleGift(gift, heard());
  EXPECT_THAT(answers, ElementsAre(true, false, false)) << "opened while it closes";
  pass(1);
  EXPECT_TRUE(shown("reward_btn"));
  EXPECT_TRUE(shown("gift_0"));
  tap("reward_btn");
  pass(1);
  EXPECT_FALSE(shown("gift_0")) << "it has flown into the letter box";
}

TEST_F(AtAMachine, DontShowAgainSurvivesAGift) {
  effect().lvUp(4, 5, gift, heard());
  pass(5);
  tap("choice");
  pass(6);
  EXPECT_TRUE(answers.empty()) << "the choice starts the time anew";
  pass(2);
  effect().gPartyGift(gift, heard());
  pass(8);
  // The choice ticked in the first level-up still holds after another gift, so this one is skipped
  // at once.
  effect().lvUp(9, 10, gift, heard());
  EXPECT_THAT(answers, ElementsAre(false, false, true));
}

TEST_F(AtAMachine, ALogoutAsksAboutKeepingItAndCanBeTakenBack) {
  common().OpenSetting();
  pass(1);
  tap("logout_btn");
  pass(1);
  tap("cancel_btn");  // the left button agrees
  await([this] { return shown("keepMac_btn"); });
  pass(1);
  tap("close_btn");
  pass(1);
  // A spin that gets the bar out of idle proves that the session outlived the logout that was
  // taken back.
  next("loss");
  tap("spin_btn");
  await([this] { return bar().state() != BarState::IDLE; }, 2);
}
