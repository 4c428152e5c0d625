/*
 * Adds the gold to the show of wins and words the prize texts. Install() hooks into the show, the
 * highlights and the round's reports; from then on these drive the code. The gold starts to shine
 * in the step "gold" or, if that was passed over, when the first prize is lit, and it stops when
 * the round reports its end. Marks live shorter: they come with each lit prize and go when the
 * highlights close.
 */
#include "slot_games/cjsh/effects.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/cjsh/gold_wheel.h"
#include "slot_games/cjsh/roll_controller.h"

void CJSH_Effects::describe(ClassTable<CJSH_Effects>& table) {
  table.field("reels", &CJSH_Effects::reels_)
      .field("ScatterIcon", &CJSH_Effects::ScatterIcon_)
      .field("times", &CJSH_Effects::times_)
      .field("timesLabel", &CJSH_Effects::timesLabel_)
      .field("plaque", &CJSH_Effects::plaque_);
}

void CJSH_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  scene.show().addStep("gold", {[this] { return CanOpenGoldWheel(); }, [this] { return openGold(); }});
  scene.highlights().lit.add(*this, [this](const SlotData::Prize& prize) { mark(prize); });
  scene.highlights().closed.add(*this, [this] { clearMarks(); });
  scene.round().reports.add(*this, [this](const RoundReport& report) { hear(report.state); });
}

// ---- the roll

void CJSH_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& /*spin*/) const {
  for (ReelStop& stop : plan) {
    // Only the plain stop sound is replaced; a stop that carries another sound keeps it.
    if (stop.sound == "reel_stop" && stop.cell % 2 == 1) stop.sound = "reel_stop_2";
  }
}

bool CJSH_Effects::dropMoves(int /*cell*/) const { return reels_->isHurried(); }

void CJSH_Effects::reelLanded(int reel) { reels_->reelLanded(reel); }

// ---- the gold in the show

// Where play is too fast for it, the gold waits until a prize is lit.
bool CJSH_Effects::CanOpenGoldWheel() const {
  const SlotButtonController& bar = scene().bar();
  const SlotData& result = scene().spin().slotdata;
  if (result.prize_list.empty()) return false;
  if (scene().round().inFeature() || scene().show().hasScatterShow() || bar.CheckWinOver8()) return true;
  // In auto play that is neither normal nor god speed, two prizes open the gold here but a single
  // one does not.
  return !bar.isAuto() || bar.IsNormalAuto() || (!bar.GodSpeed() && result.prize_list.size() > 1);
}

Routine CJSH_Effects::openGold() {
  setShining(true);
  co_return;
}

void CJSH_Effects::setShining(bool shines) {
  for (const auto& wheel : reels_->wheels()) wheel->setShining(shines);
}

void CJSH_Effects::hear(BarState state) {
  // Inside a feature the shine ends with AFTER_ANI, outside with FINISH.
  const BarState end = scene().round().inFeature() ? BarState::AFTER_ANI : BarState::FINISH;
  if (state == end) setShining(false);
}

void CJSH_Effects::mark(const SlotData::Prize& prize) {
  const GameSettings& game = scene().settings();
  // Needed where the step "gold" was passed over; if the gold shines already, this changes
  // nothing.
  setShining(true);
  // Counts prizes since clearMarks(). From the second on the multiplier is hidden, as it would not
  // hold for the sum.
  const bool isAlone = ++marked_ == 1;  // else the amount is a sum
  if (prize.item == game.scatter) return ScatterIcon_->show();
  timesLabel_->setText(joined("×", prize.times));
  times_->setShown(isAlone && prize.times > 1);
  for (const auto& wheel : reels_->wheels()) {
    for (int row = 0; row < game.rows; ++row) {
      // Positions run row by row: with 5 reels, row 2 of reel 3 is 2 * 5 + 3 = 13. A negative
      // entry means that the prize does not cover the cell.
      const int symbol = prize.pos[row * game.reels + wheel->rollNo()];
      if (symbol >= 0) wheel->mark(row, symbol);
    }
  }
}

void CJSH_Effects::anchorStep() {
  // Half of both widths is the distance between the centres of two nodes that touch: 200 and 60
  // give 130.
  if (times_->isShown()) times_->setX((plaque_->size().x + times_->size().x) / 2);
}

void CJSH_Effects::clearMarks() {
  marked_ = 0;
  ScatterIcon_->hide();
  times_->hide();
  for (const auto& wheel : reels_->wheels()) wheel->clearMarks();
}

std::string CJSH_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  if (prize.type == allPlatePrize) return {};
  if (prize.line < 0) return texts.format("line_msg03", winText(prize.base_win));
  // Past this point `times` is at least 2, so the division below cannot be by zero.
  if (prize.times < 2) return {};

  const SlotButtonController& bar = scene().bar();
  // Takes multiplier and bet out again to get the plain pay: a win of 600 at times 3 and a line
  // bet of 2 gives 100. Without a line bet it shows 0.
  const std::string pay = formatNumber(bar.lineBet() > 0 ? prize.base_win / prize.times / bar.lineBet() : 0, "N0");
  return texts.format("line_msg02", prize.line + 1, bar.lineBet_str(), pay, formatNumber(prize.times, "N0"),
                      winText(prize.base_win));
}
