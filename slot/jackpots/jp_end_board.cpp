/*
 * Shows what a jackpot has paid: `prepare` sets the pictures and a zero, `count` runs the amount
 * up under fireworks, and `finish` jumps to the total. The other calls read the win that `prepare`
 * stored, so it comes first.
 */
#include "slot/jackpots/jp_end_board.h"

#include "engine/drawing/sprite.h"
#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/effects/partical_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "shell/root/global.h"
#include "slot/jackpots/room_picture.h"

void JpEndBoard::describe(ClassTable<JpEndBoard>& table) {
  table.field("runNum", &JpEndBoard::runNum_)
      .field("sp_end", &JpEndBoard::sp_end_)
      .field("sp_result", &JpEndBoard::sp_result_)
      .field("endResultBtn", &JpEndBoard::endResultBtn_)
      .field("end_rooms_sp", &JpEndBoard::end_rooms_sp_)
      .field("show_rooms_sp", &JpEndBoard::show_rooms_sp_)
      .field("end_jp_sp", &JpEndBoard::end_jp_sp_)
      .field("show_jp_sp", &JpEndBoard::show_jp_sp_)
      .field("powerJPSpName", &JpEndBoard::powerJPSpName_)
      .field("jp2SkipWaitTime", &JpEndBoard::jp2SkipWaitTime_);
}

void JpEndBoard::prepare(const JpWin& win, int room) {
  win_ = win;
  const bool isLobbys = win.type == JpWin::Lobby, isPower = win.type == JpWin::Power;
  // The lobby's pot goes by room, the power jackpot has one fixed picture, and the rest share
  // another. For the result below, the power jackpot goes by room too.
  sp_end_->setPicture(isLobbys ? roomPicture(end_rooms_sp_, room) : isPower ? powerJPSpName_ : end_jp_sp_);
  sp_result_->setPicture(isLobbys || isPower ? roomPicture(show_rooms_sp_, room) : show_jp_sp_);
  // A count still running could write over the zero.
  stop();
  runNum_->write("0");
}

void JpEndBoard::offerShare() {
  constexpr int firstJackpotKind = 2;  // after the super and the mega win
  if (win_.isReplay) return;
  sharing_ = global().slotEffect->get<EffectManager>();
  sharing_->OpenShareWindow(firstJackpotKind + std::clamp<int>(win_.type, JpWin::Lobby, JpWin::Power), false,
                            win_.total());
}

void JpEndBoard::count(double seconds, std::function<void()> counted) {
  hasFireworks_ = true;
  ParticalManager::openFireworkSmall(0);
  const char* format = common().checkLobbyIsFloat(0) ? "N2" : "N0";
  runNum_->StartValue(0.0, win_.total(), static_cast<float>(seconds), format, std::move(counted));
  // With picks the button comes at once, even in a replay; without them it comes after the wait,
  // and in a replay not at all.
  if (win_.hasPicks()) endResultBtn_->show();
  else if (!win_.isReplay) buttonComes_ = after(jp2SkipWaitTime_, [this] { endResultBtn_->show(); });
}

void JpEndBoard::finish() {
  // Stopped first, so that neither the count nor the late button comes back over the total.
  stop();
  runNum_->write(formatNumber(win_.total(), common().getValueFormat(0)));
}

void JpEndBoard::stop() {
  buttonComes_.cancel();
  if (runNum_) runNum_->StopValue();
  if (endResultBtn_) endResultBtn_->hide();
}

void JpEndBoard::hidden() {
  stop();
  // Exchanged, so that only what this board opened is closed, and only once.
  if (std::exchange(hasFireworks_, false)) ParticalManager::closeFireworkSmall(true);
  if (const auto effects = std::exchange(sharing_, nullptr)) effects->closeShareWindow();
}
