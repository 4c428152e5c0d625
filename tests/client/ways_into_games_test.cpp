// Every way into a game, with what may go wrong on it. Each ends in the game or in the lobby, with the gold that the
// ledger has, and leaves nothing locked: the next try leads into the game.
#include "lobby/games/game_list.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/jackpot_viewer.h"
#include "practice/slots/pasts.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/navigation.h"
#include "tests/support/player_test.h"

namespace {

enum class Way { Card, Fishing, Ranking, Replay, Login };

struct Trip {
  const char* name;
  Way way;
  const char* gameID;
  const char* trouble;  // an order to the practice service
};

class WaysIntoGames : public PlayerTest, public testing::WithParamInterface<Trip> {
protected:
  const std::string gameID = GetParam().gameID;

  void press(const std::string& name) {
    await([&] { return shown(name); });
    pass(0.6);
    tap(name.c_str());
  }

  void setOut(Way way) {
    const bool isTable = gameID.starts_with('8');
    switch (way) {
      case Way::Login:
      case Way::Card:
        press(isTable ? "tab_2" : "tab_1");
        pass(0.5);
        shown("gameBtnManager")->get<LobbyGameBtnManager>()->setTargetGameView(gameID);
        return press("game_" + gameID);
      case Way::Fishing:
        press("fishGames_btn");
        return press("fishing_btn");
      case Way::Ranking:
        jackpotViewer().StopJP();
        jackpot().showJp = {{std::stoi(gameID), {500}}};
        press("jackpots_btn");
        press("ranked_" + gameID);
        return press("ok_btn");
      case Way::Replay: {
        JSON past = nullptr;
        practice.with([&](practice::World& world) {
          const practice::MachineSeat seat({{"gameID", gameID}, {"roomNO", 0}, {"macNO", 1}});
          past = world.domain<practice::Pasts>().replay(seat, "past-1");
        });
        return common().GoTargetGame(owner, gameID, 0, past, [](int) {});
      }
    }
  }

  // A player who agrees to everything, but doesn't try a failed download again.
  void goOn() {
    const bool isAskedAgain = message() == text("reDownloadAct_msg");
    for (const char* button : {isAskedAgain ? "cancel_btn" : "ok_btn", "guest_btn"}) {
      if (shown(button)) return tap(button);
    }
  }
  void settle() {
    int still = 0;
    const auto isAtRest = [&] {
      const SceneLoader& loader = SceneLoader::now();
      const bool arrives = loader.loading() || loader.hasMore() || loader.currentScene() == SceneConfig::AUTH;
      if (arrives || WindowManager::count() > 0) still = 0;
      goOn();
      return ++still > 100;
    };
    await(isAtRest, 600);
  }

  void expectLedgerShown() {
    using enum UserService::USERSTATE;
    const auto state = user().getUserState();
    const char* purse = state == LOBBY || state == SLOT_LOBBY ? "wallet" : "credit";
    EXPECT_EQ(topUI().gold_value(), practice.order(R"({"do": "ledger"})")["data"][purse]["gold"].d()) << purse;
  }
  bool isInGame() const { return SceneLoader::now().currentScene() == gameID; }
};

TEST_P(WaysIntoGames, EndInTheGameOrInTheLobby) {
  const Trip& trip = GetParam();
  if (trip.way == Way::Login) {
    setOut(trip.way);
    settle();
    ASSERT_TRUE(isInGame());
    global().ab_manager->deleteBundle(gameID);
  }
  practice.order(trip.trouble);
  if (trip.way == Way::Login) global().uiGoToGate();
  else setOut(trip.way);
  settle();
  expectLedgerShown();
  if (isInGame()) return;

  EXPECT_EQ(SceneLoader::now().currentScene(), SceneConfig::LOBBY);
  EXPECT_EQ(global().navigation.nowGameID, "");
  practice.order(R"({"do": "forget"})");
  // The server may still hold him elsewhere.
  practice.order(R"({"do": "cut"})");
  pass(1);
  if (shown("ranked_" + gameID)) press("jackpots_btn");
  setOut(trip.way);
  settle();
  EXPECT_TRUE(isInGame());
  expectLedgerShown();
}

#define ENTRY "slotGame.gameHandler.entryTheme"
const Trip trips[] = {
    {"slot_download", Way::Card, "1001", R"({"do": "missing", "route": "1001/screens", "times": 0})"},
    {"slot_refusal", Way::Card, "1001", R"({"do": "refuse", "route": ")" ENTRY R"(", "code": 5})"},
    {"slot_late", Way::Card, "1001", R"({"do": "late", "route": ")" ENTRY R"(", "seconds": 30})"},
    {"slot_cut", Way::Card, "1001", R"({"do": "cut", "route": ")" ENTRY R"("})"},
    {"table_download", Way::Card, "8002", R"({"do": "missing", "route": "8002/screens", "times": 0})"},
    {"table_refusal", Way::Card, "8002", R"({"do": "refuse", "route": "game/entryGame", "code": 5})"},
    {"table_late", Way::Card, "8002", R"({"do": "late", "route": "game/entryGame", "seconds": 30})"},
    {"table_cut", Way::Card, "8002", R"({"do": "cut", "route": "connector.authHandler.auth", "gameID": "8002"})"},
    {"fishing_download", Way::Fishing, "8004", R"({"do": "missing", "route": "8004/screens", "times": 0})"},
    {"fishing_late", Way::Fishing, "8004", R"({"do": "silence", "route": "game/entryGame"})"},
    {"ranking_download", Way::Ranking, "1001", R"({"do": "missing", "route": "1001/screens", "times": 0})"},
    {"ranking_cut", Way::Ranking, "1001", R"({"do": "cut", "route": ")" ENTRY R"("})"},
    {"replay_download", Way::Replay, "1001", R"({"do": "missing", "route": "1001/screens", "times": 0})"},
    {"replay_late", Way::Replay, "1001", R"({"do": "late", "route": ")" ENTRY R"(", "seconds": 30})"},
    {"login_slot_download", Way::Login, "1001", R"({"do": "missing", "route": "1001/screens", "times": 0})"},
    {"login_table_download", Way::Login, "8002", R"({"do": "missing", "route": "8002/screens", "times": 0})"},
    {"login_table_refusal", Way::Login, "8002", R"({"do": "refuse", "route": "game/getGameConnector", "code": 5})"},
    {"login_table_late", Way::Login, "8002", R"({"do": "late", "route": "game/getGameConnector", "seconds": 30})"},
    {"login_table_cut", Way::Login, "8002",
     R"({"do": "cut", "route": "connector.authHandler.auth", "gameID": "8002"})"},
};
#undef ENTRY

INSTANTIATE_TEST_SUITE_P(Trips, WaysIntoGames, testing::ValuesIn(trips),
                         [](const auto& trip) { return trip.param.name; });

}  // namespace
