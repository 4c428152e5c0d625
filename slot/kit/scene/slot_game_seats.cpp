// The part of a slot game's scene that enters and leaves rooms and machines.
#include "engine/base/owned.h"
#include "lobby/lobby_background.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/way_back.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/bar/slot_button_keep_ui.h"
#include "slot/bar/slot_button_reconnect_ui.h"
#include "slot/kit/scene/slot_game_scene_manager.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"

namespace {

// 201 is given out by `passesRoomRule`; 205 and 206 are recognised in the reply to a machine
// entry.
constexpr int ruleNotMet = 201, keptTooOften = 205, keepsAnother = 206;

bool isInListlessRoom() { return user().room == MacLobby::listlessRoom; }

void tellKeepLimit(const TextTable& texts, const JSON& reply) {
  const int times = reply["times"].i(), dailyBound = reply["dailyBound"].i();
  // With a daily bound of 3 and 1 time used, the message names 2 left and the tip 3. Once both are
  // equal nothing is left, and the alert's button leads to the gate.
  if (times != dailyBound) {
    WindowManager::Alert(texts.format("keep_err_msg_01", std::int64_t{dailyBound} - times),
                         texts.format("keep_err_tip_01", dailyBound));
  } else {
    WindowManager::Alert(global(), texts.message("keep_err_msg_03"), "", texts.button("keep_err_btn_03"), Window::Usual,
                         [] { global().uiGoToGate(); });
  }
}

}  // namespace

// ---- rooms

void SlotGameSceneManager::EnterGame(int room, TakeMacStatus next, bool isAuto) {
  const auto entered = [next = std::move(next)](int error, const JSON&, const std::string& macStatus) {
    // After an error `next` is never called, so whoever waits for the status stays waiting.
    if (error != 0) return global().QOR->error_callback();
    // Set before `next`, because the steps after it may already format amounts, as `takeSeat` does
    // for the reconnect window.
    common().setTargetSlotGameForValueFormat();
    next(macStatus);
  };
  slot().GameEntry(*this, game_id, room, entered, isAuto);
}

void SlotGameSceneManager::ExitGame(int room, Next next) {
  slot().GameExit(*this, game_id, room, [this, next = std::move(next)](int error) {
    if (error != 0) return global().QOR->error_callback();
    slotbtns->closeLoading();
    // `next` may be empty, for a caller that needs no answer.
    if (next) next();
  });
}

void SlotGameSceneManager::GetThemePlayer(int page, Completion next) {
  slot().getThemePlayer(*this, game_id, user().room, page, std::move(next));
}

// ---- sitting down

bool SlotGameSceneManager::passesRoomRule(bool isBackKeep, const Completion& refused) {
  const auto check = global().QOR->rooms.CheckRoomRule(user().room, !isBackKeep);
  if (check.pass) return true;
  // `refused` goes along with the message instead of being called here, so the caller may get its
  // answer after this method has returned.
  const auto told = [refused](bool) { refused(ruleNotMet, nullptr); };
  lobbyBackground().ineligibleMsg(*this, user().room, slot().local_room_no, check.rule, told, false);
  return false;
}

bool SlotGameSceneManager::passesLevel(const Completion& refused) {
  const int needed = slot().getGameData(game_id)->unlockLevel;
  if (user().level() >= needed) return true;
  // If `WayBack::fail` answers true, neither the alert nor `refused` follows.
  if (WayBack::fail()) return false;
  WindowManager::Alert(macLobby_->macInfoUI().texts().format("lockLV_msg", needed));
  // Unlike the room's refusal, this one is answered at once, while the alert may still be open.
  refused(Slot::levelTooLow, nullptr);
  return false;
}

void SlotGameSceneManager::EnterMac(int mac_no, int lastInfoFlag, const std::string& pw, Completion next,
                                    bool fromLogin, bool isBackKeep) {
  // The level is checked only once the room's rule is passed, so the player gets one refusal at
  // most. A login skips the room's rule but never the level.
  if ((!fromLogin && !passesRoomRule(isBackKeep, next)) || !passesLevel(next)) return;
  slot().MacEntry(*this, game_id, mac_no, user().room, lastInfoFlag, pw, [=, this](int error, const JSON& reply) {
    if (error == 0) takeSeat(mac_no, lastInfoFlag, reply, next);
    else if (!WayBack::fail()) tellRefusal(error, lastInfoFlag, reply, next);
  });
}

// The number is stored first, since the keep question and the way back read it from the bar. The
// reconnect window needs a flag of at least 2 and a `totalBet` in the reply: flag 1, used for a
// kept machine, never opens it.
void SlotGameSceneManager::takeSeat(int mac_no, int lastInfoFlag, const JSON& reply, const Completion& next) {
  slotbtns->mac_no = mac_no;
  if (const JSON::Value& last = reply["lastInfo"]; lastInfoFlag >= 2 && last.has("totalBet")) {
    slotbtns->reconnectUI->OpenReconnect(last["totalBet"].d(), last["totalWin"].d(), common().getSlotGameValueFormat());
  }
  if (reply.has("randStateInfo")) slotbtns->game.randStateInfo(reply);
  EnterMacEvent(0, reply, next);
  // Stands while the player has the seat; `afterLeaving` takes it away.
  setting().logoutKeepEvent = [this](int openType, auto answer) { CheckKeepState(openType, std::move(answer)); };
}

// The order is the game's choice: `next` is called where `Answer` stands, so steps listed after it
// run once the caller already has its answer. A list without it would never answer.
void SlotGameSceneManager::EnterMacEvent(int err, const JSON& data, Completion next) {
  for (const EntryStep step : setup.entry) {
    switch (step) {
      case EntryStep::PaintLastPlate: paintLastPlate(data); break;
      case EntryStep::StartRound: startRound(data); break;
      case EntryStep::Answer: next(err, data); break;
    }
  }
}

void SlotGameSceneManager::tellRefusal(int error, int lastInfoFlag, const JSON& reply, const Completion& next) {
  const TextTable words = macLobby_->macInfoUI().texts();
  if (error == keptTooOften) {
    tellKeepLimit(words, reply);
    // Answers without waiting for the alert to close, whereas the two branches below answer from
    // their windows.
    next(error, reply);
  } else if (error == keepsAnother) {
    // The kept machine is looked up when the player chooses, not when the window opens. Going back
    // hands `next` on to the new entry, so it isn't answered here as well.
    const auto chosen = [=, this](bool goesBack) {
      const int kept = slot().getKeepMac(game_id, user().room);
      if (goesBack && kept >= 0) EnterMac(kept, lastInfoFlag, "", next, false, true);
      else next(error, reply);
    };
    WindowManager::Confirm(*this, words.message("keepOther_err_msg"), words.button("keepOther_left_btn"), Window::Usual,
                           words.button("keepOther_right_btn"), Window::Main, chosen);
  } else {
    WindowManager::Alert(*this, words.message("enterErr_msg"), [=] { next(error, reply); });
  }
}

// ---- getting up

Completion SlotGameSceneManager::afterLeaving(Completion next) {
  // Shared by leaving and keeping. After an error the logout question stays in place, because the
  // player still has the seat.
  return [next = std::move(next)](int error, const JSON& reply) {
    if (error != 0) return global().QOR->error_callback();
    setting().logoutKeepEvent = nullptr;
    next(error, reply);
  };
}

void SlotGameSceneManager::ExitMac(Completion next) {
  // The hook runs before the request is sent, hence also when the server then refuses.
  OnExitMacDo();
  slot().MacExit(*this, afterLeaving(std::move(next)));
}

void SlotGameSceneManager::KeepMac(const std::string& pw, Completion next) {
  slot().MacKeep(*this, pw, afterLeaving(std::move(next)));
}

// Doesn't pass through `afterLeaving`, so the logout question stays set.
void SlotGameSceneManager::BuyMac(Completion next) { slot().MacAllBuy(*this, 1, std::move(next)); }

void SlotGameSceneManager::CheckKeepState(int openType, std::function<void(bool)> next) {
  // In this room there is no question: the machine is left first, then the room, and only then
  // comes the answer true.
  if (isInListlessRoom()) {
    slotbtns->openLoading(0);  // no spin may begin meanwhile
    return ExitMac([=, this](int, const JSON&) { ExitGame(user().room, [next] { next(true); }); });
  }
  // Runs after keeping as well as after leaving. The reply's `macStatus` renews the machine lobby
  // before anything moves there.
  const Completion left = [=, this](int, const JSON& reply) {
    macLobby_->InitLobby(user().room, reply["macStatus"].str(), false, true);
    // Reading the flag also clears it, so one wish to link a phone is followed only once.
    if (!std::exchange(slotbtns->keepUI->openBindPhone, false)) return next(true);
    // A phone is linked in the machine lobby, wherever the player was going.
    MR2ML();
    macLobby_->TargetToMac(slotbtns->mac_no, true);
    global().navigation.SetNowPosition(NOWSTATE::MACLOBBY);
    common().Open("bindPhone");
    // False although the seat is given up: it stops the caller from going on, as the lobby is
    // already on view.
    next(false);
  };
  using Result = SlotButtonKeepUI::Result;
  const auto chosen = [=, this](Result result, const std::string& password) {
    if (result == Result::Keep) return KeepMac(password, left);
    if (result == Result::Exit) return ExitMac(left);
    // Opening the store doesn't leave the machine, so this falls through to false like a cancelled
    // window.
    if (result == Result::Pay) common().OpenStore();
    next(false);
  };
  slotbtns->keepUI->OpenKeepWindow(openType, true, user().keepTime(), slotbtns->mac_no, owned(*this, chosen));
}

// ---- back and home

void SlotGameSceneManager::setPosition(NOWSTATE position) {
  const auto back = owned(*this, [this](const Navigation::Leave& next) { OnBackEvent(next); });
  const auto home = owned(*this, [this](const Navigation::Leave& next) { OnHomeEvent(next); });
  global().navigation.SetNowPosition(position, back, home, false);
}

// Any state not listed refuses both ways out. At a machine it has to be idle, with no window open
// and no replay running.
bool SlotGameSceneManager::mayLeave() const {
  switch (global().navigation.state) {
    case NOWSTATE::MAC_IDLE: return !slotbtns->hasOpenWindow() && !slotbtns->isReplay;
    case NOWSTATE::MACLOBBY: return !macLobby_->isBusy();
    default: return false;
  }
}

void SlotGameSceneManager::OnBackEvent(Navigation::Leave next) {
  if (!mayLeave()) return next(nullptr, false);
  // From the machine lobby, back means the same as home.
  if (global().navigation.state == NOWSTATE::MACLOBBY) return OnHomeEvent(next);
  CheckKeepState(1, [=, this](bool hasLeft) {
    if (!hasLeft) return next(nullptr, false);
    MR2ML();
    // A room without a list has no machine to point at, so the player returns to the room before;
    // elsewhere the lobby goes to the machine just left.
    if (isInListlessRoom()) macLobby_->returnToLastRoom();
    else macLobby_->TargetToMac(slotbtns->mac_no, true);
    next(nullptr, true);
  });
}

void SlotGameSceneManager::OnHomeEvent(Navigation::Leave next) {
  if (!mayLeave()) return next(nullptr, false);
  const auto leave = [=, this](bool hasLeft) {
    if (!hasLeft) return next(nullptr, false);
    slotbtns->openLoading(0);  // nothing else may begin meanwhile
    // `ExitGame` closes the loading cover again on success, before the answer is given.
    ExitGame(user().room, [next] { next(nullptr, true); });
  };
  // In the lobby no seat is held, so there is nothing to ask and the room is left directly.
  if (global().navigation.state == NOWSTATE::MACLOBBY) leave(true);
  else CheckKeepState(1, leave);
}
