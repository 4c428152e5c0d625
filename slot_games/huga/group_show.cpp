/*
 * Tells the wins of a spin in one main routine, which chooses a pass, waits for it, and hands over
 * to the bonus, the banner or the end of the show. The groups run beside it, and `pass_` is the
 * signal between the two: finished groups set it to `None`, a stop sets it to `AllAtOnce`.
 * Whatever ends the groups must change it, or the main routine keeps waiting.
 */
#include "slot_games/huga/group_show.h"

#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/big_win_banner.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"
#include "slot_games/huga/side_characters.h"
#include "slot_games/huga/wild_change.h"

void HUGA_GroupShow::describe(ClassTable<HUGA_GroupShow>& table) {
  table.field("bigWin", &HUGA_GroupShow::bigWin_)
      .field("wildAniController", &HUGA_GroupShow::wildAniController_)
      .field("ShowLRController", &HUGA_GroupShow::ShowLRController_);
}

void HUGA_GroupShow::Install(SlotScene& scene) {
  GameEffects::Install(scene);
  bigWin_->Install(scene);
  wildAniController_->Install(scene);
  const auto hasPrizes = [this] { return !result().prize_list.empty(); };
  scene.show().addStep("groups", {hasPrizes, [this] { return WinLinePerform(); }});
  scene.show().closes.add(*this, [this] { close(); });
}

void HUGA_GroupShow::reset() {
  scene().bar().game.OnStopAfterRoll = [this] { OnNewBottomBtnClickStop(); };
}

const SlotData& HUGA_GroupShow::result() const { return scene().spin().slotdata; }

// Used both when the show closes and before all lines are lit, since either may cut off groups
// whose wilds still wear another face.
void HUGA_GroupShow::close() {
  stopRoutines();
  pass_ = Pass::None;
  wildAniController_->CloseChange();
  ShowLRController_->StopAni();
}

// The groups are a routine of their own, so that a stop can end them and leave this one running.
Routine HUGA_GroupShow::WinLinePerform() {
  myList_ = groupPrizes(result(), scene().settings().wild);
  // With either speed the groups are never started, and the wait below falls through.
  pass_ = scene().bar().FastSpeed() || scene().bar().GodSpeed() ? Pass::AllAtOnce : Pass::ByGroups;
  if (pass_ == Pass::ByGroups) run(showGroups());
  while (pass_ == Pass::ByGroups) co_await nextFrame();

  // A stop during the groups leads here as well as fast play. Otherwise the groups ran to their
  // end, and both other branches turn the wilds back.
  if (pass_ == Pass::AllAtOnce) co_await ShowAllLine();
  else if (scene().round().hasWonFeature()) co_await WildShine();
  else co_await wildAniController_->PlayChangeEnd();
  co_await SetShowAllLineState();
}

void HUGA_GroupShow::OnNewBottomBtnClickStop() {
  // Outside the groups a stop changes nothing here, so a second press has no effect.
  if (pass_ != Pass::ByGroups) return;
  stopRoutines();
  scene().clips().stop();
  pass_ = Pass::AllAtOnce;
}

Routine HUGA_GroupShow::showGroups() {
  double newTotalWin = 0;
  for (const Mydict& group : myList_) {
    if (group.haveWild()) co_await wildAniController_->PlayAni(group);
    // The total runs on: groups that win 20 and 30 set it to 20, then 50.
    scene().bar().SetTotalWin(newTotalWin += group.line_win);
    co_await LineAniShow(group);
  }
  // This releases `WinLinePerform`, so it must stay after the last group.
  pass_ = Pass::None;
}

Routine HUGA_GroupShow::LineAniShow(const Mydict& group) {
  Highlights& highlights = scene().highlights();
  const SlotData::Prize whole{.pos = group.prizes, .base_win = group.line_win};
  highlights.close();
  for (const int line : group.line) highlights.showLine({.line = line});
  highlights.showCells(whole);
  highlights.showAmountOf(whole);
  co_await shootAt(group.winItem);
}

// The wilds that have won the bonus.
Routine HUGA_GroupShow::WildShine() {
  const int wild = scene().settings().wild;
  scene().highlights().close();
  // Turns the changed cells back first, so that wilds and not their borrowed faces are lit.
  wildAniController_->CloseChange();
  scene().highlights().showCells({.pos = wildRunsOf(result(), scene().data().line_route, wild)});
  co_await shootAt(wild);
}

Routine HUGA_GroupShow::shootAt(int symbol) {
  ShowLRController_->PlayAni(symbol);
  scene().sounds().playStop("win");
  std::vector<ShowClips::Cue> cues{{"PlayShootSound", [this] { scene().sounds().playEffect("shoot"); }}};
  // The shot is heard when the clip reaches its cue, not when it starts.
  co_await scene().clips().play("group", std::move(cues));
  ShowLRController_->StopAni();
}

Routine HUGA_GroupShow::ShowAllLine() {
  Highlights& highlights = scene().highlights();
  highlights.close();
  close();
  for (const SlotData::Prize& prize : result().prize_list) {
    highlights.showLine(prize);
    highlights.showCells({.pos = prize.pos});
  }
  highlights.showAmount(result().addWin);
  // Sets the full win, whatever sum the groups had reached when they were stopped.
  scene().bar().SetTotalWin(result().addWin);
  co_await scene().clips().play("showAllLine");
}

Routine HUGA_GroupShow::SetShowAllLineState() {
  SlotRound& round = scene().round();
  const bool haveBonus = round.hasWonFeature(), isBig = scene().bar().CheckWinOver30();
  scene().highlights().close();
  // Only a show with neither bonus nor big win may be skipped.
  round.setSkippable(!haveBonus && !isBig);
  round.offerStop(haveBonus);
  co_await nextFrame();  // where fast play has skipped the show, this routine ends here
  // The bonus goes first: a spin with both a bonus and a big win shows no banner here.
  if (haveBonus || !isBig) co_return;
  co_await bigWin_->BigWinShow();
  round.endUnreportedShow();
}
