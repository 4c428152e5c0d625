/*
 * Plays a recorded spin through the same delegates as a live one. `open` keeps the record and
 * shows the panel, and `spin` feeds the record to the game each time it is called. The steps of
 * `spin` are chained by callbacks, because each needs what the one before has set.
 */
#include "slot/bar/bar_replay.h"

#include "engine/base/owned.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/user.h"
#include "models/social/chat.h"
#include "session/facade/qor.h"
#include "shell/media/avatar_manager.h"
#include "shell/media/avatar_view.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/spin_road.h"

void BarReplay::describe(ClassTable<BarReplay>& table) {
  table.field("replay_obj", &BarReplay::replay_obj_)
      .field("replayPlayerObj", &BarReplay::replayPlayerObj_)
      .field("playerName_lab", &BarReplay::playerName_lab_)
      .field("playerAvatar", &BarReplay::playerAvatar_)
      .field("replay_btn", &BarReplay::replay_btn_);
}

void BarReplay::open(const JSON& record) {
  replayInfo_ = record;
  replay_obj_->show();
  replayPlayerObj_->hide();
  // The record is kept and the panel shown even here; the way out is `clickReplayExit`, called
  // when the message is answered.
  if (!record["spinResult"].exist()) {
    const auto leave = [this] { bar().clickReplayExit(); };
    WindowManager::Alert(bar().seat(), bar().msg_json.message("errorReel_msg"), leave);
    return;
  }
  chat().getPlayerData(bar().seat(), record["gid"].str(), "", true, [this](const Chat::Card& card) {
    // Without a card, or without the player's consent to be shown, the name and picture stay
    // hidden.
    if (card && card->canShowReplay) showPlayer(card->gid, card->nickname);
  });
}

void BarReplay::close() {
  replayInfo_ = nullptr;
  replay_obj_->hide();
}

void BarReplay::showPlayer(const std::string& gid, const std::string& nickname) {
  playerName_lab_->setText(nickname);
  playerAvatar_->setPlayer(gid);
  replayPlayerObj_->show();
  // The game hears of the picture only when it has come, not when it is asked for.
  const auto showFrame = [this](const std::string&, const PicturePtr&) { bar().game.CustomWinFrame(true); };
  global().avatarManager->GetAvatar(gid, owned(bar().seat(), showFrame));
}

void BarReplay::setAgainUsable(bool usable) { replay_btn_->setUsable(usable); }

void BarReplay::spin() {
  constexpr double pause = 0.3;  // as if a server had answered
  const JSON result = replayInfo_["spinResult"].json();
  if (!result) return;
  bar().road->read(replayInfo_, [this, result] {
    // The record holds the whole bet: 50 on 25 lines gives 2. The lower limit of 1 keeps an
    // unknown game, which has no lines, from dividing by zero.
    const double lineBet = replayInfo_["bet"].d() / std::max(bar().lines(), 1);
    // Must come before `InitMainData`, which is handed the line bet chosen here.
    bar().bet->chooseRecorded(global().QOR->rooms.returnNowRatio(lineBet, user().room, 3));
    bar().SetMsgLab("");
    if (replayInfo_.has("jpPrize")) result.Set("jpPrize", replayInfo_["jpPrize"]);
    bar().game.game_data->InitMainData(bar().lineBet(), result, [this] {
      bar().later(pause, [this] { bar().game.OnSpin(-1); });
    });
  });
}
