/*
 * Shows a win in two stages: a count-up in the win label, then a take that runs it into the
 * credit. Both end through a timer that calls `next`, which is how the caller goes on with the
 * round. `countEnds_` belongs to the count-up and `pending_` to the steps of a take and other
 * waits, so each stage can be cut off by cancelling its timer. Music that was paused or lowered
 * for a count-up is noted in flags, and `endCountUp` restores it however the count ends.
 */
#include "slot/bar/bar_win.h"

#include "engine/text/label.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/effects/gold_flight.h"
#include "shell/media/bgm_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "shell/root/global.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/take_run.h"

namespace {

constexpr double washTime = 0.1;  // in which the rest of a win joins the label before it is taken
constexpr double tweenRunNumGodSpeed_time = 0.01;

BgmManager& audio() { return *global().bgmManager; }

void play(const SoundPtr& sound, bool loops = false) {
  if (sound) audio().playSE(sound, loops);
}

void resetMusicVolume() {
  if (Setting::se()) audio().ResetAudioVolume();
}

}  // namespace

void BarWin::describe(ClassTable<BarWin>& table) {
  table.field("totalwin_tweenrun", &BarWin::totalwin_tweenrun_)
      .field("totalwin_lab", &BarWin::totalwin_lab_)
      .field("takeRun", &BarWin::takeRun_)
      .field("take_bet", &BarWin::take_bet_)
      .field("take_time", &BarWin::take_time_)
      .field("fgUnder8RunTime", &BarWin::fgUnder8RunTime_)
      .field("take_clip", &BarWin::take_clip_)
      .field("fgUnder8_clip", &BarWin::fgUnder8_clip_)
      .field("takeLoop_clip", &BarWin::takeLoop_clip_)
      .field("takeDone_clip", &BarWin::takeDone_clip_);
}

// The game gets copies that it may replace. Later code reads the times and clips from the game's
// record, not from these fields.
void BarWin::lendSounds(BarGame& game) const {
  game.take_time = take_time_;
  game.take_clip = take_clip_;
  game.fgUnder8_clip = fgUnder8_clip_;
  game.takeLoop_clip = takeLoop_clip_;
  game.takeDone_clip = takeDone_clip_;
}

int BarWin::soundLevelOf(double win) const { return soundLevel(win, bar().nowSpinTotalBet(), take_bet_); }

TweenRunNum& BarWin::runningTotal() const { return *totalwin_tweenrun_; }

void BarWin::show(const std::string& text) { totalwin_lab_->setText(text); }

const std::string& BarWin::shownText() const { return totalwin_lab_->text(); }

void BarWin::beginSpin() {
  highest_ = WinLevel::None;
  skipsBigWin_ = false;
}

void BarWin::wait(double seconds, Next next) {
  // There is one timer for all waits, so a new wait drops the one before together with its `next`.
  pending_.cancel();
  pending_ = after(seconds, std::move(next));
}

void BarWin::stop() {
  // Asked before the timers are cancelled, because afterwards nothing would be waiting. Sounds
  // that play while neither timer runs are left alone.
  if (countEnds_.isWaiting() || pending_.isWaiting()) audio().stopSE();
  pending_.cancel();
  endCountUp();
  if (takeRun_) takeRun_->stop();
}

// ---- the count-up

void BarWin::countUp(double base, double final, Next next) {
  const BarGame& game = bar().game;
  const double win = final - base, bet = bar().nowSpinTotalBet();
  // An earlier count-up has to be closed first, so that its music is restored before `startSound`
  // sets the flags anew.
  endCountUp();
  isSkipped_ = false;
  skipsBigWin_ = bar().autoSpin().CheckSkipBigWin(win, bet, game.levels.medi);
  if (win <= 0) {
    // Even with nothing to count, `next` comes through the timer and not from within this call.
    countEnds_ = after(0, std::move(next));
    return;
  }

  const WinLevel level = game.levels.of(win, bet);
  // The same time drives the number, the effect and the timer, so that they end together.
  const double seconds = countTime(win);
  startSound(level, soundLevelOf(win));
  celebrate(level, win, seconds);
  totalwin_tweenrun_->StartValue(base, final, static_cast<float>(seconds), common().getSlotGameValueFormat(), {});
  const auto end = [this, final, next] {
    endCountUp();
    // Writes the final amount itself, whatever the running number showed last.
    show(final);
    audio().stopSE();
    if (next) next();
  };
  countEnds_ = after(seconds, end, Follow::GameTime);
}

void BarWin::celebrate(WinLevel level, double win, double seconds) {
  using Effect = EffectManager;
  constexpr std::array starts{&Effect::StartMediWin, &Effect::StartBigWin, &Effect::StartMegaWin,
                              &Effect::StartSuperWin};
  // Comes before the early return, so the level is noted even if there is no effect to show.
  raise(level);
  Effect* effect = bar().game.effect.get();
  if (!effect || level == WinLevel::None) return;
  (effect->*starts[static_cast<std::size_t>(level) - 1])(win, seconds, bar().isReplay);
}

double BarWin::countTime(double win) const {
  const BarGame& game = bar().game;
  const int sound = soundLevelOf(win);
  const bool isBig = game.levels.of(win, bar().nowSpinTotalBet()) != WinLevel::None;
  // The layout's short times are for wins below the first level inside a feature. Big wins and the
  // base game use the times of the game's record.
  if (isBig || !bar().spin().isFeature() || fgUnder8RunTime_.empty()) return game.takeTime(sound);
  return fgUnder8RunTime_[std::min(static_cast<std::size_t>(sound), fgUnder8RunTime_.size() - 1)];
}

void BarWin::startSound(WinLevel level, int sound) {
  const BarGame& game = bar().game;
  const bool isFeature = bar().spin().isFeature();
  resetMusicVolume();
  if (level != WinLevel::None) {
    // The flag is set only if the music is really paused, so `endCountUp` resumes nothing that it
    // didn't stop.
    musicIsPaused_ = isFeature || game.commonGameHaveBGM;
    if (musicIsPaused_) game.onBgmPause();
  } else if (isFeature && !fgUnder8RunTime_.empty()) {
    // This loop replaces the clip of the sound level, which is why the method ends here.
    return play(game.fgUnder8_clip, true);
  } else if (game.commonGameHaveBGM && Setting::se()) {
    audio().SetAudioVolume(game.winAudioVolume);
    // At a full volume of 1 the game isn't told, and there is nothing to undo later.
    musicIsLowered_ = game.winAudioVolume < 1;
    if (musicIsLowered_) game.onBgmVolume(game.winAudioVolume);
  }
  play(game.takeClip(sound));
}

void BarWin::endCountUp() {
  countEnds_.cancel();
  if (totalwin_tweenrun_) totalwin_tweenrun_->StopValue();
  // Each flag is cleared as it is read, so calling this again, as `countUp` and `stop` may do,
  // doesn't tell the game twice.
  if (std::exchange(musicIsPaused_, false)) bar().game.onBgmResume();
  if (std::exchange(musicIsLowered_, false)) bar().game.onBgmVolume(1);
}

void BarWin::skipCountUp() {
  pending_.cancel();
  // A second skip of the same count-up stops here; `countUp` sets the flag back.
  if (std::exchange(isSkipped_, true)) return;
  const SlotButtonController& controller = bar();
  if (controller.game.effect) controller.game.effect->StopEffect();
  resetMusicVolume();
  // Cancels the timer that would have called `next`, so whoever skips has to carry the round on.
  endCountUp();
  // Takes the text that came with the report, since the cancelled timer no longer writes the final
  // amount.
  show(controller.spin().totalwin_str);
  // In fast play the sound is all that tells of a small win.
  const bool isFast = controller.GodSpeed() || controller.FastSpeed() || controller.game.under8Skip;
  if (controller.spin().isFeature() || !isFast) audio().stopSE();
}

// ---- the take

void BarWin::take(double base, double final, Next next) {
  stop();
  // `stop` is silent about sounds that outlast their timer, such as those left by a skip in fast
  // play.
  audio().stopSE();
  const auto run = [this, final, next] {
    const bool isByHand = bar().getNowPlayType() == PlayType::NORMAL;
    // Only a take that begins by itself waits for `autoWait_time`; by hand the wait is 0.
    wait(isByHand ? 0 : bar().game.autoWait_time, [this, final, next] { runIntoCredit(final, next); });
  };
  // With nothing left to add, the short count to the final amount is left out.
  if (base >= final) return run();

  play(bar().game.takeLoop_clip, true);
  totalwin_tweenrun_->StartValue(base, final, static_cast<float>(washTime), common().getSlotGameValueFormat(), {});
  wait(washTime, [this, run] {
    audio().stopSE();
    // A second wait of the same length leaves the full amount standing, so the take begins 0.2
    // seconds after the count started, plus any automatic wait.
    wait(washTime, run);
  });
}

void BarWin::runIntoCredit(double win, Next next) {
  totalwin_tweenrun_->StopValue();
  takeRun_->seconds = takeTime();
  // The number of coins follows the highest level noted since `beginSpin`, not the amount taken
  // now.
  takeRun_->coins = highest_ >= WinLevel::Big ? GoldFlight::many : GoldFlight::few;
  takeRun_->loop = bar().game.takeLoop_clip;
  takeRun_->end = bar().game.takeDone_clip;
  // Three numbers run at once: gold and chips from what the top bar shows to what the player now
  // has, and the win down to 0.
  takeRun_->start({topUI().gold_value(), topUI().chip_value(), win}, {user().mac_gold, user().mac_chip, 0}, next);
}

double BarWin::takeTime() const {
  const SlotButtonController& controller = bar();
  // A time from the game comes first and holds in fast play too.
  if (controller.game.CustomTakeTime) return controller.game.CustomTakeTime();
  return controller.GodSpeed() || controller.FastSpeed() ? tweenRunNumGodSpeed_time : controller.game.tweenRunNum_time;
}

void BarWin::cutTake() {
  // Has to come before the closing sound, which it might otherwise silence.
  stop();
  play(bar().game.takeDone_clip);
}
