/*
 * Hangs the monkeys, the roulette and the game's own prize show onto the steps of a round.
 * changePlan() picks sound and kind for each stop, and reelLanded() then shows a monkey on a reel
 * that locks. Those shown monkeys are the lasting state: standsOn() reads them, MonkeyPerform()
 * lights the blaze of the new ones, and reset() or a jackpot at the end of the game clears them.
 */
#include "slot_games/sbhz/effects.h"

#include "engine/motion/timeline.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/sbhz/game_data.h"
#include "slot_games/sbhz/locked_reels.h"
#include "slot_games/sbhz/roulette.h"
#include "slot_games/sbhz/symbols.h"

#include <ranges>

namespace {

constexpr double godSpeedShare = 0.3;  // of the time until each stop
constexpr double gustSpeed = 4;        // of the scenery

}  // namespace

void SBHZ_Effects::describe(ClassTable<SBHZ_Effects>& table) {
  table.field("wildBG", &SBHZ_Effects::wildBG_)
      .field("roulette", &SBHZ_Effects::roulette_)
      .field("flyer", &SBHZ_Effects::flyer_)
      .field("machine", &SBHZ_Effects::machine_)
      .field("bgSelect", &SBHZ_Effects::bgSelect_);
}

void SBHZ_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  roulette_->Install(scene);
  scene.show().addStep("allLines", {[this] { return showsAllPrizes(); }, [this] { return RapidShowAllPrizes(); }});
  scene.round().reports.add(*this, [this](const RoundReport& report) {
    // Ends the gust that MonkeyPerform() began before the roll.
    if (report.state == BarState::AFTER_ROLL) SetBGFPS(1);
    if (report.state == BarState::GAME_END && report.haveJP) ResetMonkey();
  });
}

void SBHZ_Effects::reset() {
  wildBG_->Close();
  roulette_->close();
  flyer_->hide();
  machine_->setX(0);  // its clips may have been broken off
  machine_->setScale(1);
  SetBGFPS(1);
}

std::string SBHZ_Effects::pictureOf(int symbol) const {
  const int item = dynamic_cast<SBHZ_GameData&>(scene().data()).replaceItemIDX();
  // Without an item, which reads -1, the replacing symbol keeps its own picture.
  return symbolPicture(symbol == sbhz::replaceIDX && item >= 0 ? item : symbol);
}

// ---- the roll

// In the fastest play the paid spin is short, and walks no cells into its result.
void SBHZ_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  const bool isShort = spin.now_times == 0 && scene().bar().GodSpeed();
  bool locksLater = false;
  // Going from the last stop to the first lets each one know whether it or a later one locks. If
  // only the third of five does, the first three get "monkey_down" as their early sound, and the
  // last two keep their own.
  for (ReelStop& stop : std::views::reverse(plan)) {
    const bool locks = FirstLock(spin, stop.cell);
    locksLater = locksLater || locks;
    stop.sound = locks ? "monkey_down" : spin.now_times > 0 ? "free_reel_stop" : "reel_stop";
    stop.earlySound = locksLater ? "monkey_down" : stop.sound;
    stop.kind = locks ? StopKind::Slow : isShort ? StopKind::Early : StopKind::Plain;
    // A stop planned at 2.0 seconds comes at 0.6. A locking reel is hastened too, though its kind
    // stays Slow.
    if (isShort) stop.at *= godSpeedShare;
  }
}

Routine SBHZ_Effects::whileRolling(std::string clip) {
  flyer_->show();
  co_await GameEffects::whileRolling(std::move(clip));
  flyer_->hide();
  // Called only when the clip is over and the flyer gone.
  scene().plate().canStop();
}

void SBHZ_Effects::reelLanded(int reel) {
  // A reel locked by an earlier spin fails this test, so its monkey isn't opened a second time.
  if (FirstLock(scene().spin(), reel)) wildBG_->OpenRollStopMonkey(reel);
}

// ---- locked reels

bool SBHZ_Effects::standsOn(int cell) const { return wildBG_->IsLock(cell % scene().settings().reels); }

Routine SBHZ_Effects::MonkeyPerform() {
  // Show() is false if no monkey is new since the last call; then the next spin follows without
  // gust or delay.
  if (!wildBG_->Show()) co_return;
  scene().OnCloseEffect();
  scene().bar().CleanEquationLab();
  scene().sounds().playStop("wild_lock");
  SetBGFPS(gustSpeed);
  co_await scene().clips().play("lock");
}

// They leave before the jackpot game, not only when its win is taken.
void SBHZ_Effects::ResetMonkey() { wildBG_->Close(); }

void SBHZ_Effects::SetBGFPS(double speed) {
  for (const auto& scenery : bgSelect_) scenery->setSpeed(speed);
}

// ---- free games

Routine SBHZ_Effects::beforeFreeSpin() {
  const SpinData& last = scene().spin();
  // Here the spin is still the one just played, and its added games may now be seen: 15 in all
  // with 4 played gives 11.
  if (last.addedTimes > 0) roulette_->SetTime(last.total_times - last.now_times);
  co_await MonkeyPerform();
}

Routine SBHZ_Effects::beforeFreeBoard() { co_await roulette_->play(); }

// The count doesn't give away what this spin will add.
Routine SBHZ_Effects::beforeRoll() {
  const SpinData& spin = scene().spin();
  // The total already holds what this spin adds, so it is taken off again: 15 in all, 5 of them
  // added, at game 4 shows 6. beforeFreeSpin() later raises that to 11.
  if (spin.now_times > 0) roulette_->SetTime(spin.total_times - spin.addedTimes - spin.now_times, true);
  co_return;
}

void SBHZ_Effects::freeGamesEnd() { roulette_->close(); }

// ---- the show

bool SBHZ_Effects::showsAllPrizes() const {
  const SlotData& result = scene().spin().slotdata;
  // One line alone needs no such step. Within a feature, a prize for the whole plate rules it out
  // as well.
  return result.prize_list.size() >= 2 && (!scene().round().inFeature() || result.ap_list.empty());
}

// The lines grow one after another. Fast auto-spin lights all cells at once, unless the whole plate has just been.
Routine SBHZ_Effects::RapidShowAllPrizes() {
  const SlotButtonController& bar = scene().bar();
  const SlotData& result = scene().spin().slotdata;
  const bool inFeature = scene().round().inFeature();
  // True only for auto-spin outside a feature and in a mode other than the normal one.
  const bool atOnce = !inFeature && bar.isAuto() && !bar.IsNormalAuto();
  if (atOnce && !result.ap_list.empty()) co_return;

  Highlights& highlights = scene().highlights();
  // The amount is for the lines alone: of a main win of 100 with 60 for the whole plate, 40 is
  // shown.
  highlights.showAmount(result.mainWin - (result.ap_list.empty() ? 0 : result.ap_list.front().base_win));
  for (const SlotData::Prize& prize : result.prize_list) {
    if (atOnce) highlights.showCells(prize);
    else co_await seconds(scene().settings().show.lineGap);
    highlights.showLine(prize);
  }
  const std::string clip = inFeature || bar.CheckWinOver8() ? "allLinesBig" : "allLines";
  co_await scene().clips().play(clip);
}

std::string SBHZ_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  // A prize for the whole plate has no line to name, so it gets a text without line number and
  // multiple.
  if (prize.type == allPlatePrize) return texts.format("line_msg02", texts.message("0"), winText(prize.base_win));
  const double lineBet = scene().data().line_bet;
  // A win of 50 at a line bet of 0.5 reads as 100; a line bet of zero gives 0 instead of a
  // division.
  const std::string multiple = formatNumber(lineBet > 0 ? prize.base_win / lineBet : 0, "N0");
  return texts.format("line_msg00", prize.line + 1, scene().bar().lineBet_str(), multiple, winText(prize.base_win));
}
