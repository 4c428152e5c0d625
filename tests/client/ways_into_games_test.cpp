// Every way into a game, with what may go wrong on it. Each ends in the game or in the lobby, where the player sees all
// that he owns and a server in trouble doesn't hold, and leaves nothing locked: the next try leads into the game.
#include "lobby/games/game_list.h"
#include "lobby/top_bar/top_ui.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/jackpot_viewer.h"
#include "practice/slots/pasts.h"
#include "session/socket/protocol.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/navigation.h"
#include "tests/support/player_test.h"

namespace {

// The last three begin in the game, at a machine or at a table: the session ends, and the login leads back there.
enum class Way { Card, Fishing, Ranking, Replay, Login, LoginAtMachine, LoginAtTable };
// Decides what expectMoneyShown adds up: wallet and credit for Home, the wallet alone for Held.
enum class Money { Home, Held };  // by a machine that nobody can reach

// One row of the tables below. A test gets its row from GetParam(), and the row's name becomes
// part of the test's name.
struct Trip {
  const char* name;
  Way way;
  const char* gameID;
  std::vector<JSON> troubles;  // orders to the practice service
  Money money = Money::Home;
};

// Relies on the order in Way: the login ways have to stay last, with Login as the first of them.
bool isLogin(Way way) { return way >= Way::Login; }

class WaysIntoGames : public PlayerTest, public testing::WithParamInterface<Trip> {
protected:
  const std::string gameID = GetParam().gameID;

  // Waits for the button and then a little longer before it taps, so a window that has only just
  // appeared has time to settle.
  void press(const std::string& name) {
    await([&] { return shown(name); });
    pass(0.6);
    tap(name.c_str());
  }

  // Starts on the way but, LoginAtTable aside, doesn't wait for its end; settle does that. For the
  // login ways it only leads into the game, and travel then starts the login itself.
  void setOut(Way way) {
    // Game numbers that begin with 8 are treated as tables: 8002 is looked for under tab_2, 1001
    // under tab_1.
    const bool isTable = gameID.starts_with('8');
    switch (way) {
      case Way::LoginAtMachine: return global().navigation.EnterSlotGame(gameID, true, nullptr, [](bool) {});
      case Way::LoginAtTable:
        setOut(Way::Card);
        // The table can be chosen only when the game's own scene has come to rest.
        settle();
        if (shown("table_A")) press("table_A");  // else the server has kept his seat
        return;
      case Way::Login:
        // Fishing is entered through two buttons of its own, so this login doesn't take the way by
        // the card as the others do.
        if (gameID == "8004") return setOut(Way::Fishing);
        [[fallthrough]];
      case Way::Card:
        press(isTable ? "tab_2" : "tab_1");
        pass(0.5);
        shown("gameBtnManager")->get<LobbyGameBtnManager>()->setTargetGameView(gameID);
        return press("game_" + gameID);
      case Way::Fishing:
        press("fishGames_btn");
        return press("fishing_btn");
      case Way::Ranking:
        // The viewer is stopped before its data is replaced. The list then holds one entry, for
        // this game, so that "ranked_1001" is there to be pressed. The key is a number, so gameID
        // must consist of digits.
        jackpotViewer().StopJP();
        jackpot().showJp = {{std::stoi(gameID), {500}}};
        press("jackpots_btn");
        press("ranked_" + gameID);
        return press("ok_btn");
      case Way::Replay: {
        JSON past = nullptr;
        // The record is fetched from the practice world inside the callback and kept outside it,
        // since the way into the game starts after with() has returned.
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
    // Agreeing to another download while the files are still missing would bring the same question
    // again and again, and settle would never see a quiet moment.
    const bool isAskedAgain = message() == text("reDownloadAct_msg");
    // A box is answered before the guest button is tried, and one call taps at most one button.
    // What appears after the tap is left to the next call.
    for (const char* button : {isAskedAgain ? "cancel_btn" : "ok_btn", "guest_btn"}) {
      if (shown(button)) return tap(button);
    }
    if (shown("messageWindow")) tap("close_btn");  // fishing has one of its own
  }
  // Plays the obliging player until nothing moves any more. A scene that loads, the login scene or
  // an open window sets the count back to 0; the wait ends when it exceeds 100, so a short pause
  // between two scenes isn't taken for the end.
  void settle() {
    int still = 0;
    const auto isAtRest = [&] {
      const SceneLoader& loader = SceneLoader::now();
      // The login scene is only a stop on the way, so it counts as still arriving even when
      // nothing is loading.
      const bool arrives = loader.loading() || loader.hasMore() || loader.currentScene() == SceneConfig::AUTH;
      if (arrives || WindowManager::count() > 0) still = 0;
      goOn();
      return ++still > 100;
    };
    await(isAtRest, 300);
  }

  // Compares the top bar with the books of the practice service. With 900 in the wallet and 100 as
  // credit in a game, Home expects 1000 and Held expects 900.
  void expectMoneyShown(Money money = Money::Home) {
    const JSON ledger = practice.order(R"({"do": "ledger"})")["data"].json();
    const auto seen = [&](const char* kind) {
      return ledger["wallet"][kind].d() + (money == Money::Home ? ledger["credit"][kind].d() : 0);
    };
    EXPECT_EQ(topUI().gold_value(), seen("gold"));
    EXPECT_EQ(topUI().chip_value(), seen("chip"));
  }
  // Forgetting the orders and opening the game again are two steps: closedSlot and closedTable set
  // a state of 2, which is set back to 0 here.
  void endTrouble() {
    practice.order(R"({"do": "forget"})");
    practice.order({{"do", "state"}, {"gameID", gameID}, {"state", 0}});
    pass(0.5);  // it is told
  }

  // Into the trouble, and to wherever that ends.
  void travel() {
    const Trip& trip = GetParam();
    // A login that leads back needs a game to lead back to, so the player enters it first, before
    // any trouble is ordered. Otherwise the trouble would already strike on this first way.
    if (isLogin(trip.way)) {
      setOut(trip.way);
      settle();
      ASSERT_TRUE(isInGame());
      // The files were loaded on the first way in. Without them the login has to fetch them again,
      // and only then can a missing download make a difference.
      global().ab_manager->deleteBundle(gameID);
    }
    for (const JSON& trouble : trip.troubles) practice.order(trouble);
    if (isLogin(trip.way)) global().uiGoToGate();
    else setOut(trip.way);
    settle();
  }
  bool isInGame() const { return SceneLoader::now().currentScene() == gameID; }
};

// Both ends are allowed. In the game the shown money is all that is left to check; in the lobby
// the trouble is ended and the same way is tried once more, which must succeed.
TEST_P(WaysIntoGames, EndInTheGameOrInTheLobby) {
  const Trip& trip = GetParam();
  travel();
  expectMoneyShown(trip.money);
  if (isInGame()) return;
  EXPECT_EQ(SceneLoader::now().currentScene(), SceneConfig::LOBBY);
  // A game number left behind here would mean that the client still believes it is on its way into
  // a game.
  EXPECT_EQ(global().navigation.nowGameID, "");

  endTrouble();
  // The server may still hold him elsewhere.
  practice.order(R"({"do": "cut"})");
  pass(1);
  // The ranking may still be open from the first try. The button that opens it also closes it, and
  // setOut is about to press it again.
  if (shown("ranked_" + gameID)) press("jackpots_btn");
  setOut(trip.way);
  settle();
  EXPECT_TRUE(isInGame());
  // Asks for wallet and credit together even if the trip had its money held: once the machine can
  // be reached, nothing may be missing.
  expectMoneyShown();
}

const char* const room = Protocol::Request::slotThemeEntry;
const char* const machine = Protocol::Request::slotMacEntry;
const char* const entry = "game/entryGame";
const char* const connector = "game/getGameConnector";
const char* const token = "connector.authHandler.auth";

// An order to the practice service, for one request unless it names others.
JSON trouble(const char* what, const char* route, const JSON& more = {}) {
  // Whatever is in "more" is added beside the two fixed fields: trouble("late", room, late) gives
  // "do", "route" and "seconds": 30.
  const JSON order{{"do", what}, {"route", route}};
  for (const auto& [name, value] : more) order.Add(name, value);
  return order;
}
// These objects are copied into the tables below. Objects of one file are initialised from top to
// bottom, so they must stay above the tables.
const JSON always{{"times", 0}}, late{{"seconds", 30}}, atTable{{"gameID", "8002"}};
const JSON alwaysAtTable{{"gameID", "8002"}, {"times", 0}}, alwaysAtFishing{{"gameID", "8004"}, {"times", 0}};
const JSON givesUp{{"body", JSON{{"code", 500}}}, {"times", 0}};
const JSON givesUpSlowly{{"body", JSON{{"code", 500}}}, {"times", 0}, {"seconds", 5}};
// The "times" in here belongs to the body of the reply, where 3 of 3 tries are used up. It isn't
// the count of the order itself, as it is in the lines above.
const JSON noTriesLeft{{"body", JSON{{"error", 205}, {"data", JSON{{"times", 3}, {"dailyBound", 3}}}}}};
const JSON closedSlot{{"do", "state"}, {"gameID", "1001"}, {"state", 2}};
const JSON closedTable{{"do", "state"}, {"gameID", "8002"}, {"state", 2}};
const JSON noSlot = trouble("missing", "1001/screens", always), noTable = trouble("missing", "8002/screens", always);

// A row without a fourth field and beyond expects all money in the lobby. Held is for logins at a
// machine where the machine stays out of reach, so its credit can't be brought home.
const Trip trips[] = {
    {"slot_closed", Way::Card, "1001", {closedSlot}},
    {"slot_download", Way::Card, "1001", {noSlot}},
    {"slot_refusal", Way::Card, "1001", {trouble("refuse", room)}},
    {"slot_dead", Way::Card, "1001", {trouble("reply", room, givesUp)}},
    {"slot_late", Way::Card, "1001", {trouble("late", room, late)}},
    {"slot_cut", Way::Card, "1001", {trouble("cut", room)}},
    {"table_closed", Way::Card, "8002", {closedTable}},
    {"table_download", Way::Card, "8002", {noTable}},
    {"table_refusal", Way::Card, "8002", {trouble("refuse", entry)}},
    {"table_dead", Way::Card, "8002", {trouble("refuse", "handshake", alwaysAtTable)}},
    {"table_late", Way::Card, "8002", {trouble("late", entry, late)}},
    {"table_cut", Way::Card, "8002", {trouble("cut", token, atTable)}},
    {"table_forgotten", Way::Card, "8000", {trouble("silence", "baccarat.gameHandler.entry", {{"gameID", "8000"}})}},
    {"fishing_download", Way::Fishing, "8004", {trouble("missing", "8004/screens", always)}},
    {"fishing_token", Way::Fishing, "8004", {trouble("refuse", token, alwaysAtFishing)}},
    {"fishing_late", Way::Fishing, "8004", {trouble("silence", entry)}},
    {"ranking_download", Way::Ranking, "1001", {noSlot}},
    {"ranking_cut", Way::Ranking, "1001", {trouble("cut", room)}},
    {"replay_download", Way::Replay, "1001", {noSlot}},
    {"replay_late", Way::Replay, "1001", {trouble("late", room, late)}},
    {"login_slot_download", Way::Login, "1001", {noSlot}},
    {"login_slot_refusal", Way::Login, "1001", {trouble("refuse", room, always)}},
    {"login_machine_state", Way::LoginAtMachine, "1001", {closedSlot}},
    {"login_machine_closed", Way::LoginAtMachine, "1001", {closedSlot, trouble("refuse", room, always)}, Money::Held},
    {"login_machine_dead", Way::LoginAtMachine, "1001", {trouble("reply", room, givesUp)}, Money::Held},
    {"login_machine_slowlyDead", Way::LoginAtMachine, "1001", {trouble("reply", room, givesUpSlowly)}, Money::Held},
    {"login_machine_silent", Way::LoginAtMachine, "1001", {trouble("silence", room, always)}, Money::Held},
    {"login_machine_download", Way::LoginAtMachine, "1001", {noSlot}},
    {"login_machine_refusal", Way::LoginAtMachine, "1001", {trouble("refuse", machine)}},
    {"login_machine_noTries", Way::LoginAtMachine, "1001", {trouble("reply", machine, noTriesLeft)}},
    {"login_machine_late", Way::LoginAtMachine, "1001", {trouble("late", machine, late)}},
    {"login_machine_cut", Way::LoginAtMachine, "1001", {trouble("cut", machine)}},
    {"login_table_closed", Way::Login, "8002", {closedTable, trouble("refuse", connector, always)}},
    {"login_table_download", Way::Login, "8002", {noTable}},
    {"login_table_slowMoney", Way::Login, "8002", {noTable, trouble("late", "game/buyGame", late)}},
    {"login_table_token", Way::Login, "8002", {trouble("refuse", token, alwaysAtTable)}},
    {"login_table_dead", Way::Login, "8002", {trouble("refuse", "handshake", alwaysAtTable)}},
    {"login_table_late", Way::Login, "8002", {trouble("late", connector, late)}},
    {"login_table_cut", Way::Login, "8002", {trouble("cut", token, atTable)}},
    {"login_seat_refusal", Way::LoginAtTable, "8000", {trouble("refuse", "baccarat.tableHandler.entry", always)}},
    {"login_fishing_token", Way::Login, "8004", {trouble("refuse", token, alwaysAtFishing)}},
};

// GoogleTest takes only letters, digits and underscores in these names, and no name twice in one
// table.
const auto nameOf = [](const auto& trip) { return trip.param.name; };
INSTANTIATE_TEST_SUITE_P(Trips, WaysIntoGames, testing::ValuesIn(trips), nameOf);

// A suite of its own, so that its test runs with its own short table and not with all trips.
struct LoginsAfterTrouble : WaysIntoGames {};

// Wherever the trouble has led, a fresh login without trouble must show wallet and credit in full.
// So the place where travel ends isn't checked here.
TEST_P(LoginsAfterTrouble, LeadToAllMoney) {
  travel();
  endTrouble();
  global().uiGoToGate();
  settle();
  expectMoneyShown();
}

const Trip troubledTrips[] = {
    {"table_late", Way::Card, "8002", {trouble("late", entry, late)}},
    {"login_table_download", Way::Login, "8002", {noTable}},
    {"login_fishing_token", Way::Login, "8004", {trouble("refuse", token, alwaysAtFishing)}},
};
INSTANTIATE_TEST_SUITE_P(Trips, LoginsAfterTrouble, testing::ValuesIn(troubledTrips), nameOf);

// Their scene breaks off while it prepares itself.
struct BrokenGames : WaysIntoGames {};

TEST_P(BrokenGames, LeadToTheLobby) {
  // The second preparation is the one that fails. A login trip starts at 0, because its first
  // entry has to succeed; the other trips start at 1, so their only entry fails.
  int preparations = isLogin(GetParam().way) ? 0 : 1;  // he is in the game when that login begins
  // The former function is copied before the new one takes its place, so "usual" doesn't call
  // itself.
  global().setLoadingValue = [&, usual = global().setLoadingValue](float value) {
    const bool isAlmostReady = value > 0.65f && value < 1;
    // Only a count of exactly 2 throws. The next try counts 3 and gets through, which the end of
    // this test needs.
    if (isAlmostReady && ++preparations == 2) throw std::runtime_error("a part is missing");
    usual(value);
  };
  travel();
  // Less than 2 would mean that nothing broke, more that the client tried the game again by
  // itself.
  EXPECT_EQ(preparations, 2);
  ASSERT_EQ(SceneLoader::now().currentScene(), SceneConfig::LOBBY);
  expectMoneyShown();
  practice.order(R"({"do": "cut"})");  // the server may still hold him in the game
  pass(1);
  setOut(GetParam().way);
  settle();
  EXPECT_TRUE(isInGame());
  expectMoneyShown();
}

// No orders to the practice service: here the trouble is the exception thrown in the client.
const Trip brokenTrips[] = {
    {"slot", Way::Card, "1001", {}},
    {"table", Way::Card, "8002", {}},
    {"login_slot", Way::Login, "1001", {}},
    {"login_machine", Way::LoginAtMachine, "1001", {}},
    {"login_table", Way::Login, "8002", {}},
};
INSTANTIATE_TEST_SUITE_P(Trips, BrokenGames, testing::ValuesIn(brokenTrips), nameOf);

}  // namespace
