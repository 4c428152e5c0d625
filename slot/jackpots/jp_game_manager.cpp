/*
 * Runs a jackpot's pick game as a state machine that is moved on by frame steps, by presses on the
 * cells and by events of the clips. Open sets everything back and starts a clip; once GameStart
 * has let the picks in, they spend the points, and a final one leads to the board and its count.
 * stat_ says who may act, and time_ starts anew with GAMEING, AUTO, END and each automatic pick.
 * Whether the count ends by itself or is cut short, RunEndDo closes the game, and close_bool_ lets
 * it do so once.
 */
#include "slot/jackpots/jp_game_manager.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "shell/common/common_manager.h"
#include "slot/jackpots/jp_end_board.h"
#include "slot/jackpots/jp_game_pick.h"
#include "slot/jackpots/room_picture.h"

#include <cmath>

namespace {

constexpr double lastFrame = 48, nearlyOver = 0.8;  // shares of the clip "end"
constexpr double otherPictureAbove = 0.7;           // of a draw from 0 to 1

void loop(SoundSource& source, const SoundPtr& sound) {
  source.setClip(sound);
  source.setLoops(true);
  source.play();
}

}  // namespace

void JpGameManager::describe(ClassTable<JpGameManager>& table) {
  using Self = JpGameManager;
  table.field("picks", &Self::picks)
      .field("animator", &Self::animator_)
      .field("end_result", &Self::end_result_)
      .field("lb_jp0", &Self::lb_jp0_)
      .field("lb_jp1", &Self::lb_jp1_)
      .field("lb_percent", &Self::lb_percent_)
      .field("lb_timer", &Self::lb_timer_)
      .field("lb_tip", &Self::lb_tip_)
      .field("TimerObj", &Self::TimerObj_)
      .field("pleaseChooseObj", &Self::pleaseChooseObj_)
      .field("sp_room", &Self::sp_room_)
      .field("sp_show_room", &Self::sp_show_room_)
      .field("room_sp_names", &Self::room_sp_names_)
      .field("pick_rooms_sp", &Self::pick_rooms_sp_)
      .field("pick_jp_sp", &Self::pick_jp_sp_);
  table.field("effects", &Self::effects_)
      .field("music", &Self::music_)
      .field("alarms", &Self::alarms_)
      .field("jp_bgm", &Self::jp_bgm_)
      .field("jp_objclick", &Self::jp_objclick_)
      .field("jp_timeout", &Self::jp_timeout_)
      .field("jpWinPrelude", &Self::jpWinPrelude_)
      .field("jpWinShow", &Self::jpWinShow_)
      .field("roomWinShow", &Self::roomWinShow_)
      .field("wildTimeOut", &Self::wildTimeOut_)
      .field("fireWork", &Self::fireWork_);
  table.field("tables", &Self::tables_)
      .field("duration", &Self::duration_)
      .field("timeWildOnTime", &Self::timeWildOnTime_)
      .field("auto_delay", &Self::auto_delay_)
      .field("delayFly", &Self::delayFly_)
      .field("showOther", &Self::showOther_)
      .field("mainShowTime", &Self::mainShowTime_)
      .field("timeOut", &Self::timeOut_)
      .field("percent_speed", &Self::percent_speed_);
  table.operation("GameStart", &Self::GameStart)
      .operation("OpenTimerAndPleaseChoose", &Self::OpenTimerAndPleaseChoose)
      .operation("CloseTimerAndPleaseChoose", &Self::CloseTimerAndPleaseChoose)
      .operation("OnShowBoard", &Self::OnShowBoard)
      .operation("OnShowEnd", &Self::OnShowEnd)
      .operation("Close", &Self::Close);
}

void JpGameManager::created() {
  for (const Ref<JpGamePick>& cell : picks) {
    cell->onClick = [this, cell] {
      // A cell passes on every press, so it is refused here: before GameStart, after the time is
      // up, and on a cell that is already open.
      if (stat_ == STAT::GAMEING && !cell->isPick()) Pick(*cell);
    };
    cell->onFinalShown = [this] { effects_->playOnce(win_.type == JpWin::Lobby ? jpWinShow_ : roomWinShow_); };
    cell->endCallback = [this] { run(leadToBoard()); };
  }
}

// ---- opening

void JpGameManager::Open(int room, const JpWin& win, SoundPtr takeClip, double runTime) {
  // Comes first because ResetJp takes the percentage from win_, and showPots its type and pots.
  win_ = win;
  takeClip_ = std::move(takeClip);
  run_time_ = runTime;
  ResetJp();
  showPots(room);
  end_result_->prepare(win, room);
  // Without picks stat_ stays NONE: step does nothing, so neither the countdown nor the time limit
  // applies, and the game waits for the clip's events.
  if (!win.hasPicks()) return animator_->play("end", win.isReplay ? lastFrame : nearlyOver);
  stat_ = STAT::OPENING;
  animator_->play("opening");
  loop(*music_, jp_bgm_);
}

void JpGameManager::ResetJp() {
  // First, so that a landing left over from the last game can't still add to percent_landed_ or
  // lower flying_.
  stopRoutines();
  stat_ = STAT::NONE;
  close_bool_ = false;
  // No pot, no bonus or one below a hundredth of the pot gives 0 points, and then the very first
  // pick is the final one.
  points_ = JpPoints(tables_, win_.percent());
  percent_cur_ = percent_landed_ = 100;
  lb_percent_->setText("100");
  timer_ = toWhole<int>(std::ceil(duration_));
  lb_timer_->setText(std::to_string(timer_));
  showTimer(false);
  flying_ = 0;
  pleaseChooseObj_->setAlpha(1);
  lb_tip_->hide();
  end_result_->node().hide();
  for (const Ref<JpGamePick>& cell : picks) cell->Init();
}

void JpGameManager::showPots(int room) {
  const std::string format = common().getValueFormat(0);
  lb_jp0_->setText(formatNumber(static_cast<double>(win_.JP0), format));
  lb_jp1_->setText(formatNumber(static_cast<double>(win_.JP1), format));
  sp_room_->setPicture(roomPicture(room_sp_names_, room));
  sp_show_room_->setPicture(roomPicture(pick_rooms_sp_, room));
  pick_end_sp_ = pick_jp_sp_;
  pick_end_sp2_ = roomPicture(pick_rooms_sp_, room);
  if (win_.type == JpWin::Lobby) std::swap(pick_end_sp_, pick_end_sp2_);
}

void JpGameManager::showTimer(bool shown) {
  TimerObj_->setShown(shown);
  pleaseChooseObj_->setShown(shown);
}

void JpGameManager::GameStart() {
  if (stat_ != STAT::OPENING) return;
  stat_ = STAT::GAMEING;
  time_ = 0;
  for (const Ref<JpGamePick>& cell : picks) cell->Ready();
  lb_tip_->show();
}

void JpGameManager::hidden() {
  stopRoutines();
  stat_ = STAT::NONE;
  // Keeps RunEndDo and OnShowEnd from acting afterwards, so a game hidden before its end doesn't
  // call onClose.
  close_bool_ = true;
}

// ---- time

void JpGameManager::step() {
  if (stat_ == STAT::NONE) return;
  const double seconds = engine().clock().frameTime();
  time_ += seconds;
  climb(seconds);
  // The last case is the way out if the clips or the count don't end the game: with timeOut_ 15
  // and a count of 6 seconds it closes 21 seconds after the final pick.
  if (stat_ == STAT::GAMEING) countDown();
  else if (stat_ == STAT::AUTO && time_ >= auto_delay_) pickByItself();
  else if (stat_ == STAT::END && time_ >= timeOut_ + run_time_) Close();
}

void JpGameManager::climb(double seconds) {
  if (percent_cur_ >= percent_landed_) return;
  percent_cur_ = std::min(percent_cur_ + seconds * percent_speed_, percent_landed_);
  lb_percent_->setText(formatNumber(std::floor(percent_cur_), "F0"));
}

void JpGameManager::countDown() {
  const int left = std::max(toWhole<int>(std::ceil(duration_ - time_)), 0);
  // True once for each new number, so with timeWildOnTime_ 6 the alarm sounds at 5, 4, 3, 2, 1 and
  // 0 and not on every frame.
  if (std::exchange(timer_, left) != left) {
    lb_timer_->setText(std::to_string(left));
    if (left < timeWildOnTime_) alarms_->playOnce(wildTimeOut_);
  }
  if (left > 0) return;
  stat_ = STAT::AUTO;
  time_ = 0;
  effects_->playOnce(jp_timeout_);
  for (const Ref<JpGamePick>& cell : picks) cell->DisablePick();
}

void JpGameManager::pickByItself() {
  // Starts the wait for the next pick. Pick itself ends the series, as the final one turns AUTO
  // into END.
  time_ = 0;
  const auto closed = std::ranges::find_if(picks, [](const Ref<JpGamePick>& cell) { return !cell->isPick(); });
  if (closed != picks.end()) Pick(**closed);
}

// ---- picks

void JpGameManager::Pick(JpGamePick& cell) {
  // JpPoints is empty after ten picks at the latest, so the final one is at most the eleventh.
  if (points_.isUsedUp()) return pickFinal(cell);
  const int points = points_.pick(engine().random());
  effects_->playOnce(jp_objclick_);
  cell.OnPick(points);
  run(land(points));
}

// Until they have landed, the call to choose fades: they fly across it.
Routine JpGameManager::land(int points) {
  constexpr float faded = 0.15f;
  constexpr double fadeTime = 0.12;
  ++flying_;
  TweenAlpha::begin(*pleaseChooseObj_, faded, fadeTime);
  co_await seconds(delayFly_);
  percent_landed_ += points;
  // After two quick picks the first landing leaves flying_ at 1, and only the second brings the
  // text back.
  if (--flying_ == 0) TweenAlpha::begin(*pleaseChooseObj_, 1, fadeTime);
}

void JpGameManager::pickFinal(JpGamePick& cell) {
  stat_ = STAT::END;
  time_ = 0;
  CloseTimerAndPleaseChoose();
  effects_->playOnce(jpWinPrelude_);
  // Has to come before DisablePick, which spares open cells: it would put this one back to the
  // clip "closed".
  cell.OnPickImg(pick_end_sp_);
  for (const Ref<JpGamePick>& other : picks) other->DisablePick();
}

Routine JpGameManager::leadToBoard() {
  co_await seconds(mainShowTime_);
  animator_->play("end");
  co_await seconds(showOther_);
  revealTheRest();
}

// One of them has held the other pot.
void JpGameManager::revealTheRest() {
  Random& random = engine().random();
  auto closed = std::ranges::count_if(picks, [](const Ref<JpGamePick>& cell) { return !cell->isPick(); });
  std::string other = pick_end_sp2_;
  for (const Ref<JpGamePick>& cell : picks) {
    if (cell->isPick()) continue;
    // The last closed cell takes the emblem if none did before; of three, the first takes it in
    // about 3 cases of 10. Once given away, `other` is empty, and the remaining cells show points.
    const bool holdsOther = --closed == 0 || random.real() > otherPictureAbove;
    cell->OnEnd(points_.GetRandPercent(random), holdsOther ? std::exchange(other, "") : "");
  }
}

// ---- the board

void JpGameManager::OnShowBoard() { end_result_->offerShare(); }

void JpGameManager::OnShowEnd() {
  if (close_bool_) return;
  end_result_->count(run_time_, [this] { RunEndDo(); });
  effects_->stop();
  music_->stop();
  music_->playOnce(takeClip_);
  loop(*alarms_, fireWork_);
}

void JpGameManager::Close() {
  if (!win_.isReplay) RunEndDo();
}

void JpGameManager::RunEndDo() {
  // The count's end, the time limit and a call from outside can all lead here; the first one wins.
  if (std::exchange(close_bool_, true)) return;
  stat_ = STAT::NONE;
  effects_->stop();
  music_->stop();
  end_result_->finish();
  onClose();
}
