/*
 * Hooks GB's free game steps into the win show and keeps count of the series still to come.
 * Install registers the steps with their conditions, and the show calls them back. A retrigger
 * raises the count, beforeRoll lowers it when a new series begins, and freeGamesEnd clears it. The
 * envelope step lets a clip time the coin control, the sounds and the bar through named cues.
 */
#include "slot_games/gb/effects.h"

#include "engine/base/log.h"
#include "engine/text/label.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/prize_text.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/gb/coin_control.h"
#include "slot_games/gb/game_data.h"

void GB_Effects::describe(ClassTable<GB_Effects>& table) {
  table.field("coin", &GB_Effects::coin_)
      .field("options", &GB_Effects::options_)
      .field("wealth_obj", &GB_Effects::wealth_obj_)
      .field("wealth", &GB_Effects::wealth_)
      .field("retreeger_obj", &GB_Effects::retreeger_obj_)
      .field("retreeger", &GB_Effects::retreeger_);
}

// The scene's data must be a GB_GameData, or this cast throws.
const GB_GameData& GB_Effects::data() const { return dynamic_cast<const GB_GameData&>(scene().data()); }

void GB_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  coin_->Install({scene.plate().node().size(), scene.settings().reels, scene.settings().rows});
  writeOptions();

  WinShow& show = scene.show();
  const auto retriggers = [&] { return scene.spin().now_times > 0 && show.hasScatterShow(); };
  show.addStep("retrigger", {retriggers, [this] { return retrigger(); }});
  // The condition also guards RedPerform, which uses the prize without a test for null.
  show.addStep("red", {[this] { return data().red() && data().red()->base_win > 0; }, [this] { return RedPerform(); }});
  show.addStep("wealth", {[&] { return scene.spin().multiplier > 0; }, [this] { return WealthPerform(); }});
  // The multiplier is hidden here and not at the end of its own step, so that it outlasts the
  // clip. The coins are closed as well, in case the show ends during the envelope step.
  show.closes.add(*this, [this] {
    coin_->OnRedAniClose();
    wealth_obj_->hide();
  });
}

void GB_Effects::writeOptions() {
  const GameSettings& game = scene().settings();
  // The shorter list sets the limit, so labels without a count keep their text.
  for (int option = 0; option < std::min(std::ssize(options_), std::ssize(game.choice.counts)); ++option) {
    options_[option]->find("games")->get<Label>()->setText(std::to_string(game.choice.counts[option]));
  }
}

// ---- the roll

// The last reel lands more heavily, and so does a held one before it. Free games hear their scatters at an early stop.
void GB_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  const std::vector<int>& flags = spin.slotdata.scatter_flag;
  // The length of the unbroken run of scatters from the left. Flags 1, 1, 0, 0, 0 give 2: reels 0
  // and 1 get the early sound for two scatters, and reel 4 gets "last_stop". If all reels have
  // one, the run covers the last reel too.
  const auto run = std::ranges::find(flags, 0) - flags.begin();
  const int last = scene().settings().reels - 1;
  for (ReelStop& stop : plan) {
    if (stop.cell < run) stop.earlySound = joined("scatter_", run);
    else if (stop.cell == last || (stop.cell == last - 1 && stop.kind == StopKind::Suspense)) stop.sound = "last_stop";
  }
}

// A replay plays all series that wait as one.
Routine GB_Effects::beforeRoll() {
  const SpinData& spin = scene().spin();
  // A free game beyond the end of the known series starts the next one, which takes one off the
  // count. If the series ended at 10 and one is waiting, game 11 brings the count from 1 to 0. The
  // first series has nothing waiting, so the count is held at 0. The test must come before
  // seriesEnd_ moves on.
  if (spin.now_times > seriesEnd_) showRetriggers(scene().bar().isReplay ? 0 : std::max(retreeger_int_ - 1, 0));
  if (spin.now_times > 0) seriesEnd_ = spin.total_times;
  co_return;
}

void GB_Effects::freeGamesEnd() {
  // Back at 0, so that the first free game of a later round counts as the start of a series again.
  seriesEnd_ = 0;
  showRetriggers(0);
}

// ---- the show

void GB_Effects::showRetriggers(int count) {
  retreeger_int_ = count;
  retreeger_->setText(std::to_string(count));
  retreeger_obj_->setShown(count > 0);
}

Routine GB_Effects::retrigger() {
  co_await scene().show().ring("ring", {});
  scene().sounds().playStop("free_start");
  // The count rises only after the ring has finished.
  showRetriggers(retreeger_int_ + 1);
}

Routine GB_Effects::RedPerform() {
  const SlotData::Prize& red = *data().red();
  scene().sounds().playEffect("red_open");
  coin_->OnRedAni(red.pos);
  const auto fly = [this] {
    scene().sounds().playEffect("red_coin");
    coin_->OnRedFly();
  };
  // The cues refer to `red`, which stays valid because this routine waits for the clip before it
  // goes on.
  const auto tellWin = [&] {
    coin_->pourCoins();
    scene().highlights().showAmount(red.base_win);
    scene().bar().SetEquationLab(prizeText(red));
  };
  std::vector<ShowClips::Cue> cues{{"OnRedFly", fly}, {"SetRedWin", tellWin}};
  co_await scene().clips().play("red", std::move(cues));

  coin_->OnRedAniClose();
  scene().bar().CleanEquationLab();
  // The amount is closed before the cells are lit, since closing afterwards would end the new
  // highlight as well.
  scene().highlights().close();
  scene().highlights().showCells(red);
  co_await scene().clips().play("redCells");
}

Routine GB_Effects::WealthPerform() {
  scene().sounds().playEffect("prompt");
  wealth_->setText(joined("×", scene().spin().multiplier));
  wealth_obj_->show();
  co_await scene().clips().play("wealth");
}

std::string GB_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const std::string sign = signOf(prize.item, texts), win = winText(prize.base_win);
  if (prize.type == GB_GameData::redPrize) return texts.format("line_msg02", win);
  // A prize without ways leaves here, which also keeps a zero out of the division below.
  if (prize.ways == 0) return texts.format("line_msg03", prize.count, sign, win);
  const int wealth = scene().spin().multiplier;
  // The win already contains the ways and the multiplier, so both are divided out again. A win of
  // 120 for 4 ways at multiplier 3 gives 10 each. Without a multiplier the divisor is 1.
  const std::string each = winText(prize.base_win / prize.ways / std::max(wealth, 1));
  if (wealth < 1) return texts.format("line_msg00", prize.count, sign, each, prize.ways, win);
  return texts.format("line_msg01", prize.count, sign, each, prize.ways, wealth, win);
}
