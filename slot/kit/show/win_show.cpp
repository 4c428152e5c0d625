/*
 * Runs the steps of a win's presentation as one routine: a step's condition is asked when its turn
 * comes, its routine is awaited and the highlights are closed, and after the last the round is
 * told. The steps share the current plate and flags for what has been shown, which later
 * conditions read. A stopped routine still runs on to its next wait, so a counter of stops lets a
 * step notice that a call it made has stopped it.
 */
#include "slot/kit/show/win_show.h"

#include "engine/base/log.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/highlights.h"

namespace {

using AllLines = GameSettings::Show::AllLines;
using AllLinesBig = GameSettings::Show::AllLinesBig;

}  // namespace

void WinShow::Install(SlotScene& scene, const std::vector<std::string>& steps) {
  scene_ = &scene;
  const auto rings = [this] { return hasScatterShow() && !scene_->round().inFeature(); };
  const bool together = scene.settings().show.allLines == AllLines::Together;
  // An emplace leaves a name that is known already as it is, so a step that the game has added
  // under one of these names stays in force.
  addStep("ring", {rings, [this] { return ring("ring", {}); }});
  addStep("ringAlways", {[this] { return hasScatterShow(); }, [this] { return ring("ring", {}); }});
  addStep("scatter", {[this] { return hasScatterShow(); }, [this] { return scatter(); }});
  addStep("allPlate", {[this] { return !result().ap_list.empty(); }, [this] { return allPlate(); }});
  const auto showAll = [=, this] { return together ? allTogether() : allLines(); };
  addStep("allLines", {[this] { return showsAllLines(); }, showAll});
  addStep("lines", {[this] { return !result().prize_list.empty(); }, [this] { return lines(); }});

  for (const std::string& name : steps) {
    if (known_.contains(name)) steps_.push_back(known_.at(name));
    else logWarning(scene.game_id, "/game.json: \"show.steps\" has \"", name, "\", which is no step");
  }
}

// ---- starting and stopping

void WinShow::StartCheckWin(const SlotData& plate) {
  // Cleared here but not in showChanged: after a change of plate within a spin, the later steps
  // still count the scatters as shown.
  scattersShown_ = false;
  showChanged(plate);
}

void WinShow::showChanged(const SlotData& plate) {
  result_ = &plate;
  prizeShown_ = freeGameLineAllOnce_ = freeGameLineAllOnceRunOver_ = false;
  run(playSteps());
}

Routine WinShow::playSteps() {
  for (const ShowStep& step : steps_) {
    if (!step.condition()) continue;
    co_await step.routine();
    scene_->highlights().close();
  }
  scene_->round().endShow();
}

void WinShow::stop() {
  ++stops_;
  stopRoutines();
  scene_->clips().stop();
}

void WinShow::CloseAllAni() {
  stop();
  scene_->highlights().close();
  closes();
}

bool WinShow::putsOffEnd() {
  // The flag set here is taken up by the loop in lines, which ends the show once each prize has
  // had its turn.
  freeGameLineAllOnceRunOver_ = scene_->settings().show.scatterCommonGameRunFinal && !freeGameLineAllOnce_;
  return freeGameLineAllOnceRunOver_;
}

void WinShow::showWholeWin() {
  CloseAllAni();
  Highlights& highlights = scene_->highlights();
  showAllPrizes();
  highlights.showAmount(scene_->settings().show.skipShowsTotal ? result().addWin : result().mainWin);
  highlights.showWholeWinMark();
}

void WinShow::GodSpeedAniShow() {
  stop();
  if (ownSkipShow) ownSkipShow();
  else showWholeWin();
  SlotRound& round = scene_->round();
  // This comes last, since stop, which showWholeWin calls once more, would end this routine and
  // drop its cues.
  run(scene_->clips().play("skip", {{"AniEnd", [&] { round.AniEnd(); }}, {"ExitRound", [&] { round.ExitRound(); }}}));
}

void WinShow::showAllPrizes() {
  for (const SlotData::Prize& prize : result().prize_list) {
    scene_->highlights().showLine(prize);
    scene_->highlights().showCells(prize);
  }
}

// ---- the steps

bool WinShow::hasScatterShow() const {
  const GameSettings& game = scene_->settings();
  if (game.moreFree == GameSettings::MoreFree::Collected && scene_->round().inFeature()) return false;
  const bool whenPaid = game.show.scattersWhenPaid || game.scatterRule == GameSettings::ScatterRule::InARow;
  if (whenPaid) return result().scatterWin > 0;
  const bool needsOther = game.freeScattersNeeded > 0 && scene_->round().inFeature();
  // With 3 scatters needed and 2 in free games, a plate with 2 has its show in a feature but not
  // before it. Where the number for free games is not above 0, the usual one holds there too.
  return result().scatter_count >= (needsOther ? game.freeScattersNeeded : game.scattersNeeded);
}

Routine WinShow::ring(std::string clip, std::vector<ShowClips::Cue> cues) {
  // The music stays paused when the clip is over; the scatter step may resume it by its cue.
  scene_->sounds().pauseMusic();
  scene_->sounds().playEffect("scatter_ring");
  scene_->highlights().showScatters(result().scatter_pos, false);
  co_await scene_->clips().play(std::move(clip), std::move(cues));
}

Routine WinShow::scatter() {
  scattersShown_ = true;
  scene_->sounds().playEffect("scatter_show");
  scene_->highlights().showScatters(result().scatter_pos, true);
  // The music stays silent where the way into a feature or the fanfare of a big win follows.
  const auto resumeMusic = [this] {
    const SlotRound& round = scene_->round();
    if (round.inFeature() ? !scene_->bar().CheckWinOver8() : !round.hasWonFeature()) scene_->sounds().resumeMusic();
  };
  std::vector<ShowClips::Cue> cues{{"FreeGameScatterAudio", resumeMusic}};
  co_await scene_->clips().play("scatter", std::move(cues));
}

Routine WinShow::allPlate() {
  Highlights& highlights = scene_->highlights();
  const int symbol = result().ap_list.front().item;
  const bool pausesMusic = scene_->round().inFeature();
  if (pausesMusic) scene_->sounds().pauseMusic();
  scene_->sounds().playEffect("all_plate");
  highlights.showCells(result().ap_list.front());
  // The acts refer to locals of this routine, which live on while it waits. So stop has to drop
  // the cues together with the routine.
  std::vector<ShowClips::Cue> cues{{"APController 0", [&] { highlights.showWholePlate(symbol); }},
                                   {"APController 1", [&] { highlights.fadeWholePlate(); }}};
  co_await scene_->clips().play("allPlate", std::move(cues));
  if (pausesMusic) scene_->sounds().resumeMusic();
}

bool WinShow::leadsIntoFeature() const { return scene_->round().hasWonFeature() && !scene_->round().inFeature(); }

bool WinShow::showsAllLines() const {
  const GameSettings::Show& show = scene_->settings().show;
  const SlotButtonController& bar = scene_->bar();
  const bool inFeature = scene_->round().inFeature();
  if (show.allLinesBig == AllLinesBig::BeforeFeature && leadsIntoFeature()) return !result().prize_list.empty();
  const bool isGodSpeed = bar.isAuto() && bar.GodSpeed() && !inFeature;
  // Asked before the number of prizes, so that in this case a single one is enough.
  if (show.allLinesAtGodSpeed && isGodSpeed && bar.CheckWinOver8()) return true;
  if (result().prize_list.size() < 2) return false;
  if (inFeature || (scattersShown_ && show.allLinesAfterScatters)) return true;
  if (show.allLines == AllLines::Together) return bar.IsNormalAuto();
  return scattersShown_ || bar.IsShowAllLine();
}

bool WinShow::isBigTogether() const {
  const AllLinesBig when = scene_->settings().show.allLinesBig;
  if (when == AllLinesBig::BeforeFeature) return leadsIntoFeature();
  if (when == AllLinesBig::FromFive) return scene_->bar().CheckWinOver5();
  return scene_->round().inFeature() || scene_->bar().CheckWinOver8();
}

Routine WinShow::allTogether() {
  scene_->highlights().showAmount(result().mainWin);
  const std::string clip = isBigTogether() ? "allLinesBig" : "allLines";
  std::vector<ShowClips::Cue> cues{{"GodSpeedAni", [this] { showAllPrizes(); }}};
  co_await scene_->clips().play(clip, std::move(cues));
}

Routine WinShow::allLines() {
  SlotButtonController& bar = scene_->bar();
  const bool showsTotal = scene_->settings().show.skipShowsTotal && !scene_->round().inFeature();
  scene_->highlights().showAmount(showsTotal ? result().addWin : result().mainWin);
  constexpr double longest = 1;  // seconds until all lines are there, however many
  const auto count = static_cast<double>(result().prize_list.size());
  // With a set gap of 0.2, 3 lines keep it, while 10 lines get 0.1 so that they fit into one
  // second. For an empty list the division by zero yields infinity, and the set gap holds.
  const double gap = std::min(scene_->settings().show.lineGap, longest / count);
  int number = 0;
  for (const SlotData::Prize& prize : result().prize_list) {
    // Read anew for each line, so that a change of mode on the bar takes effect in the middle of
    // the row.
    const bool atOnce = bar.isAuto() && !bar.IsNormalAuto() && bar.CheckWinOver8();
    // A prize without a line, such as the scatters, is lit without a wait or a sound, and takes no
    // number.
    if (!atOnce && prize.line >= 0 && gap > 0) {
      co_await seconds(gap);
      bar.LineAudio(number++);
    }
    scene_->highlights().showLine(prize);
  }
  const std::string clip = bar.CheckWinOver5() ? "allLinesBig" : "allLines";
  co_await scene_->clips().play(clip);
}

Routine WinShow::lines() {
  // Noted before anyone is told of the win, since the handlers of prizesBegin and the round may
  // call stop while this routine is still running.
  const int stops = stops_;
  prizesBegin();
  scene_->round().announceWin(scene_->round().hasWonFeature() && (scattersShown_ || scene_->settings().scatter < 0));
  if (stops != stops_) co_await nextFrame();  // a stopped routine ends at its next wait

  const std::vector<SlotData::Prize>& prizes = result().prize_list;
  const bool staysLit = prizes.size() == 1 && scene_->effects().litTime() == 0;
  // The step's condition has made sure of a prize, which the remainder needs. With 3 prizes, turns
  // 0 to 2 give each its clip; turn 3 starts over with the first, and from there on an end that
  // was put off can come, once for each time it was asked for.
  for (std::size_t turn = 0;; ++turn) {
    if (turn == 0 || !staysLit) showPrize(prizes[turn % prizes.size()]);
    if (staysLit) scene_->highlights().playOn();
    freeGameLineAllOnce_ = turn >= prizes.size();
    if (freeGameLineAllOnce_ && std::exchange(freeGameLineAllOnceRunOver_, false)) scene_->round().endShow();
    // The end of the show may have stopped this routine; without this wait it would start another
    // clip first.
    if (stops != stops_) co_await nextFrame();
    co_await scene_->clips().play("line");
  }
}

void WinShow::showPrize(const SlotData::Prize& prize) {
  Highlights& highlights = scene_->highlights();
  highlights.close();
  highlights.showLine(prize);
  highlights.showCells(prize);
  highlights.showAmountOf(prize, result().prize_list.size() == 1);
  scene_->bar().SetEquationLab(textOf(prize));
  prizeShown_ = true;
}

std::string WinShow::textOf(const SlotData::Prize& prize) const {
  if (std::string own = scene_->effects().prizeText(prize); !own.empty()) return own;
  const SpinParser& data = scene_->data();
  const bool fromTable = scene_->settings().show.prizeText == GameSettings::Show::PrizeText::Paytable;
  // For a line, the win listed in the table can replace the prize's own; where the table gives
  // nothing above 0, the prize's own win is used.
  const double listed = fromTable && prize.line >= 0 ? scene_->bar().WinScore(prize.item, prize.count, 100, true) : 0;
  const double amount = listed > 0 ? listed : prize.base_win;
  const std::string win = winText(amount);
  const auto timesOf = [&](double bet) { return formatNumber(bet > 0 ? amount / bet : 0, "N0"); };
  const TextTable& texts = scene_->gameTexts();
  if (prize.type == allPlatePrize) return texts.format("line_msg00", texts.message(std::to_string(prize.item)), win);
  // A prize without a line is set against the whole bet: a win of 50 at 0.5 on 20 lines is 5 times
  // the bet, while for a line it would be 100 times.
  if (prize.line < 0) return texts.format("line_msg02", prize.count, timesOf(data.line_bet * data.line), win);
  return texts.format("line_msg01", prize.line + 1, scene_->bar().lineBet_str(), timesOf(data.line_bet), win);
}
