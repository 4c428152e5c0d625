// Where the player is, and the ways from there: back, home, and into a game.
//
//   global().navigation.SetNowPosition(NOWSTATE::LOBBY, leave, leave, true);
//
// Each scene sets its position when it prepares, together with what it has to say before the player leaves. The shared
// screens and the frame rate follow the position. A back or home action goes on once the scene has agreed; until then
// further ones are ignored.
#pragma once

#include <functional>
#include <string>

#include "session/json/json.h"
#include "shell/media/avatar_manager.h"
#include "shell/root/screens.h"

class Navigation {
public:
  // The scene asked whether the player may leave answers once: whether, and with what the lobby is to be told.
  using Leave = std::function<void(const JSON& exitData, bool goBack)>;
  using LeaveHandler = std::function<void(Leave answer)>;
  using Answer = std::function<void(bool)>;

  NOWSTATE state = NOWSTATE::BOOT;
  LeaveHandler OnBackEvent, OnHomeEvent;  // of the present scene; without one the action does nothing
  std::string nowGameID;                  // of the game's scene that is open
  // In the lobby or in that of a slot game: the player sees the wallet, and nothing plays.
  bool isInLobby() const {
    return state == NOWSTATE::FRONTPAGE || state == NOWSTATE::LOBBY || state == NOWSTATE::MACLOBBY;
  }
  bool over300 = false;                   // a large win since then; the lobby is told of it
  // What the player has to do before leaving, while a round waits for it: "Draw first to finish this hand". Each new
  // position clears it.
  std::string unfinished;

  void SetNowPosition(NOWSTATE newstate, LeaveHandler backevent, LeaveHandler homeevent, bool commonOpen, bool topOpen);
  void SetNowPosition(NOWSTATE newstate, LeaveHandler backevent, LeaveHandler homeevent, bool allCommon) {
    SetNowPosition(newstate, std::move(backevent), std::move(homeevent), allCommon, allCommon);
  }
  // Keeps the handlers.
  void SetNowPosition(NOWSTATE newstate) { SetNowPosition(newstate, OnBackEvent, OnHomeEvent, false); }

  void PreviousEvent();
  void HomeEvent();
  // Back, home and a way into another game share one lock, so that only one of them goes on. Gives what frees it again if
  // the player stays; nothing while another has it. A new position frees it too.
  std::function<void()> beginToLeave();
  bool isLeaving() const { return isAsking_; }
  // Without asking the scene.
  void returnToLobby(const JSON& exitData = nullptr);

  // ---- into games. `next` hears whether the game's scene comes; after a failed load the player lands in the lobby.
  // A slot game by its id, or a replay of it. Asks before it downloads anything.
  void EnterSlotGame(const std::string& game_id, bool isAuto, const JSON& replay, Answer next);
  // A game of an outside provider. The client can't show those, and says so.
  void EnterH5Game(int from, const std::string& window, const std::string& code, const std::string& id, int direction);
  void LoadScene(const std::string& sceneName, const JSON& bringData, Answer next = {});
  // Asks whether to download what a game's scene still needs. Once agreed, it is not asked again until the game was
  // entered or the answer is reset.
  void checkSlotGameHaveDownload(const std::string& scene, const std::string& name, Answer next);
  void resetCheckGameHaveDownload() { canGoGame_ = false; }
  // MB to fetch before a scene can open.
  float checkHaveDownloadedBundle(const std::string& scene) const;

  // ---- for games that keep the player's money themselves
  void otherGameUpdateUserInfo(const JSON& newData);
  void otherGameGetUserInfo(std::function<void(int error, const JSON& profile)> next);
  void otherGameGetAvatar(const std::string& gid, AvatarManager::Next next);

private:
  void ask(const LeaveHandler& handler, Leave answer);
  void goBack(const JSON& exitData);
  void enter(const std::string& game_id, const std::string& scene, bool isAuto, const JSON& replay, const Answer& next);

  bool isAsking_ = false;   // a way out of the scene is being handled
  int question_ = 0;        // counts these, so that late answers to earlier ones are known
  bool canGoGame_ = false;  // the player has agreed to the download
};
