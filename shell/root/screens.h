// Where the player is, and what the root asks of the screens that adapt to it.
//
// The top bar, the lobby background and the start-up scene live in rooms further down. Each derives its component from
// one of these classes; a call does nothing unless it is overridden.
#pragma once

#include <memory>
#include <string>

#include "engine/base/event.h"
#include "engine/nodes/component.h"

struct Picture;

enum class NOWSTATE {
  BOOT,
  GATE,
  AUTH,             // the login scene
  FRONTPAGE,        // of the lobby
  LOBBY,
  H5,               // a web game
  QOMARY_IDLE,      // the Mary bonus
  QOMARY_PLAY,
  PLUGINGAME_IDLE,  // a table game's lobby or table
  PLUGINGAME_PLAY,
  MACLOBBY,         // the machines of a slot game
  MAC_IDLE,         // at a slot machine
  MAC_PLAY,         // while it runs
  WAIT,
};

class TopBar : public Component {
public:
  enum class TYPE { Landscape, Portrait };
  virtual void Install() {}  // with the player's data
  virtual void setType(TYPE /*type*/, bool /*updateNow*/) {}
  virtual TYPE viewType() const { return TYPE::Landscape; }
  virtual void SetTopState(NOWSTATE /*state*/, bool /*commonOpen*/) {}
  // The amounts that it shows.
  virtual void setGold(double /*value*/) {}
  virtual void setChip(double /*value*/) {}
  virtual void setGem(double /*value*/) {}
  virtual void refreshMoney() {}  // all three, as the player model shows them
  virtual std::string goldText() const { return ""; }
  // The player.
  virtual void setNickname(const std::string& /*nickname*/) {}
  virtual void setAvatar(const std::shared_ptr<const Picture>& /*picture*/) {}
  virtual void UpdateVip() {}  // the level may have changed
  // Its buttons are off while a game runs; windows switch their own with them.
  virtual bool topIsEnabled() const { return true; }
  Event<bool> onTopBtnEnable;
  virtual void ClickBuy() {}  // opens the store, unless they are off
};

// That of the present session; null before the login.
TopBar* topBar();

class LobbyBackground : public Component {
public:
  enum class STATE { LOBBY, MACROOM };
  virtual void setLbgType(STATE /*state*/, const std::string& /*gameID*/) {}
  virtual void setViewOpen(bool /*opened*/) {}
  virtual void SetRoom(const std::string& /*gameID*/, int /*room_no*/, bool /*immediately*/, bool /*checkRule*/,
                       bool /*doAction*/) {}
};

// What the scene "Auth" is besides a SceneRoot.
class StartScene {
public:
  virtual ~StartScene() = default;
  // Goes on with the login, as far as the device remembers one.
  virtual void CheckLoginState() = 0;
};
