/*
 * Fits BL's sounds, its change of faces and its prize texts into the hooks of the kit.
 * changePlan() names the sounds before the reels stop. changePlate() leads from the plate of the
 * spin to its `changed` one, and lets crossStage() go first if the prize has enough ways. The
 * lucky round is only reset from here, when the round is over; it adds its own step to the win
 * show.
 */
#include "slot_games/bl/effects.h"

#include "slot/kit/reels/roll_plan.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/prize_text.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/bl/lucky_round.h"
#include "slot_games/bl/performer.h"

namespace {

// Bonus symbols are followed over reels 2, 3 and 4 counted from zero, so a full run ends on the
// last of five reels.
constexpr int needed = 3, firstBonusReel = 2;

// "NAME_1" to "NAME_3" for the reels in a row that have the flag; an early stop plays the last of them.
void ringInARow(std::vector<ReelStop>& plan, const std::vector<int>& flags, int first, const std::string& name) {
  // The run ends at the first reel without the flag. Scatters on the first, second and fourth
  // reels make a run of 2: normal stops play scatter_1 and scatter_2, early ones scatter_2 on
  // both.
  int run = 0;
  while (run < needed && flags[first + run] > 0) ++run;
  for (int place = 0; place < run; ++place) {
    plan[first + place].sound = name + std::to_string(place + 1);
    plan[first + place].earlySound = name + std::to_string(run);
  }
}

}  // namespace

void BL_Effects::describe(ClassTable<BL_Effects>& table) {
  table.field("BL", &BL_Effects::BL_).field("round", &BL_Effects::round_);
}

void BL_Effects::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  BL_->Install({scene.plate().node().size(), scene.settings().reels, scene.settings().rows});
  const auto hasAllPlate = [&scene] { return !scene.spin().slotdata.ap_list.empty(); };
  scene.show().addStep("allPlate", {hasAllPlate, [this] { return showAllPlate(); }});
}

void BL_Effects::reset() {
  BL_->ResetBigRole();
  BL_->closeFans();
}

void BL_Effects::roundOver() { round_->reset(); }

void BL_Effects::changePlan(std::vector<ReelStop>& plan, const SpinData& spin) const {
  for (ReelStop& stop : plan) {
    // The address tells which stop is the last of the plan. Early sounds are emptied first, so
    // that only reels in a run get one.
    stop.sound = &stop == &plan.back() ? "last_stop" : "reel_stop";
    stop.earlySound.clear();
  }
  ringInARow(plan, spin.slotdata.bonus_flag, firstBonusReel, "bonus_");
  // Scatters come second and so win on the third reel, the one that both runs can reach.
  ringInARow(plan, spin.slotdata.scatter_flag, 0, "scatter_");
}

// ---- the change of faces

bool BL_Effects::CheckBL(const SlotData::Prize& prize2) const {
  const JSON::Value& least = scene().settings().own["freeMaskMinCount"][prize2.count - 1];
  // The sign is tested separately because any number of ways would pass a comparison with -1.
  return least.i() >= 0 && prize2.ways >= least.i();
}

Routine BL_Effects::changePlate() {
  // Needs a spin whose `changed` is set.
  const SlotData& changed = scene().spin().changed->slotdata;
  // Without a prize no faces change, and the plate stays as it is.
  if (changed.prize_list.empty()) co_return;
  const SlotData::Prize& prize2 = changed.prize_list.front();
  if (CheckBL(prize2)) co_await crossStage(prize2.item);

  const auto openFans = [&] {
    scene().sounds().playEffect("face_change");
    BL_->ChangeFaceFanShow(prize2.pos);
  };
  // The cues refer to locals of this routine. They stay valid because the routine waits until the
  // clip is over; the new symbols appear at the cue "BLShow".
  std::vector<ShowClips::Cue> cues{{"ChangeFaceFanShow", openFans},
                                   {"BLShow", [&] { scene().plate().show(changed.reels); }}};
  co_await scene().clips().play("change", std::move(cues));
  BL_->closeFans();
}

Routine BL_Effects::crossStage(int mask) {
  SlotSounds& sounds = scene().sounds();
  sounds.pauseMusic();
  BL_->People(mask);
  std::vector<ShowClips::Cue> cues{{"BLIn", [&] { sounds.playEffect("role_in"); }},
                                   {"BLGetReady", [&] { sounds.playStop("role_ready"); }},
                                   {"BLOut", [&] { sounds.playEffect("role_out"); }}};
  co_await scene().clips().play("bigChange", std::move(cues));
  BL_->ResetBigRole();
  sounds.resumeMusic();
}

// ---- the show

Routine BL_Effects::showAllPlate() {
  scene().highlights().showCells(scene().spin().slotdata.ap_list.front());
  co_await scene().clips().play("allPlate");
}

std::string BL_Effects::prizeText(const SlotData::Prize& prize) const {
  const TextTable& texts = scene().gameTexts();
  const bool isFree = scene().spin().now_times > 0;
  const std::string win = winText(prize.base_win);
  // The bonus is caught first, because readLuckyRound() gives its prize no ways and it could pass
  // for a scatter below.
  if (prize.item == scene().settings().own["bonusIDX"].i()) return texts.format("bonus_msg", win);
  const std::string sign = signOf(prize.item, texts, isFree ? "line_free_format" : "line_format");
  // This return also keeps the division below from a zero. A prize of 120 over 8 ways reads as 15
  // for each.
  if (prize.ways == 0) return texts.format("scatter_msg", prize.count, sign, win);
  const double ofOneWay = prize.base_win / prize.ways;
  const std::string each = isFree ? formatNumber(ofOneWay, "N0") : winText(ofOneWay);
  return texts.format("line_msg00", prize.count, sign, each, prize.ways, win);
}
