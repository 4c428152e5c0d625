// Slot games without their screens: the catalogue (slot_catalogue.h), the way from the lobby through a room to a
// machine and back, spins and double-ups.
//
//   slot().GameEntry(*this, "1000", 0, …);   slot().MacEntry(*this, "1000", 7, 0, 1, "", …);
//
// Replies move the player's position, wallet and credit, with one exception: after a spin or a double-up the screen
// writes the credit, when it has shown the win. Machines and rooms count from 0. "Ends the session" below means that
// the caller hears nothing of a failure; all other requests hand theirs on.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "models/slots/slot_catalogue.h"
#include "session/socket/request_kind.h"

class Slot : public SlotCatalogue, LoginPart {
public:
  using Done = std::function<void()>;
  using TakeCode = std::function<void(int error)>;
  // Refusals that need no server.
  enum Refusal { otherReels = 201, itemInGoodTime = 207, creditTooLow = 208, noServer = 209, levelTooLow = 210 };

  explicit Slot(QOR& session) : SlotCatalogue(session), LoginPart(session) {}

  // ---- where the player is: `local_game_id` and `local_room_no`, and the machine. It stays set when it is left.
  int local_mac_no = 0;
  std::string reelVersion;  // of the room
  Hook<void(const JSON&)> onRoomMacStatus, onBigWin;  // pushes, for the screen that shows the room's machines
  Hook<void()> onKeepTaken;                           // likewise: the server has ended a keep

  // ---- rooms
  // `macStatus` has a character for each machine, '\0' where no server has told. A server's refusal ends the session.
  using TakeRoom = std::function<void(int error, const JSON& reply, const std::string& macStatus)>;
  void GameEntry(const Tracked& owner, const std::string& gameID, int room, TakeRoom next, bool isAuto);
  void GameExit(const Tracked& owner, const std::string& gameID, int room, TakeCode next) override;
  void getThemePlayer(const Tracked& owner, const std::string& gameID, int room, int page, Completion next);

  // ---- machines
  // 205, 206, 209 and 210 reach the caller; any other refusal ends the session. `lastInfoFlag` 1 asks for the last
  // spin too, and 2 also tells that the player comes back.
  void MacEntry(const Tracked& owner, const std::string& gameID, int machine, int room, int lastInfoFlag,
                const std::string& password, Completion next);
  // A server's refusal of these two ends the session.
  void MacExit(const Tracked& owner, Completion next);
  void MacKeep(const Tracked& owner, const std::string& password, Completion next);
  // Gives {"small", "big": four numbers each; "rePlayID", "rePlayReel": three texts each; "count", "max"}.
  void MacInfo(const Tracked& owner, const std::string& gameID, int room, int machine, Completion next);
  void macReplay(const Tracked& owner, int machine, const std::string& replayID, const std::string& version,
                 Completion next);

  // ---- money into the machine (`io` 1) and out of it (0)
  void MacBuy(const Tracked& owner, const std::string& gameID, int machine, int room, int io, double gold, double chip,
              double gem, Completion next);
  void MacAllBuy(const Tracked& owner, int inout, Completion next);  // decimals stay in the machine
  void MacBuyOut(const Tracked& owner, double gold, double chip, double gem, Completion next);
  void RobotRobbery(const Tracked& owner, int gold, int chip, int gem, Completion next);

  // ---- kept machines: at most one in each room of a game. One whose time is up counts as not kept.
  struct KeepMacData {
    std::string gameID;
    int roomNO = 0, macNO = -1;
    int expire = 0;  // in the server's time
  };
  // Machine -1 and time 0 if none is kept.
  KeepMacData checkKeepData(const std::string& gameID, int room) const;
  KeepMacData checkKeepData() const { return checkKeepData(local_game_id, local_room_no); }
  bool CheckKeepList(const std::string& gameID, int room) const { return getKeepMac(gameID, room) >= 0; }
  int getKeepMac(const std::string& gameID, int room) const { return checkKeepData(gameID, room).macNO; }
  int getKeepMac() const { return checkKeepData().macNO; }
  void AddKeepList(const std::string& gameID, int room, int machine, int expire);  // unless one is kept there
  void RemoveKeepList(const std::string& gameID, int room);
  void deleteKeepData(const std::string& gameID, int room);  // only if its time is up
  void UpdateKeepList(const Tracked& owner, Done next);

  // ---- spins. The bet is set first.
  int target_bet_level = 0, target_line = 0;
  double target_lineBet = 0;  // in the room's money
  bool isExcited = false;     // the player takes part in the timed event
  bool checkCanBet(double totalBet) const;
  // A spin with `modeOpts` is sent whatever the credit. The reply gains "startGold" and "startChip", the credit before
  // the win, and where they apply "levelUp" and "gParty"; its "jpPrize" is in the room's money and in "spinResult" too.
  void MacSpin(const Tracked& owner, const JSON::Value& spinID, const JSON& modeOpts, Completion next);
  // The same for a game whose stakes are in `modeOpts`. They and its wins count in units of that value.
  void MacSpin(const Tracked& owner, bool goodTime, double unitValue, const JSON::Value& spinID, const JSON& modeOpts,
               Completion next);
  void FreeSpin(const Tracked& owner, const JSON& modeOpts, Completion next) { MacSpin(owner, "", modeOpts, next); }
  void secondSpin(const Tracked& owner, const JSON& modeOpts, Completion next) {
    MacSpin(owner, nullptr, modeOpts, next);
  }

  // ---- double-ups. The stake is the last win, in the room's money, and so is "totalWin" of the reply.
  std::int64_t double_bet = 0;
  std::string winType;
  bool IsGold() const { return winType == "gold"; }
  std::int64_t ReturnDoubleBet() const { return double_bet; }
  struct Pick {
    int choose = 0;
    int serverItem = -1;
    bool doubleBet = false;
  };
  void MacDouble(const Tracked& owner, const Pick& pick, Completion next);

  // ---- an item for the next spins
  int InitItem(const std::string& itemID, const std::vector<int>& serials);  // 0, or 1 if it can't be chosen
  void ReleaseItem();
  JSON checkItemUse() const;  // {"itemID", "sidArray"}, or no document

  // ---- reel strips, from the device while the room's version is the stored one. Builds the game's pay tables too.
  // A server's refusal ends the session, and so does a room without a server.
  void GameRibbon(const Tracked& owner, const std::string& gameID, int room, std::function<void(const JSON&)> next);

  // ---- the player's history: lines of [game, room, machine, bet, win, time]
  void initGameHistory(double bet, double win, int time);  // of the present machine
  // The newest hundred, newest first; none when the server fails.
  void getGameHistory(const Tracked& owner, std::function<void(const std::vector<JSON>&)> next);

  // ---- whether the control bar is to call for the marquee
  void setNeedCallMarquee() { needCallMarquee = true; }
  void releaseNeedCallMarquee() { needCallMarquee = false; }
  bool getNeedCallMarquee() const { return needCallMarquee; }

private:
  struct RoomEntry;

  void onEveryLogin() override;
  void onFirstLogin(Done done) override;
  JSON roomBody(const std::string& gameID, int room) const;
  JSON machineBody(const std::string& gameID, int room, int machine) const;
  JSON machineBody() const { return machineBody(local_game_id, local_room_no, local_mac_no); }
  void request(const char* route, const JSON& body, Completion next, RequestKind kind = RequestKind::Important);
  void enterRoom(RoomEntry entry);
  void sitDown(const std::string& gameID, int room, int machine, const JSON& reply);
  void leaveMachine(bool keeps, const std::string& password, Completion next);
  void takeSpin(const JSON& reply, double lineBet, int lines);
  double inRoomMoney(double amount) const;

  std::map<std::string, KeepMacData> keep_dic;
  std::vector<JSON> inMacGameHistoryCache_list;  // newest first
  std::string targetItemID;
  std::vector<int> targetItemSidArray;
  bool needCallMarquee = false;
};

// That of the present session.
Slot& slot();
