/*
 * Adds a step to the win show that counts the multiplier up, and words the prize texts that quote
 * it. The number the pearl shows is the shared state: the step runs only while it differs from the
 * reply's multiplier. Its routine lights the dolphins left, sends a tail from the first, and
 * counts, until none is left. A closing show clears only the effects, while a reset also puts the
 * number back to 1.
 */
#include "slot_games/htw/effects.h"

#include "engine/motion/particles.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/comet.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/show_anew.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/htw/multiplier.h"

namespace {

constexpr std::size_t dolphinsWithBubbles = 4;

}  // namespace

void HTW_Effects::describe(ClassTable<HTW_Effects>& table) {
  table.field("goldDolphinIDX", &HTW_Effects::goldDolphinIDX_)
      .field("multipleController", &HTW_Effects::multipleController_)
      .field("particleController", &HTW_Effects::particleController_)
      .field("dolphinJump", &HTW_Effects::dolphinJump_)
      .field("bubbleParticle", &HTW_Effects::bubbleParticle_)
      .field("bubbleLoop", &HTW_Effects::bubbleLoop_);
}

void HTW_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  scene.show().addStep("goldDolphins", {[this] { return multiplierChanges(); }, [this] { return DolphinAni(); }});
  // `DolphinAni` clears its effects only when it reaches its end, so this covers a show that
  // closes earlier.
  scene.show().closes.add(*this, [this] { CloseAllTailParticle(); });
}

void HTW_Effects::reset() {
  CloseAllTailParticle();
  bubbleParticle_->clear();
  multipleController_->InitMultiple();
}

std::string HTW_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string win = winText(prize.base_win);
  // A negative line means a prize that lies on no line, so its text names only count, item and
  // win.
  if (prize.line < 0) return texts.format("line_msg00", prize.count, texts.format("line_format", prize.item), win);
  if (scene().spin().now_times == 0) return {};

  const SlotButtonController& bar = scene().bar();
  const double lineBet = scene().data().line_bet;
  // A line bet of 0 gives 0 here instead of a division by zero.
  const double pay = lineBet > 0 ? bar.WinScore(prize.item, prize.count, 100, true) / lineBet : 0;
  return texts.format("line_msg02", prize.line + 1, bar.lineBet_str(), formatNumber(pay, "N0"),
                      multipleController_->oldFreeMultiple(), win);
}

// ---- the gold dolphins

bool HTW_Effects::multiplierChanges() const {
  // A multiplier of 0 or less never starts the step. `DolphinAni` asks again at its end, to see
  // whether its counting reached the reply's number.
  const int multiplier = scene().spin().multiplier;
  return multiplier > 0 && multiplier != multipleController_->oldFreeMultiple();
}

std::vector<int> HTW_Effects::goldDolphinCells() const {
  const GameSettings& game = scene().settings();
  std::vector<int> cells;
  for (int reel = 0; reel < game.reels; ++reel) {
    // Cells are numbered row by row, so a step of `reels` goes down one reel: with five reels and
    // four rows, reel 1 has cells 1, 6, 11 and 16.
    for (int cell = reel; cell < game.cells(); cell += game.reels) {
      if (scene().spin().slotdata.reels[cell] == goldDolphinIDX_) cells.push_back(cell);
    }
  }
  return cells;
}

Routine HTW_Effects::DolphinAni() {
  std::vector<int> cells = goldDolphinCells();
  lightDolphins(cells);
  if (cells.size() >= dolphinsWithBubbles) BigRoleAni();
  else scene().sounds().playEffect("dolphin");
  co_await scene().clips().play("dolphinsCall");

  // Counted in a local, because the shown number changes only partway through each swell. From 2,
  // three dolphins count 3, 4 and 5; if the reply says 6, the last check below adds that.
  int multiple = multipleController_->oldFreeMultiple();
  while (!cells.empty()) {
    co_await sendTail(cells.front());
    count(++multiple);
    cells.erase(cells.begin());
    lightDolphins(cells);
  }
  while (multipleController_->isCounting()) co_await nextFrame();
  // This needs the wait before it: the shown number must be final for the comparison, and a new
  // count would cut off a swell still running.
  if (multiplierChanges()) count(scene().spin().multiplier);
  while (multipleController_->isCounting()) co_await nextFrame();
  BubbleClose();
  co_await scene().clips().play("dolphinsCounted");
  CloseAllTailParticle();
}

void HTW_Effects::lightDolphins(const std::vector<int>& cells) {
  // The list has an entry for every cell, -1 where nothing is lit. Leaving a cell out of `cells`
  // is what ends its light.
  std::vector<int> dolphinJumpPos(scene().settings().cells(), -1);
  for (const int cell : cells) dolphinJumpPos[cell] = goldDolphinIDX_;
  scene().highlights().close();
  scene().highlights().showScatters(dolphinJumpPos, true);
}

Routine HTW_Effects::sendTail(int cell) {
  const GameSettings& game = scene().settings();
  const Vec2 place = CellGrid{scene().plate().node().size(), game.reels, game.rows}.centreOf(cell);
  dolphinJump_->setPosition(place);
  showAnew(*dolphinJump_);
  scene().sounds().playStop("dolphin_jump");
  co_await scene().clips().play("dolphinJump");
  scene().sounds().playStop("tail");
  // The routine ends with the flight, so that the caller counts only once the tail has arrived.
  co_await particleController_->fly(place, multipleController_->node());
}

void HTW_Effects::count(int multiple) {
  scene().sounds().playStop("multiple_add");
  multipleController_->countTo(multiple);
}

void HTW_Effects::BigRoleAni() {
  bubbleParticle_->setEmitting(true);
  scene().sounds().playEffect("dolphin_school");
  bubbleLoop_->play();
}

void HTW_Effects::BubbleClose() {
  bubbleParticle_->setEmitting(false);
  bubbleLoop_->stop();
}

void HTW_Effects::CloseAllTailParticle() {
  BubbleClose();
  dolphinJump_->hide();
  particleController_->clear();
}
