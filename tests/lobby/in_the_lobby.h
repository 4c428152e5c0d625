// A player in the lobby whose catalogue the test changes, and a game scene that only notes how it was entered.
#pragma once

#include "engine/layouts/files.h"
#include "lobby/games/game_list.h"
#include "lobby/lobby_background.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "shell/root/navigation.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_root.h"
#include "tests/support/player_test.h"

struct EmptyGame : SceneRoot {
  static void describe(ClassTable<EmptyGame>&) {}
  Routine Prepare(std::string, JSON arg) override {
    enteredWith = arg;
    global().navigation.SetNowPosition(NOWSTATE::MACLOBBY, {}, {}, true);
    co_return;
  }
  void OnRelease(const std::string&) override {}

  JSON enteredWith = nullptr;
};

class InTheLobby : public PlayerTest {
protected:
  // A scene's bundles go by its name in small letters, so this one needs nothing that the lobby hasn't fetched.
  static constexpr const char* emptyScene = "LOBBY";

  explicit InTheLobby(std::initializer_list<const char*> orders = {}) : PlayerTest(orders) {
    registerComponent<EmptyGame>("EmptyGame");
    const char* layout = R"(<node name="game" tag="SCENEROOT"><EmptyGame/></node>)";
    const std::map<std::string, std::string> files{{"LOBBY.layout.xml", layout}};
    engine.content().load("empty", std::make_unique<Files>(files), Sharing::Common);
    pass(0.5);
  }

  static Slot::InfoData& openGame(const std::string& id) {
    Slot::InfoData& game = slot().slots_data.at(id);
    game.scene = emptyScene;
    game.state = 0;
    return game;
  }
  static void list(const std::vector<std::string>& ids) {
    auto& games = slot().lobbyFilters.at(0).lobbyPriority_list;
    games.clear();
    for (const std::string& id : ids) games.push_back({id});
  }
  LobbyGameBtnManager& games() const { return *shown("gameBtnManager")->get<LobbyGameBtnManager>(); }
  void rebuild() { games().instanceGameBanners(0, "", true), pass(0.1); }

  JSON awaitGame() {
    awaitScene(emptyScene);
    return shown("game")->get<EmptyGame>()->enteredWith;
  }
  void returnToLobby() {
    SceneLoader::Load(SceneConfig::LOBBY);
    awaitScene(SceneConfig::LOBBY);
    pass(1);
  }

  std::string label(const char* name) const { return shown(name)->getInDescendants<Label>()->text(); }
  // Of the message box that opens now, which is then closed without an answer.
  std::string takeMessage() {
    pass(0.1);
    const std::string said = message();
    WindowManager::Reset();
    pass(0.5);
    return said;
  }
  void press(const char* name) { pass(0.5), tap(name), pass(0.5); }
};
