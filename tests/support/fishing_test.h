// A player in the fishing game.
//
//   sitDown();   FishingFish& koi = send({{"type", "F03"}, {"ago", 10}});   press(koi.CenterPosition());
#pragma once

#include "fishing/fish/aquarium.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/scene/mac_lobby_ui.h"
#include "fishing/session/fishing_session.h"
#include "tests/support/player_test.h"

class FishingTest : public PlayerTest {
protected:
  static constexpr int bottomSeat = 45, topSeat = 46;  // free ones of the last table
  static constexpr const char* entryRoute = "fishing.tableHandler.entry";
  static constexpr Vec2 openWater{0, 100};

  // The sea is held: nothing happens in it but what is ordered.
  explicit FishingTest(const char* player = R"({"do": "player", "gold": 50000})")
      : PlayerTest({player, R"({"do": "sea", "hold": true})"}) {}

  FishingSceneManager& fsm() const { return *engine.stage().scene().getInDescendants<FishingSceneManager>(); }

  void enterGame() {
    for (const char* button : {"fishGames_btn", "fishing_btn", "ok_btn"}) {  // the last agrees to the download
      pass(1);
      tap(button);
    }
  }
  void enterRoom() {
    enterGame();
    awaitScene("8004");
    fsm().clickRoom(0);
    pass(1);
  }
  void sitDown(int macNO = bottomSeat) {
    enterRoom();
    takeSeat(macNO);
  }
  void takeSeat(int macNO) {
    fsm().macLobbyUI->SetMacInfo(macNO);
    await([this] { return fsm().isAtTable(); });
    pass(0.5);
  }

  void order(const JSON& wish) {
    wish.Set("gameID", "8004");
    EXPECT_EQ(practice.order(wish)["error"].i(), 0) << wish.ToString();
  }
  void push(const char* name, const std::string& body) {
    order({{"do", "push"}, {"route", name}, {"body", JSON::Parse(body)}});
    pass(0.1);
  }
  // Cuts the connection, and waits until the table has been entered anew.
  void reenter(const JSON& cut = {{"do", "cut"}}) {
    const int entries = seen(entryRoute);
    order(cut);
    await([&] { return seen(entryRoute) > entries && fsm().isAtTable(); }, 20);
  }
  void leaveTable() {
    fsm().fishingMgr->ExitTable();
    pass(1);
  }
  // One fish, on the path "L07" unless the wish names another.
  FishingFish& send(const JSON& wish) {
    const JSON whole{{"do", "fish"}, {"path", "L07"}, {"dir", 1}, {"formation", "fn000"}, {"count", 1}};
    for (const auto& [name, value] : wish) whole.Set(name, value);
    const std::string id = practice.order(whole)["data"]["groupID"].str() + "_0";
    pass(0.1);
    FishingFish* fish = fsm().aquarium->find(id);
    if (!fish) throw std::runtime_error("no fish has come for " + whole.ToString());
    return *fish;
  }

  void press(Vec2 at) { engine.touches().press(Touches::mouse, engine.screen().toWindow(finger_ = at)); }
  void release() { engine.touches().release(Touches::mouse, engine.screen().toWindow(finger_)); }
  void fireFor(double seconds, Vec2 at = openWater) {
    press(at);
    pass(seconds);
    release();
    pass(1);
  }

  std::string ownText(const char* key) const { return fsm().texts().message(key); }
  double shownGold() const { return fsm().mySeat().myPlayer.freeGold(); }
  double bookedGold() { return practice.order(R"({"do": "ledger"})")["data"]["credit"]["gold"].d(); }

private:
  Vec2 finger_;
};
