// One attempt to sit down. A cabinet's window, "play now", the kept machine and the automatic seat all start it.
//
// It checks room rule and level, puts up the loading cover, asks the scene for the machine and ends exactly once: the
// player has been seated or told why not, the cover is gone, and `ended` hears the code. While it runs, another start
// does nothing.
#pragma once

#include "engine/base/event.h"

#include <string>

class MacLobbyUI;
class SlotGameSceneManager;

class EntryAttempt : public Tracked {
public:
  static constexpr int anyMachine = -1;
  static constexpr int roomIsFull = -1;  // as a code; the others are those of the scene's `EnterMac`

  struct Wish {
    int macNO = anyMachine;
    int lastInfoFlag = 0;  // 1: back to the kept machine; 2: back to the one that the player sat at
    std::string password;
    bool isLogin = false;  // whatever the room's rules say
    bool isBackKeep = false;
    bool showLoading = true;
  };

  EntryAttempt(MacLobbyUI& lobby, SlotGameSceneManager& scene) : lobby_(lobby), scene_(scene) {}

  void start(const Wish& wish);
  bool isRunning() const { return isRunning_; }
  Event<int> ended;

private:
  void enter(const Wish& wish);
  void EnterMacCallBack(int error);
  void end(int code);

  MacLobbyUI& lobby_;
  SlotGameSceneManager& scene_;
  bool isRunning_ = false;
};
