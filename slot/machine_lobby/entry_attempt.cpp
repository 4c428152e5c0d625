/*
 * Takes a wish through the checks, the request to the scene and its answer. start raises
 * isRunning_, enter settles the machine number, EnterMacCallBack sorts the answer, and end lowers
 * the flag and the cover before `ended` fires. start just returns on a refusal, so a check that
 * refuses has to reach end through the completion it is given.
 */
#include "slot/machine_lobby/entry_attempt.h"

#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/windows/window_manager.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_game_scene_manager.h"
#include "slot/machine_lobby/mac_info_ui.h"
#include "slot/machine_lobby/mac_lobby_ui.h"

namespace {

constexpr double coverTime = 0.3;  // the loading cover comes before the request
constexpr int firstSeatStep = 2;   // of a newcomer

}  // namespace

// All that is waited for belongs to the scene, and this attempt lasts as long as that does.
void EntryAttempt::start(const Wish& wish) {
  if (std::exchange(isRunning_, true)) return;
  const Completion refused = [this](int code, const JSON&) { end(code); };
  if (!wish.isLogin && !scene_.passesRoomRule(wish.isBackKeep, refused)) return;
  if (!scene_.passesLevel(refused)) return;
  if (!wish.showLoading) return enter(wish);
  scene_.slotbtns->openLoading(0);
  // The wish is copied, because callers pass a temporary that is gone when the timer fires.
  scene_.after(coverTime, [this, wish] { enter(wish); });
}

void EntryAttempt::enter(const Wish& wish) {
  const int machine = wish.macNO == anyMachine ? lobby_.maclobby().RandomMac() : wish.macNO;
  // RandomMac gives -1 when no machine is free, so a full room is answered without a request.
  if (machine < 0) return EnterMacCallBack(roomIsFull);
  const auto answer = [this](int error, const JSON&) { EnterMacCallBack(error); };
  scene_.EnterMac(machine, wish.lastInfoFlag, wish.password, answer, wish.isLogin, wish.isBackKeep);
}

void EntryAttempt::EnterMacCallBack(int error) {
  if (error == 0) {
    user().setRookie(firstSeatStep);
    lobby_.macInfoUI().Close();
    scene_.ML2MR(slot().local_mac_no, false, nullptr);
    global().navigation.SetNowPosition(NOWSTATE::MAC_IDLE);
    return end(0);
  }
  if (error != roomIsFull && error != Slot::noServer) return end(error);

  lobby_.macInfoUI().Close();
  const auto tell = [this, error] {
    if (error == roomIsFull) WindowManager::Alert(lobby_.macInfoUI().texts().message("fullMac_msg"));
    end(error);
  };
  // That room has no list to fall back on, so the attempt keeps running until the game is left and
  // the last room is set.
  if (user().room != MacLobby::listlessRoom) return tell();
  scene_.ExitGame(user().room, [this, tell] {
    lobby_.returnToLastRoom();
    tell();
  });
}

void EntryAttempt::end(int code) {
  isRunning_ = false;
  scene_.slotbtns->closeLoading();
  ended(code);
}
