// The way through a room to a machine and back, and the money that moves with the player.
#include <algorithm>
#include <cmath>

#include "engine/base/owned.h"
#include "engine/text/format.h"
#include "models/bank/game_credit.h"
#include "models/player/money.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"

namespace {

using enum UserService::USERSTATE;

// Character i of a server's states belongs to machine "macFrom" + i.
void mergeStates(std::string& states, const JSON& reply) {
  // Bound by the server's range as well as by the room's size; for an empty room it is -1 and
  // nothing is written.
  const std::int64_t last = std::min<std::int64_t>(reply["macTo"].i(), std::ssize(states) - 1);
  std::int64_t machine = reply["macFrom"].i();
  for (const char state : reply["macStatus"].str()) {
    // With "macFrom" 5 and "macTo" 7, the text "abcd" sets machines 5, 6 and 7, and the d is
    // dropped. Characters that fall before machine 0 are passed over but still counted.
    if (machine >= 0 && machine <= last) states[static_cast<std::size_t>(machine)] = state;
    ++machine;
  }
}

// Does nothing without "nowVIP". `leaveMachine` asks for the points only when the machine is kept;
// after a plain exit they stay as they were.
void takeVipLevel(const JSON::Value& player, bool withPoints) {
  if (!player.has("nowVIP")) return;
  USERDATA& profile = user().userdata;
  profile.vip = player["nowVIP"].i();
  profile.betVIP = player["betVIP"].i();
  profile.payVIP = player["payVIP"].i();
  if (player.has("vipExpire")) profile.vipExpire = player["vipExpire"].i();
  if (withPoints && player.has("payVipPoint")) profile.vipPoint = toWhole<std::int64_t>(player["payVipPoint"].d());
  if (withPoints && player.has("betVipPoint")) profile.betPoint = player["betVipPoint"].d();
}

JSON machineInfo(const JSON& reply) {
  const auto spins = [](const JSON::Value& past) {
    // Each group of four is the number of bad spins followed by the three lucky ones. The first
    // history makes "big" and also supplies the replays, the second makes "small".
    const JSON::Value& lucky = past["luckySpin"];
    return JSON::Parse({past["badSpin"].i(), lucky[0].i(), lucky[1].i(), lucky[2].i()});
  };
  const auto texts = [](const JSON::Value& list) { return JSON::Parse({list[0].str(), list[1].str(), list[2].str()}); };
  const JSON::Value& first = reply["firstHistory"];
  return {{"small", spins(reply["secondHistory"])},
          {"big", spins(first)},
          {"rePlayID", texts(first["replayID"])},
          {"rePlayReel", texts(first["version"])},
          {"count", reply["count"].i()},
          {"max", reply.has("countMax") ? reply["countMax"].i() : -1}};
}

}  // namespace

JSON Slot::roomBody(const std::string& gameID, int room) const {
  return {{"serverID", roomServer(gameID, room)}, {"gameID", gameID}, {"roomNO", room}};
}

JSON Slot::machineBody(const std::string& gameID, int room, int machine) const {
  return {{"serverID", machineServer(gameID, room, machine)}, {"gameID", gameID}, {"macNO", machine}, {"roomNO", room}};
}

void Slot::request(const char* route, const JSON& body, Completion next, RequestKind kind) {
  // Here `next` runs before `request` returns, not later as with a real reply, so a caller has to
  // be ready for its answer at once.
  if (body["serverID"].str().empty()) next(noServer, nullptr);
  else qor.Request(*this, route, body, kind, std::move(next));
}

double Slot::inRoomMoney(double amount) const { return qor.rooms.returnNowRatio(amount, local_room_no, 2); }

// ---- rooms

struct Slot::RoomEntry {
  std::string gameID;
  int room;
  bool isAuto;
  TakeRoom next;
  std::vector<std::string> servers;  // that are still to be asked
  std::string macStatus;
};

void Slot::GameEntry(const Tracked& owner, const std::string& gameID, int room, TakeRoom next, bool isAuto) {
  // Also vouches for the lines below: a server is found only if the game is known and the room
  // within its lists, so the pointer and the index hold.
  if (roomServer(gameID, room).empty()) return next(noServer, nullptr, "");
  const InfoData& game = *getGameData(gameID);
  const auto index = static_cast<std::size_t>(room);
  const std::string unknown(game.macServers[index].size(), '\0');
  enterRoom({gameID, room, isAuto, owned(owner, next), game.serverID_ary[index], unknown});
}

// Asks the room's servers one after another, each reply starting the next request. With two
// servers, the first reply fills in its range of machines, the second adds its own, and only then
// does the player's position move. `servers` must not be empty.
void Slot::enterRoom(RoomEntry entry) {
  const JSON body = roomBody(entry.gameID, entry.room);
  // `roomBody` has put in the room's first server, which is right for the first round only.
  body["serverID"] = entry.servers.front();
  entry.servers.erase(entry.servers.begin());
  request(Protocol::Request::slotThemeEntry, body, [this, entry](int error, const JSON& reply) mutable {
    // One refusal gives up the whole entry: the servers left are not asked, and the position stays
    // as it was.
    if (error != 0 || !reply) return qor.error_callback();
    if (reply.has("version")) reelVersion = reply["version"].str();
    mergeStates(entry.macStatus, reply);
    if (!entry.servers.empty()) return enterRoom(std::move(entry));
    if (!entry.isAuto) user().setUserState(SLOT_LOBBY, entry.gameID);
    local_game_id = entry.gameID;
    local_room_no = entry.room;
    // The last server's reply is handed on, but with the states gathered from all of them in place
    // of its own share.
    reply.Set("macStatus", entry.macStatus);
    entry.next(0, reply, entry.macStatus);
  });
}

void Slot::GameExit(const Tracked& owner, const std::string& gameID, int room, TakeCode next) {
  const auto take = [this, next = owned(owner, next)](int error, const JSON&) {
    // After a failure the player still counts as being in the room. The room number is left set in
    // either case.
    if (error == 0) {
      local_game_id.clear();
      user().setUserState(LOBBY, "lobby");
    }
    next(error);
  };
  request(Protocol::Request::slotThemeExit, roomBody(gameID, room), take);
}

void Slot::getThemePlayer(const Tracked& owner, const std::string& gameID, int room, int page, Completion next) {
  const JSON body = roomBody(gameID, room);
  body.Add("page", page);
  request(Protocol::Request::slotGetPlayer, body, owned(owner, next), RequestKind::Side);
}

// ---- machines

void Slot::MacEntry(const Tracked& owner, const std::string& gameID, int machine, int room, int lastInfoFlag,
                    const std::string& password, Completion next) {
  constexpr int keptTooOften = 205, keepsAnother = 206;
  const InfoData* game = getGameData(gameID);
  if (game && user().level() < game->unlockLevel) return next(levelTooLow, nullptr);
  const JSON body = machineBody(gameID, room, machine);
  // The caller's one number becomes two flags: 0 sends 0 and 0, 1 sends 1 and 0, and 2 sends 1 and
  // 1.
  body.Add("lastInfoFlag", lastInfoFlag != 0 ? 1 : 0);
  body.Add("reEntryFlag", lastInfoFlag == 2 ? 1 : 0);
  body.Add("password", password);
  // `asked` is the count of wallet writes when the request is sent. If it differs at the reply,
  // the wallet was written in between and the sums in the reply may be out of date.
  const auto take = [=, this, next = owned(owner, next), asked = user().walletWrites](int error, const JSON& reply) {
    // `noServer` comes from `request` itself, not from a server, but takes the same way back to
    // the caller.
    if (error == keptTooOften || error == keepsAnother || error == noServer) return next(error, reply);
    if (error != 0 || !reply) return qor.error_callback();
    const bool isOld = user().walletWrites != asked;  // gold has arrived that the machine doesn't hold yet
    const auto isSeated = [=] { next(0, reply); };
    // Must follow the comparison above, so that only writes made during the wait count, not those
    // from applying this reply.
    sitDown(gameID, room, machine, reply);
    isOld ? readWallet(*this, [=, this] { GameCredit::moveWalletIn(*this, isSeated); }) : isSeated();
  };
  request(Protocol::Request::slotMacEntry, body, take);
}

void Slot::sitDown(const std::string& gameID, int room, int machine, const JSON& reply) {
  // The position comes first, because `initGameHistory` below writes it into every line.
  local_game_id = gameID;
  local_room_no = room;
  local_mac_no = machine;
  applyMoney(reply, MoneyRule::EntryAndBuy);

  const JSON::Value& player = reply["player"];
  USERDATA& profile = user().userdata;
  // The three are taken together or not at all, so that a level isn't shown with the experience of
  // another.
  if (player.has("levelEXP") && player.has("nextLevelEXP")) {
    profile.exp = player["levelEXP"].d();
    profile.exp_max = player["nextLevelEXP"].d();
    profile.reallv = player["level"].i();
  }
  if (player.has("betVipPoint")) profile.betPoint = player["betVipPoint"].d();
  inMacGameHistoryCache_list.clear();
  // Each line is put in front, so the server's last one ends up first in the cache.
  for (const auto& [name, line] : player["historyList"]) initGameHistory(line[3].d(), line[4].d(), line[5].i());

  user().setUserState(SLOT_MAC, gameID);
  // Sitting down uses up a keep in this room, whichever machine it was for.
  RemoveKeepList(gameID, room);
}

void Slot::MacExit(const Tracked& owner, Completion next) { leaveMachine(false, "", owned(owner, next)); }

void Slot::MacKeep(const Tracked& owner, const std::string& password, Completion next) {
  leaveMachine(true, password, owned(owner, next));
}

void Slot::leaveMachine(bool keeps, const std::string& password, Completion next) {
  const JSON body = machineBody();
  // `request` would test this too, but only after `leaveGame` had begun; here a machine without a
  // server is refused before anything is started.
  if (body["serverID"].str().empty()) return next(noServer, nullptr);
  body.Add("rsvFlag", keeps ? 1 : 0);
  body.Add("password", password);
  GameCredit::leaveGame(*this, [=, this](const GameCredit::Next& over) {
    // The count is taken when `leaveGame` calls back, so whatever was written to the wallet before
    // that doesn't make the reply look old.
    const auto take = [=, this, asked = user().walletWrites](int error, const JSON& reply) {
      if (error != 0 || !reply) return qor.error_callback();
      const bool isOld = user().walletWrites != asked;  // after a cut the server repeats what it has said before
      // Emptied before the signal, so that a listener which reads the history at once doesn't get
      // the cached lines as well.
      inMacGameHistoryCache_list.clear();
      user().historyIsUpdate.hasChanged();
      applyMoney(reply, MoneyRule::ExitAndKeep);
      takeVipLevel(reply["player"], keeps);
      user().setUserState(SLOT_LOBBY, local_game_id);
      // Game, room and machine still name the one just left, since leaving changes only the user's
      // state.
      if (keeps) AddKeepList(local_game_id, local_room_no, local_mac_no, reply["reserveData"]["expire"].i());
      // The caller hears of the exit before `over` tells `leaveGame` that it is finished.
      const auto hasLeft = [=] {
        next(0, reply);
        over();
      };
      isOld ? readWallet(*this, hasLeft) : hasLeft();
    };
    request(Protocol::Request::slotMacExit, body, take);
  });
}

void Slot::MacInfo(const Tracked& owner, const std::string& gameID, int room, int machine, Completion next) {
  const auto convert = [next = owned(owner, next)](int error, const JSON& reply) {
    // Only a good reply is converted; a failure is handed on as it came.
    next(error, error == 0 ? machineInfo(reply) : reply);
  };
  request(Protocol::Request::slotMacInfo, machineBody(gameID, room, machine), convert, RequestKind::Side);
}

void Slot::macReplay(const Tracked& owner, int machine, const std::string& replayID, const std::string& version,
                     Completion next) {
  // A replay recorded with other reels than the room's present ones is refused at once, without a
  // request.
  if (version != reelVersion) return next(otherReels, nullptr);
  const JSON body = machineBody(local_game_id, local_room_no, machine);
  body.Add("replayID", replayID);
  request(Protocol::Request::slotMacReplay, body, [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Changed within the reply, so the caller gets the prize already in the money of the present
    // room.
    if (reply.has("jpPrize")) reply["jpPrize"]["win"] = inRoomMoney(reply["jpPrize"]["win"].d());
    next(error, reply);
  });
}

// ---- money

void Slot::MacBuy(const Tracked& owner, const std::string& gameID, int machine, int room, int io, double gold,
                  double chip, double gem, Completion next) {
  const JSON body = machineBody(gameID, room, machine);
  body.Add("io", io);
  body.Add("gold", gold);
  body.Add("chip", chip);
  // Halves go to the even number: 2.5 gems are sent as 2 and 3.5 as 4. Gold and chips are sent as
  // they are.
  body.Add("gem", toWhole<std::int64_t>(roundHalfToEven(gem)));
  const auto take = [this, asked = user().walletWrites, next = owned(owner, next)](int error, const JSON& reply) {
    // Compared before `applyMoney`, whose own changes must not count as a push.
    const bool isOld = user().walletWrites != asked;  // a push may have overtaken it
    if (error == 0 && reply) applyMoney(reply, MoneyRule::EntryAndBuy);
    // The caller is told only after the wallet has been read again, so it doesn't work with sums
    // that were overtaken.
    if (error == 0 && isOld) readWallet(*this, [next, reply] { next(0, reply); });
    else next(error, reply);
  };
  request(Protocol::Request::slotMacBuy, body, take);
}

void Slot::MacAllBuy(const Tracked& owner, int inout, Completion next) {
  const User& player = user();
  // Capturing by reference holds because `buy` runs before this method returns. It moves `next`
  // away, so it may be called only once.
  const auto buy = [&](double gold, double chip, double gem) {
    MacBuy(owner, local_game_id, local_mac_no, local_room_no, inout, gold, chip, gem, std::move(next));
  };
  // Of 12.75 gold in the machine, 12 are moved out and 0.75 stays. Gems are not cut here, since
  // `MacBuy` rounds them.
  if (inout == 1) buy(player.player_gold, player.player_chip, player.player_gem);
  else buy(std::trunc(player.mac_gold), std::trunc(player.mac_chip), player.mac_gem);
}

void Slot::MacBuyOut(const Tracked& owner, double gold, double chip, double gem, Completion next) {
  MacBuy(owner, local_game_id, local_mac_no, local_room_no, 0, gold, chip, gem, std::move(next));
}

void Slot::RobotRobbery(const Tracked& owner, int gold, int chip, int gem, Completion next) {
  const auto take = [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Whatever the error was, the caller gets -1 and no reply.
    if (error != 0) return next(-1, nullptr);
    // The three sums must be stored before `MacAllBuy`, which reads them from the player at once
    // to decide how much goes into the machine.
    user().player_gold = std::trunc(reply["gold"].d());
    user().player_chip = std::trunc(reply["chip"].d());
    user().player_gem = std::trunc(reply["gem"].d());
    MacAllBuy(*this, 1, next);
  };
  qor.webserver->robotRobbery(*this, gold, chip, gem, take);
}
