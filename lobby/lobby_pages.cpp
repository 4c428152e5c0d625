/*
 * Makes the lobby the player's current place, then starts the page's tween and its logos. Install
 * sets the position first, which also hands the player's room to the background.
 */
#include "lobby/lobby_pages.h"

#include "engine/motion/tween.h"
#include "lobby/lobby_background.h"
#include "models/player/user.h"
#include "shell/animation/ani_controller.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"

void LobbyPageManager::describe(ClassTable<LobbyPageManager>& table) {
  table.field("tween", &LobbyPageManager::tween_).field("logos", &LobbyPageManager::logos_);
}

void LobbyPageManager::Install() {
  doSetNowPosition();
  tween_->restart();
  tween_->play();
  for (const auto& logo : logos_) {
    logo->InitLion();
    logo->Open();
  }
}

void LobbyPageManager::doSetNowPosition() {
  lobbyBackground().SetRoom("0", user().room, true, false, true);
  // One handler serves both ways of leaving; it answers at once with null and false and leads
  // nowhere.
  const auto lobbyBackEvent = [](const Navigation::Leave& answer) { answer(nullptr, false); };
  global().navigation.SetNowPosition(NOWSTATE::LOBBY, lobbyBackEvent, lobbyBackEvent, false);
}
