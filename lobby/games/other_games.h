// The way into games with a server of their own: table games and fishing.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "lobby/games/from.h"

// Checks the game, fetches its content, asks the web API to let the player in, and changes to its scene. It takes one
// game at a time, and after one was granted no further.
class LobbyOtherGameUI : public Component {
public:
  static void describe(ClassTable<LobbyOtherGameUI>& table);

  void clickEnterGame(From from, const std::string& gameID);
  // The same after a question, for the logos of the front page.
  void askToEnter(const std::string& gameID);
  bool isEntering() const { return isEntering_; }

  Hook<void(const std::string& gameID)> enterAsSlotGame;  // some of its catalogue are played so

private:
  void enter(From from, const std::string& gameID);
  void giveUp();

  bool isEntering_ = false;
};

// A button for one such game outside the row of cards. It takes picture and name from the catalogue when it is shown.
class LobbyOtherGameBtnUI : public Component {
public:
  static void describe(ClassTable<LobbyOtherGameBtnUI>& table);

  void clickEnterGame() { manager_->clickEnterGame(From::GameList, gameID_); }
  void shown() override;

private:
  std::string gameID_;
  Ref<LobbyOtherGameUI> manager_;
};

// Writes the name that the catalogue gives such a game.
class OtherGameName : public Component {
public:
  static void describe(ClassTable<OtherGameName>& table);

  void shown() override;

private:
  std::string gameID_;
};
