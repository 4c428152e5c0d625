/*
 * Puts IG's own behaviour into the kit's spin, from the roll through the win show to the free
 * games. The coins on the plate are the shared state: a landing reel or `layCoins` sets them, the
 * show makes them shine, dims them or lets them collect, and the next roll clears them. `locking_`
 * switches nearly all of this between the two kinds of free games. It is taken from the data in
 * `freeGamesBegin` and dropped in `closeFreeLook`, so it is false in paid spins.
 */
#include "slot_games/ig/effects.h"

#include "engine/base/log.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/free/free_choice.h"
#include "slot/kit/free/free_games.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/prize_text.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/ig/game_data.h"
#include "slot_games/ig/gold_panel.h"
#include "slot_games/ig/lights.h"
#include "slot_games/ig/rolling_values.h"

#include <algorithm>

void IG_Effects::describe(ClassTable<IG_Effects>& table) {
  table.field("downAni", &IG_Effects::downAni_)
      .field("lightController", &IG_Effects::lightController_)
      .field("igFreeGame", &IG_Effects::igFreeGame_)
      .field("rollingValues", &IG_Effects::rollingValues_)
      .field("freeGames", &IG_Effects::freeGames_)
      .field("choice", &IG_Effects::choice_)
      .field("commonScatterWin_lab", &IG_Effects::commonScatterWin_lab_)
      .field("bigRole", &IG_Effects::bigRole_)
      .field("topUpLook", &IG_Effects::topUpLook_);
}

const IG_GameData& IG_Effects::data() const { return dynamic_cast<IG_GameData&>(scene().data()); }

void IG_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  choice_->opens.add(*this, [this] { choiceOpens(); });
  addSteps();
  // Lighting a prize may dim the coins, and closing the highlights brings them back to full alpha,
  // whatever was lit.
  scene.highlights().lit.add(*this, [this](const SlotData::Prize&) { dimCoins(); });
  scene.highlights().closed.add(*this, [this] { downAni_->node().setAlpha(1); });
}

// No spin has brought these coins, so their values are only samples.
void IG_Effects::reset() {
  closeFreeLook();
  scene().plate().setFreeLook(false);
  lightController_->close();
  bigRole_->hide();
  const SlotButtonController& bar = scene().bar();
  // Each cell gets a value, but `layCoins` reads just those whose symbol is a coin.
  std::vector<double> values(ig::cells);
  std::ranges::generate(values, [&] { return bar.lineBet() * data().anyCoinMultiple(bar.betLevel()); });
  layCoins(scene().plate().symbols(), values);
}

// Both lists are indexed by cell and need `ig::cells` entries. The old coins go first, so a cell
// without a coin symbol ends up empty, and any lock has to be set again afterwards.
void IG_Effects::layCoins(const std::vector<int>& symbols, const std::vector<double>& values) {
  downAni_->Clear();
  for (int cell = 0; cell < ig::cells; ++cell) {
    if (ig::isCoin(symbols[cell])) downAni_->at(cell).SetScatter(symbols[cell], values[cell], scene().gameTexts());
  }
}

// ---- the roll

// An early stop sounds like the richest of the reels that are left.
void IG_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& /*spin*/) const {
  int richest = 0;
  // Going from the last stop to the first makes `richest` cover this stop and all that come after
  // it. Sounds 2, 0, 1 in the order of the plan give the early sounds 2, 1, 1.
  for (auto stop = plan.rbegin(); stop != plan.rend(); ++stop) {
    const int sound = data().coins().rollSoundIDX[stop->cell];
    richest = std::max(richest, sound);
    stop->sound = sound > 0 ? joined("coin_stop_", sound) : "reel_stop";
    stop->earlySound = richest > 0 ? joined("coin_stop_", richest) : "";
  }
}

Routine IG_Effects::beforeRoll() {
  // Locked coins stay where they are from spin to spin; without a lock the plate starts empty.
  if (!locking_) downAni_->Clear();
  co_return;
}

Routine IG_Effects::whileRolling(std::string clip) {
  bigRole_->show();
  scene().sounds().pauseMusic();
  scene().sounds().playEffect("big_role");
  co_await scene().clips().play(std::move(clip));
  bigRole_->hide();
  scene().sounds().resumeMusic();
}

// A collector begins without a value.
void IG_Effects::reelLanded(int reel) {
  const ig::CoinPlate& plate = data().coins();
  for (const int cell : plate.landed) {
    // Cells are numbered row by row, so the remainder is the reel: with five reels, cell 7 belongs
    // to reel 2.
    if (cell % ig::reels != reel) continue;
    // While coins lock, those other than `scatterIDX` start at 0, because the step "lights" adds
    // the givers' values one by one. Starting with the final value would count them twice.
    const bool collects = locking_ && plate.coins[cell] != ig::scatterIDX;
    IG_ScatterAni& coin = downAni_->at(cell);
    coin.SetScatter(plate.coins[cell], collects ? 0 : plate.scatterGold[cell], scene().gameTexts());
    coin.PlayTweenScale();
    if (locking_) coin.lock();
    scene().plate().setCovered(cell, true);
  }
}

// ---- the show

void IG_Effects::addSteps() {
  WinShow& show = scene().show();
  const auto ringsFree = [&] { return scene().round().inFeature() && show.hasScatterShow(); };
  const auto collects = [this] { return !data().coins().collections.empty(); };
  // The conditions are functions because the steps are added once, at installation, while the
  // answers change with each spin.
  show.addStep("spinAdd", {[this] { return locking_ && scene().spin().addedTimes > 0; }, [this] { return spinAdd(); }});
  show.addStep("ringFree", {ringsFree, [&] { return show.ring("ring", {}); }});
  show.addStep("circle", {[&] { return show.hasScatterShow(); }, [this] { return circle(); }});
  show.addStep("lights", {collects, [this] { return lightController_->play(scene(), data().coins().collections); }});
}

Routine IG_Effects::spinAdd() {
  SlotSounds& sounds = scene().sounds();
  sounds.pauseMusic();
  sounds.playEffect("scatter_ring");
  scene().highlights().showScatters(data().coins().addSpinIDX, false);
  co_await scene().clips().play("ring");
  sounds.playStop("spin_add");
  // `total_times` already includes the added spins, so the counter is raised to it and not by it.
  // This happens between the two clips, after the ringing and before the symbols move.
  freeGames_->raiseCounter(scene().spin().total_times);
  scene().highlights().showScatters(data().coins().addSpinIDX, true);
  co_await scene().clips().play("spinAdd");
  sounds.resumeMusic();
}

Routine IG_Effects::circle() {
  // Starts the shine and ends at once, so the show goes on while the coins shine.
  downAni_->ShowCircleAni();
  co_return;
}

// They lie above what darkens the reels. Their own prize would be the first.
void IG_Effects::dimCoins() {
  constexpr float dimmed = 0.4f;
  // A negative line marks the coins' own prize, and then they stay bright. In locked free games
  // the data gives the one prize it keeps the line -1, so the coins are not dimmed there either.
  if (scene().spin().slotdata.prize_list.front().line >= 0) downAni_->node().setAlpha(dimmed);
}

std::string IG_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string win = winText(prize.base_win);
  if (prize.line < 0) {
    // In free spins the jade coins are what counts, in the paid spin the gold ones. Locked spins
    // name no symbol, since their prize stands for the lines' wins.
    const int coin = scene().spin().now_times > 0 ? ig::scatterIDXB : ig::scatterIDX;
    return locking_ ? win : texts.format("line_msg00", prize.count, signOf(coin, texts), win);
  }
  if (prize.item != scene().settings().wild) return {};
  // A line's count is stored one lower than it is shown, so 4 reads as 5; the coins' count above
  // is shown as it is. Lines of symbols other than the wild get no text.
  return texts.format("line_msg00", prize.count + 1, signOf(prize.item, texts), win);
}

// ---- free games

// On a plate full of gold no coin could land any more.
void IG_Effects::choiceOpens() {
  const TextTable& texts = scene().gameTexts();
  const std::string total = SetScatterNum(data().paidCoins().total(), texts);
  commonScatterWin_lab_->setText(texts.format("chooseFreeAllMoney_format", total));
  if (scene().spin().slotdata.scatter_count == ig::cells) choice_->choose(0);
}

std::string IG_Effects::pictureOf(int symbol) const {
  // In locked free games only coins and the symbol that adds spins matter, so the others turn
  // grey.
  const bool isGrey = locking_ && symbol != ig::addSpin && !ig::isCoin(symbol);
  return isGrey ? "grey_" + formatNumber(symbol, "00") : symbolPicture(symbol);
}

void IG_Effects::freeGamesBegin() {
  const ig::CoinPlate& paid = data().paidCoins();
  // Must come before the steps below, which branch on it.
  locking_ = data().locksCoins();
  igFreeGame_->init(paid.total(), locking_, scene().gameTexts());
  for (const auto& part : topUpLook_) part->setShown(locking_);
  layCoins(paid.coins, paid.scatterGold);
  // The first kind ends here: its coins are not locked, and the total of the paid coins is written
  // on the coins that roll by.
  if (!locking_) return rollingValues_->open(SetScatterNum(paid.total(), scene().gameTexts()));
  // Only after `layCoins`, which clears the plate and lays new coins without a lock.
  for (const int cell : paid.landed) downAni_->at(cell).lock();
}

Routine IG_Effects::beforeFreeTotal() {
  if (!locking_) co_return;
  scene().sounds().pauseMusic();
  scene().sounds().playEffect("end_scatter_show");
  downAni_->ShowCircleAni();
  co_await scene().clips().play("coinsOut");
}

void IG_Effects::freeGamesEnd() {
  closeFreeLook();
  // Brings back the paid spin's coins with their own values, in place of what the free games left
  // on the plate.
  layCoins(data().paidCoins().coins, data().paidCoins().scatterGold);
}

// Leaves the coins alone, so both callers lay them anew afterwards.
void IG_Effects::closeFreeLook() {
  locking_ = false;
  igFreeGame_->CloseGoldUI();
  rollingValues_->close();
  for (const auto& part : topUpLook_) part->hide();
}
