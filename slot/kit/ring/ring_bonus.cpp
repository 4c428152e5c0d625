/*
 * Plays the ring rounds of a won spin as one coroutine: goOn opens the ring, takes round after
 * round from the parser, and leads back to the plate. In a round the light runs first, because its
 * steps stop the inner reels; then judge picks the show, and a win is counted for as long as
 * showEnd_ holds. Clips set the pace, and their named cues switch the nodes. Install has to run
 * before the rest, since it sets the scene and the cells.
 */
#include "slot/kit/ring/ring_bonus.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/layout.h"
#include "engine/text/label.h"
#include "shell/effects/effect_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "slot/bar/bar_win.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/reply/spin_parser.h"
#include "slot/kit/ring/inner_reels.h"
#include "slot/kit/ring/ring_run.h"
#include "slot/kit/round/slot_round.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot/kit/show/cover.h"
#include "slot/kit/show/highlights.h"
#include "slot/kit/show/win_show.h"

#include <algorithm>

namespace {

constexpr double uncountedSeconds = 1.2;  // for which a win stands that the bar doesn't count

}  // namespace

void RingBonus::describe(ClassTable<RingBonus>& table) {
  table.field("ring_screen", &RingBonus::ring_screen_)
      .field("ring_cover", &RingBonus::ring_cover_)
      .field("tap_area", &RingBonus::tap_area_)
      .field("bonus_board", &RingBonus::bonus_board_)
      .field("youwin_tab", &RingBonus::youwin_tab_)
      .field("top_picture", &RingBonus::top_picture_)
      .field("four_glow", &RingBonus::four_glow_)
      .field("win_lab", &RingBonus::win_lab_)
      .field("bet_lab", &RingBonus::bet_lab_)
      .field("time_lab", &RingBonus::time_lab_)
      .field("youwin_lab", &RingBonus::youwin_lab_)
      .field("totalwin_TRN", &RingBonus::totalwin_TRN_)
      .field("ring_light", &RingBonus::ring_light_)
      .field("fg_rollcontrol", &RingBonus::fg_rollcontrol_)
      .field("mainLook", &RingBonus::mainLook_)
      .operation("ClickStop", &RingBonus::ClickStop);
}

void RingBonus::Install(SlotScene& scene) {
  scene_ = &scene;
  const GameSettings& game = scene.settings();
  cells_ = RingCells(game.ring.cells);
  ring_light_->Install(cells_, game.ring, scene.sounds());
  // The number of the light's step is taken as that of the reel to stop. Steps beyond the fourth
  // reel do nothing there.
  ring_light_->slows = [this](int step) { fg_rollcontrol_->SetStopAni(step); };
  fg_rollcontrol_->Install(game.roll);
  addTopPictures();
  scene.show().addStep("wildRun", {[this] { return isWon(); }, [this] { return wildRun(); }});
  // With the machine idle again, the next won bonus may play; until then played_ keeps goesOn from
  // starting this one twice.
  scene.round().reports.add(*this, [this](const RoundReport& report) {
    if (report.state == BarState::IDLE) played_ = false;
  });
}

// One for each symbol that pays.
void RingBonus::addTopPictures() {
  const std::vector<int>& pays = scene_->settings().ring.pays;
  for (int symbol = 0; symbol < std::ssize(pays); ++symbol) {
    Node& copy = copyOf(*top_picture_);
    // Centres the row: with five symbols the offsets run from -2 to 2 widths.
    copy.setPosition({(symbol - (pays.size() - 1) / 2.0f) * copy.size().x, 0});
    copy.show();
    copy.find("symbol")->get<Sprite>()->setPicture(symbolPicture(symbol));
    topLights_.emplace_back(*copy.find("light"));
  }
}

bool RingBonus::isWon() const { return scene_->data().bonusTime() > 0 && scene_->spin().slotdata.totalWin > 0; }

bool RingBonus::goesOn() const { return isWon() && !played_; }

void RingBonus::reset() {
  // Only a ring that is open is closed, as closing also shows the plate's nodes and the bar's
  // buttons.
  if (ring_screen_->isShown()) setOpen(false);
  for (const auto& part : {ring_cover_, bonus_board_, youwin_tab_}) part->hide();
  totalwin_TRN_->StopValue();
  // Clearing showEnd_ also releases a RunTotalWinValue that still waits for its count.
  played_ = showEnd_ = false;
  closeShow();
  ring_light_->reset();
  fg_rollcontrol_->reset();
}

void RingBonus::ClickStop() { scene_->bar().ClickStop(); }

// ---- its order

Routine RingBonus::wildRun() {
  const auto PlayWildAni = [this] {
    const int wild = scene_->settings().wild;
    scene_->highlights().showCells({.pos = wildRunsOf(scene_->spin().slotdata, scene_->data().line_route, wild)});
    scene_->sounds().playEffect("wild_run");
  };
  scene_->sounds().playEffect("scatter_ring");
  std::vector<ShowClips::Cue> cues{{"PlayWildAni", PlayWildAni}};
  co_await scene_->clips().play("wildRun", std::move(cues));
}

Routine RingBonus::goOn() {
  // Set before the first wait, so that goesOn is already false while the bonus plays.
  played_ = true;
  co_await enter();
  for (int round = 0; round < scene_->data().bonusRounds(); ++round) {
    // Asking for a round also adds it to the win, so each is asked for once, in order, and not
    // before the last has been shown.
    co_await playRound(scene_->data().InitBonusGameData(round));
  }
  co_await leave();
  scene_->round().featureOver();
}

Routine RingBonus::enter() {
  scene_->OnCloseEffect();
  co_await scene_->round().showGoodTimeReward();
  scene_->sounds().playEffect("bonus_start");
  // The ring opens and closes behind the cover: "Black" fades that in and out, and "FG 1" fills
  // the labels and starts the music.
  std::vector<ShowClips::Cue> cues{{"BonusPlane 0", [this] { bonus_board_->show(); }},
                                   {"BonusPlane 1", [this] { bonus_board_->hide(); }},
                                   {"Black 0", [this] { fadeCover(*ring_cover_, true); }},
                                   {"FG 0", [this] { setOpen(true); }},
                                   {"Black 1", [this] { fadeCover(*ring_cover_, false); }},
                                   {"FG 1", [this] { InitFG(); }}};
  co_await scene_->clips().play("bonusIn", std::move(cues));
}

Routine RingBonus::playRound(const MaryData& round) {
  // Despite its name this holds a cell, not an id. The draw needs the last one to avoid resting on
  // the same side again.
  lastTarget_id_ = cells_.drawTarget(round.id, lastTarget_id_, engine().random());
  exitShown_ = false;
  co_await runLight(round, lastTarget_id_);
  // Where the number doesn't count up, the new total stands before the show; otherwise it appears
  // only after the count.
  if (!scene_->settings().ring.countsUp) win_lab_->setText(winText(round.total_win));
  co_await showResult(round);
  win_lab_->setText(winText(round.total_win));
  closeShow();
  // A round with three equal symbols may have shown its exit already in showThree, before its
  // count; exitShown_ keeps it from coming twice.
  if (round.isExit() && !exitShown_) co_await showExit(round);
  closeShow();
  scene_->OnCloseEffect();
}

Routine RingBonus::runLight(const MaryData& round, int target) {
  scene_->round().FreeStartRoll();
  // The reels must roll before the light starts, since the light's steps stop them. They may come
  // to rest later than the light, hence the wait after it.
  fg_rollcontrol_->FG_StartRoll(round.reels);
  co_await ring_light_->play(target);
  while (!fg_rollcontrol_->isAtRest()) co_await nextFrame();
}

Routine RingBonus::showResult(const MaryData& round) {
  ShowClips& clips = scene_->clips();
  // Cases that leave by co_return skip the count below: a miss has none, a three does its own in
  // showThree, and a plain exit is left to playRound.
  switch (judge(round, scene_->settings().ring.threeOfAKind > 0)) {
    case RingResult::All:
      showEqual(0, innerReelCount);
      co_await clips.play("bonusAll");
      // Comes after the clip because it replaces the marks and lights the symbol's top picture as
      // well.
      showMatch(round.id);
      break;
    case RingResult::Some:
      showMatch(round.id);
      scene_->sounds().playEffect("ring_match");
      co_await clips.play("bonusSome");
      break;
    case RingResult::Four:
      showEqual(0, innerReelCount);
      co_await clips.play("bonusFour");
      break;
    case RingResult::LeftThree: co_await showThree(round, 0); co_return;
    case RingResult::RightThree: co_await showThree(round, 1); co_return;
    case RingResult::Miss: co_await clips.play("bonusMiss"); co_return;
    case RingResult::Exit: co_return;
  }
  co_await RunTotalWinValue(round);
}

// Only an exit or a match makes the bar count it.
Routine RingBonus::showThree(const MaryData& round, int first) {
  showEqual(first, 3);
  co_await scene_->clips().play("bonusThree");
  if (round.isExit()) co_await showExit(round);
  else if (std::ranges::count(round.reels, round.id) > 0) showMatch(round.id);
  else co_return;
  co_await RunTotalWinValue(round);
}

Routine RingBonus::showExit(const MaryData& round) {
  const auto FourSameExit = [this, &round] {
    ring_light_->setShining(true);
    // The round's number already leaves out this exit: with 3 left before it, the label turns to
    // 2.
    time_lab_->setText(std::to_string(round.times));
    scene_->sounds().playEffect("ring_exit");
  };
  exitShown_ = true;
  std::vector<ShowClips::Cue> cues{{"FourSameExit", FourSameExit}};
  co_await scene_->clips().play("bonusExit", std::move(cues));
}

// The running number keeps the time, also where it has no way to go.
Routine RingBonus::RunTotalWinValue(const MaryData& round) {
  // Without a win there is nothing to wait for, and the bar isn't told of a count.
  if (round.now_win() <= 0) co_return;
  const GameSettings::Ring& ring = scene_->settings().ring;
  // Further runs share their round's start. If a round begins at 10 and ends at 15, and its
  // further run ends at 20, that run counts 10 again, from 10 to 20.
  const double counted = round.total_win - round.lastTotalWin;
  const double seconds = ring.barCounts ? scene_->bar().win->countTime(counted) : uncountedSeconds;
  // Raised before the number starts: if its end callback came at once, raising it afterwards would
  // leave the loop below waiting.
  showEnd_ = true;
  totalwin_TRN_->StartValue(ring.countsUp ? round.lastTotalWin : round.total_win, round.total_win,
                            static_cast<float>(seconds), SlotGameData::totalwinFormat(),
                            [this] { skipCount(); });
  // Both ways a stop can end the wait through skipCount; only the first makes the bar count along.
  if (ring.barCounts) scene_->round().FreeStartAni(round.lastTotalWin, round.total_win);
  else scene_->round().offerFeatureStop();
  while (showEnd_) co_await nextFrame();
  totalwin_TRN_->StopValue();
  scene_->effect->StopEffect();
}

Routine RingBonus::leave() {
  std::vector<ShowClips::Cue> cues{{"show_youwin", [this] { show_youwin(); }},
                                   {"BlackEnd", [this] { fadeCover(*ring_cover_, true); }}};
  // The clip fades the cover in before the ring is closed behind it; the fade out after that
  // uncovers the plate.
  co_await scene_->clips().play("bonusOut", std::move(cues));
  youwin_tab_->hide();
  setOpen(false);
  fadeCover(*ring_cover_, false);
  scene_->sounds().playBaseMusic();
  scene_->bar().OnReplayExit();  // ends its own count, which stood still while it was hidden
  scene_->bar().SetTotalWin(scene_->spin().slotdata.addWin);
}

// ---- what is seen and heard

void RingBonus::InitFG() {
  const SpinParser& data = scene_->data();
  // No round has been asked for yet, so this is the win before the bonus.
  win_lab_->setText(winText(scene_->spin().slotdata.addWin));
  bet_lab_->setText(winText(data.line_bet * data.line));
  time_lab_->setText(std::to_string(data.bonusTime()));
  // The first draw starts from cell 0, where the light is also put if the game starts over.
  lastTarget_id_ = 0;
  if (scene_->settings().ring.startsOver) ring_light_->putOn(0);
  tap_area_->show();
  scene_->bar().CleanEquationLab();
  scene_->sounds().playMusic("bonus_music");
}

void RingBonus::showMatch(int id) {
  // An id outside the pay list has no picture, so the range is tested before the lookup; the ring
  // still shines and the reels are still marked.
  if (id >= 0 && id < std::ssize(topLights_)) topLights_[id]->show();
  ring_light_->setShining(true);
  fg_rollcontrol_->markSymbol(id);
}

void RingBonus::showEqual(int first, int count) {
  fg_rollcontrol_->markRun(first, count);
  // The glow is centred on the run: 0 for all four reels, half a width left or right for the three
  // on either side.
  four_glow_->setPosition({fg_rollcontrol_->middleOf(first, count), 0});
  four_glow_->show();
  scene_->sounds().playEffect("ring_four");
}

void RingBonus::closeShow() {
  for (const auto& light : topLights_) light->hide();
  four_glow_->hide();
  ring_light_->setShining(false);
  fg_rollcontrol_->clearMarks();
}

// The total is the server's, even where its list of rounds has ended early.
void RingBonus::show_youwin() {
  const SlotData& result = scene_->spin().slotdata;
  tap_area_->hide();
  scene_->sounds().stopMusic();
  scene_->sounds().playEffect("free_end");
  // The jackpot's share is taken out of this amount: a total of 50 with a jackpot of 20 reads 30.
  youwin_lab_->setText(winText(result.totalWin - result.jpWin));
  youwin_tab_->show();
}

void RingBonus::setOpen(bool open) {
  if (open) scene_->bar().closeInfo();
  ring_screen_->setShown(open);
  // Plate and ring are never shown together: these nodes and the bar's buttons take the opposite
  // state.
  for (const auto& part : mainLook_) part->setShown(!open);
  scene_->bar().slotBtnUI_obj->setShown(!open);
}
