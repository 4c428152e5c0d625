// The slot games at a login, the machines that the player keeps, and the player's history.
#include "models/slots/slot.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/owned.h"
#include "engine/text/format.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/timers/async.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

namespace {

std::string keepKey(const std::string& gameID, int room) { return formatText("{0}_{1}", gameID, room); }

}  // namespace

Slot& slot() { return dynamic_cast<Slot&>(*global().QOR->slot); }

// ---- login

void Slot::onEveryLogin() {
  constexpr int roomWithoutNews = 3;
  qor.On(*this, Protocol::On::RESERVEDMAC, [this](const JSON& keep) {
    // Erased before the hook runs, so that a screen which asks again there already finds the room
    // without a keep.
    RemoveKeepList(keep["gameID"].str(), keep["roomNO"].i());
    onKeepTaken();
  });
  qor.On(*this, Protocol::On::ROOMMACSTATUS, [this](const JSON& status) {
    if (local_room_no != roomWithoutNews) onRoomMacStatus(status);
  });
  qor.On(*this, Protocol::On::BIGWIN, [this](const JSON& win) {
    if (user().getUserState() == User::USERSTATE::SLOT_LOBBY) onBigWin(win);
  });
}

void Slot::onFirstLogin(Done done) {
  gambleMaxBet = qor.sysConfig_json["slotGame"]["gambleMaxBet"].d();
  InitRoomRule(qor.sysConfig_json);
  // The order matters: `InitServerData` closes a game that has no scene yet, so the client's table
  // has to be taken before the server's data. `self` is tested because the replies may come after
  // this object is gone.
  qor.updateGameIntroduceData([self = Ref(this), done](const JSON& intro) {
    if (!self) return;
    self->InitSceneConfig(self->qor.lobbyConfig_json, intro);
    self->updateServerData([self, done] {
      done();
      // In the next frame: a request that is made within a step of the login is given up when the login ends.
      Async::DelayTime(0, [self] {
        if (self) self->UpdateKeepList(*self, [self] { self->qor.updateGameStateAction(nullptr); });
      });
    });
  });
}

// ---- kept machines

Slot::KeepMacData Slot::checkKeepData(const std::string& gameID, int room) const {
  const auto found = keep_dic.find(keepKey(gameID, room));
  // The last second doesn't count: with `expire` 100 the machine is kept at 99 and no longer at
  // 100. The entry itself stays in the map until something erases or replaces it.
  const bool isLive = found != keep_dic.end() && qor.timestamp() < found->second.expire;
  return isLive ? found->second : KeepMacData{gameID, room};
}

void Slot::AddKeepList(const std::string& gameID, int room, int machine, int expire) {
  // `CheckKeepList` is false for an entry whose time is up, so a stale one is overwritten here
  // while a live one stays.
  if (!CheckKeepList(gameID, room)) keep_dic[keepKey(gameID, room)] = {gameID, room, machine, expire};
}

void Slot::RemoveKeepList(const std::string& gameID, int room) {
  if (keep_dic.erase(keepKey(gameID, room)) == 0) logInfo("no machine is kept in ", keepKey(gameID, room));
}

void Slot::deleteKeepData(const std::string& gameID, int room) {
  if (!CheckKeepList(gameID, room)) keep_dic.erase(keepKey(gameID, room));
}

void Slot::UpdateKeepList(const Tracked& owner, Done next) {
  const auto take = [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Cleared before the error is looked at: after a failed request no keep is known, and `next`
    // runs all the same.
    keep_dic.clear();
    for (const auto& [name, keep] : error == 0 ? reply["reservedList"].json() : JSON()) {
      AddKeepList(keep["gameID"].str(), keep["roomNO"].i(), keep["macNO"].i(), keep["expire"].i());
    }
    next();
  };
  qor.Request(*this, Protocol::Request::getReserved, JSON(), RequestKind::Plain, take);
}

// ---- history

void Slot::initGameHistory(double bet, double win, int time) {
  // The places in the line are a contract: `getGameHistory` sorts by place 5, the time, and
  // `sitDown` reads places 3 to 5 of the server's lines. Game, room and machine are the present
  // position, which must be set before.
  const JSON line = JSON::Parse({local_game_id, formatNumber(local_room_no), formatNumber(local_mac_no),
                                 formatNumber(bet), formatNumber(win), formatNumber(time)});
  inMacGameHistoryCache_list.insert(inMacGameHistoryCache_list.begin(), line);
  User& player = user();
  player.historyIsUpdate.hasChanged();
  // With `minMultiple` 20 and a bet of 50, a win of 1000 is the least that signals here.
  if (!player.egoData.strategy.empty() && win >= bet * player.egoData.minMultiple) player.egoIsUpdate.hasChanged();
}

void Slot::getGameHistory(const Tracked& owner, std::function<void(const std::vector<JSON>&)> next) {
  constexpr std::size_t longest = 100;
  qor.webserver->getSlotHistory(owner, user().gid, [this, next = std::move(next)](int error, const JSON& reply) {
    if (error != 0) return next({});
    // Works on a copy, so the server's lines never get into the cache.
    std::vector<JSON> lines = inMacGameHistoryCache_list;
    for (const auto& [name, line] : reply["list"]) lines.push_back(line.json());
    // Being stable, the sort leaves lines of the same time as they were joined, those of the cache
    // before the server's.
    std::ranges::stable_sort(lines, std::greater(), [](const JSON& line) { return line[5].i(); });
    // Cut only after sorting, so that the oldest lines are the ones dropped.
    if (lines.size() > longest) lines.resize(longest);
    next(lines);
  });
}
