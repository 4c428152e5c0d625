// The real object "Effect", as slot games use it.
#include "engine/base/places.h"
#include "engine/layouts/files.h"
#include "engine/motion/particles.h"
#include "engine/sound/sound_source.h"
#include "engine/text/label.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/media/audio_controller.h"
#include "tests/support/shell_test.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAreArray;

namespace {

// Stands in for the top bar so that a test can turn the screen by setting type. Being static, the
// value outlives a test, and openGame sets it back to Landscape.
struct TurnedBar : TopBar {
  static inline TYPE type;
  static void describe(ClassTable<TurnedBar>&) {}
  TYPE viewType() const override { return type; }
};

std::vector<std::string> offers;  // of a picture to share

// Writes down the calls instead of showing anything; Open leaves its four arguments as one text,
// such as 0 0 12345678 0.
struct Card : ShareCard {
  static void describe(ClassTable<Card>&) {}
  void Open(bool pos, int type, std::int64_t score, int direct) override {
    offers.push_back(joined(pos, " ", type, " ", score, " ", direct));
  }
  void Close() override { offers.push_back("closed"); }
};

// The common screens without those of the rooms further down, and with a share card of their own.
std::shared_ptr<Bundle> commonScreens() {
  // Reads the real layouts and then overwrites some by name, so the order matters: the
  // replacements must come after the loop.
  const auto folder = Bundle::open(sourceFolder() / "content/common");
  std::map<std::string, std::string> files;
  for (const std::string& path : folder->files()) files[path] = folder->read(path).value();
  files["win_share.layout.xml"] = "<node name='shareUI'><Card/></node>";
  for (const std::string screen :
       {"LobbyBackGround", "SlotButton", "MacLobby", "JackpotGame", "Gamble", "reward_window", "reward_level"}) {
    files[screen + ".layout.xml"] = "<node/>";
  }
  return std::make_shared<Files>(files);
}

struct EffectManagerTest : ShellTest {
  EffectManagerTest() {
    registerComponent<TurnedBar>("TurnedBar");
    registerComponent<Card>("Card");
    openGame();
    // Comes after openGame, so that anything the card notes while the screens are being built does
    // not count.
    offers.clear();
  }

  // As after a login, on the way into a slot game.
  void openGame() {
    // The order counts: the common screens must be in common_ab before the common objects are
    // built from them, and those must exist before the format is chosen and the effect shown. One
    // test calls all this a second time, on top of what is left of the first.
    global().QORInit();
    global().ab_manager->common_ab.put("common/screens", commonScreens());
    global().InstanceCommon();
    global().InstanceSlotTemplates();
    common().setTargetSlotGameForValueFormat();
    global().slotEffect->show();
    top_ = engine.stage().scene().add("top");
    top_->add<TurnedBar>();
    TurnedBar::type = TopBar::TYPE::Landscape;
    global().top = top_;
  }

  static EffectManager& effect() { return *global().slotEffect->get<EffectManager>(); }
  static Node& sets() { return *global().slotEffect->findDescendant("ParticalObject_tran"); }

  using Names = std::vector<std::string>;
  static Names shownSets() {
    Names names;
    for (const Node* set : sets().children()) {
      if (set->isActive()) names.push_back(set->name());
    }
    return names;
  }
  static Names shownPanels() {
    Names names;
    for (const Node* panel : global().slotEffect->children()) {
      // A panel counts as shown by its child obj, not by its own state. Children without a
      // controller, such as the one that plays the loops, are passed over.
      if (panel->get<WinEffectController>() && panel->find("obj")->isActive()) names.push_back(panel->name());
    }
    return names;
  }
  // Adds up the living particles of a node and everything below it; an inactive node adds none of
  // its own.
  static int inTheAir(const Node& below) {
    const auto* emitter = below.get<Particles>();
    int count = emitter && below.isActive() ? emitter->count() : 0;
    for (const Node* child : below.children()) count += inTheAir(*child);
    return count;
  }
  static std::string number(const std::string& panel) {
    return global().slotEffect->find(panel)->findDescendant("value_lab")->get<Label>()->text();
  }
  static bool coinsSound() { return global().slotEffect->find("loops")->get<SoundSource>()->isPlaying(); }

  Ref<Node> top_;
};

using Start = void (EffectManager::*)(double, double, bool);

TEST_F(EffectManagerTest, EachLevelShowsItsOwnSetsAndPanelInBothOrientations) {
  struct Level {
    Start start;
    std::string panel;
    Names sets;
  };
  const Level levels[] = {
      {&EffectManager::StartMediWin, "MediWin", {"fireworks", "coins"}},
      {&EffectManager::StartBigWin, "BigWin", {"fireworks", "fountain", "stars"}},
      {&EffectManager::StartMegaWin, "MegaWin", {"fireworks", "fountain", "diamonds", "stars"}},
      {&EffectManager::StartSuperWin, "SuperWin", {"fireworks", "fountain", "diamonds", "stars", "jewels"}},
  };
  for (const TopBar::TYPE type : {TopBar::TYPE::Landscape, TopBar::TYPE::Portrait}) {
    const bool upright = type == TopBar::TYPE::Portrait;
    TurnedBar::type = type;
    for (const auto& [start, panel, names] : levels) {
      (effect().*start)(1000, 5, false);
      // One second into a count of five, so the sets have had time to throw out particles and the
      // win is still running.
      pass(1);
      Names expected;
      for (const std::string& name : names) expected.push_back(name + (upright ? "_1" : "_0"));
      EXPECT_THAT(shownSets(), UnorderedElementsAreArray(expected));
      EXPECT_THAT(shownPanels(), ElementsAre((upright ? "P_" : "L_") + panel));
      for (const std::string& name : expected) EXPECT_GT(inTheAir(*sets().find(name)), 0) << name;
      effect().CloseEffect(true);
      EXPECT_THAT(shownSets(), IsEmpty());
      EXPECT_THAT(shownPanels(), IsEmpty());
    }
  }
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(EffectManagerTest, TheNumberAndItsCoinsComeToRestTogether) {
  // Left unfinished at 0.5 of its 1 second. If it ran on, it would disturb the second count, which
  // has to start from 0 and take its own 3 seconds: unfinished at 2.9, done at 3.1.
  effect().StartBigWin(500, 1, false);
  pass(0.5);
  effect().StartBigWin(12'345'678, 3, false);
  EXPECT_EQ(number("L_BigWin"), "0");
  pass(2.9);
  EXPECT_NE(number("L_BigWin"), "12,345,678");
  EXPECT_TRUE(coinsSound());
  pass(0.2);
  EXPECT_EQ(number("L_BigWin"), "12,345,678");
  EXPECT_FALSE(coinsSound());
  // Number and sound have ended, but particles already thrown are still falling.
  EXPECT_GT(inTheAir(sets()), 0);
}

TEST_F(EffectManagerTest, TitlesClimbToTheLevelThatWasWonAndASkipShowsTheLast) {
  const auto titles = [] {
    Names shown;
    for (const Node* title : global().slotEffect->find("L_SuperWin")->findDescendant("titles")->children()) {
      if (title->isActive()) shown.push_back(title->name());
    }
    return shown;
  };
  effect().StartSuperWin(5000, 10, true);
  EXPECT_THAT(titles(), ElementsAre("big_title"));
  // The titles go up in turn while the number runs: after 2.5 of 10 seconds the second one stands.
  // A stop goes straight to the last, and the wait below shows that no leftover step changes it.
  pass(2.5);
  EXPECT_THAT(titles(), ElementsAre("mega_title"));
  effect().StopEffect();
  EXPECT_THAT(titles(), ElementsAre("super_title"));
  pass(3);
  EXPECT_THAT(titles(), ElementsAre("super_title"));
  effect().StartSuperWin(5000, 10, true);
  EXPECT_THAT(titles(), ElementsAre("big_title"));
}

TEST_F(EffectManagerTest, CoinsAreSilentForAPlayerWhoHasSwitchedEffectsOff) {
  AudioController::setSoundVolume(0);
  effect().StartBigWin(500, 5, false);
  // The sound does play, only at volume 0, so isPlaying alone would not show that the player's
  // choice is kept.
  EXPECT_TRUE(coinsSound());
  EXPECT_EQ(global().slotEffect->find("loops")->get<SoundSource>()->volume(), 0);
}

TEST_F(EffectManagerTest, ThereIsOneCelebrationAtATime) {
  effect().StartMegaWin(500, 5, false);
  // The screen turns in the middle of a celebration. The next start has to clear the landscape
  // panel too, and a lower level has to replace a higher one. The diamonds belong to MegaWin but
  // not to BigWin, so after 4 seconds none may be left.
  TurnedBar::type = TopBar::TYPE::Portrait;
  effect().StartMegaWin(500, 5, false);
  EXPECT_THAT(shownPanels(), ElementsAre("P_MegaWin"));
  effect().StartBigWin(500, 5, false);
  EXPECT_THAT(shownPanels(), ElementsAre("P_BigWin"));
  pass(4);
  EXPECT_EQ(inTheAir(*sets().find("diamonds_1")), 0);
}

TEST_F(EffectManagerTest, AStopShowsTheWinAndLetsTheParticlesFallOut) {
  effect().StartSuperWin(12'345'678, 8, false);
  pass(1);
  // A stop completes the number and ends the sound, but the panel, the card and the five sets
  // stay. The sets only cease to throw out new particles, and 4 seconds are enough for the old
  // ones to vanish.
  effect().StopEffect();
  EXPECT_EQ(number("L_SuperWin"), "12,345,678");
  EXPECT_FALSE(coinsSound());
  EXPECT_THAT(offers, ElementsAre("0 0 12345678 0")) << "the share card stays";
  EXPECT_GT(inTheAir(sets()), 0);
  pass(4);
  EXPECT_EQ(inTheAir(sets()), 0);
  EXPECT_EQ(shownSets().size(), 5u);
  EXPECT_THAT(shownPanels(), ElementsAre("L_SuperWin"));
}

TEST_F(EffectManagerTest, ASoftCloseLeavesTheLastCoinsAndJewels) {
  effect().StartSuperWin(5000, 8, false);
  pass(1);
  // With false, the fireworks and stars go at once while three sets stay active until their
  // particles have fallen. The panel disappears and the share card is closed right away.
  effect().CloseEffect(false);
  EXPECT_THAT(shownSets(), ElementsAre("fountain_0", "diamonds_0", "jewels_0"));
  EXPECT_THAT(shownPanels(), IsEmpty());
  EXPECT_FALSE(coinsSound());
  EXPECT_EQ(offers.back(), "closed");
  pass(4);
  EXPECT_EQ(inTheAir(sets()), 0);
}

TEST_F(EffectManagerTest, TheTopLevelsOfferAPictureButNoReplayDoes) {
  // The last argument marks a replay: the five sets still appear, but no card is opened. BigWin
  // and MediWin open none even without it, so up to here only closings are noted.
  effect().StartSuperWin(100, 1, true);
  EXPECT_EQ(shownSets().size(), 5u);
  effect().StartMegaWin(100, 1, true);
  effect().StartBigWin(100, 1, false);
  effect().StartMediWin(100, 1, false);
  EXPECT_THAT(offers, testing::Each("closed"));
  global().QOR->slot->local_game_id = "1016";
  TurnedBar::type = TopBar::TYPE::Portrait;
  // The score is cut to a whole number, 2500.9 to 2500. With the bar upright and this game, the
  // first and last values are 1, where the landscape win in an earlier test gave 0.
  effect().StartSuperWin(2500.9, 1, false);
  EXPECT_EQ(offers.back(), "1 0 2500 1");
}

TEST_F(EffectManagerTest, NothingIsLeftOverAfterANewLoginOrAnotherLanguage) {
  for (const bool otherLanguage : {false, true}) {
    effect().StartSuperWin(5000, 8, false);
    pass(1);
    if (otherLanguage) global().ReleaseAllTemplates();
    else global().slotEffect->hide();  // as a game does when it closes
    // Builds the game again while the old win is cut off in its course. The helpers look up
    // slotEffect at each call, so the checks below see the object that is current now.
    openGame();
    pass(0.1);
    EXPECT_THAT(shownSets(), IsEmpty());
    EXPECT_THAT(shownPanels(), IsEmpty());
    EXPECT_EQ(inTheAir(*global().slotEffect), 0);
    EXPECT_FALSE(coinsSound());
    effect().StartMediWin(700, 1, false);
    pass(1.1);
    EXPECT_EQ(number("L_MediWin"), "700");
    EXPECT_THAT(shownSets(), ElementsAre("fireworks_0", "coins_0"));
  }
  EXPECT_THAT(warnings, IsEmpty());
}

TEST_F(EffectManagerTest, RewardsWithoutAWindowCountAsSeen) {
  std::vector<bool> answers;
  // The callbacks must have run by the time the calls return, as no time passes before the check.
  // A caller that waits for its answer would otherwise be stuck without a window to close.
  const auto seen = [&](bool answer) { answers.push_back(answer); };
  effect().lvUp(4, 5, nullptr, seen);
  effect().lvUp(4, 5, {{"gold", 100}}, seen);
  effect().gPartyGift({{"gold", 100}}, seen);
  effect().raffleGift({{"gold", 100}}, seen);
  EXPECT_THAT(answers, ElementsAre(true, true, true, true));
}

}  // namespace
