/*
 * Keeps the state of each machine in a room and derives two lists of numbers from it.
 * InitServerState lays out the machines, a status string then goes through apply, which sets the
 * states and rebuilds the free list, and getThemePlayer adds names. What is shown is a list of its
 * own that changes in setMacShow alone, so InitServerState has to run before a status can have an
 * effect.
 */
#include "slot/machine_lobby/mac_lobby.h"

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/time/random.h"
#include "models/slots/slot.h"

#include <numeric>

void MacLobby::InitServerState(Show type, int room, bool resetEmpty) {
  room_ = room;
  macState.clear();
  emptyState.clear();
  const auto* game = slot().getGameData(gameID_);
  if (game && room >= 0 && room < std::ssize(game->macServers)) {
    for (const auto& server : game->macServers[static_cast<std::size_t>(room)]) {
      macState.push_back({.isServed = server.state == SlotCatalogue::MacData::served});
    }
  }
  setMacShow(type, resetEmpty);
}

void MacLobby::InitMacState(int room, const std::string& status) {
  if (room == slot().local_room_no) apply(status, 0, static_cast<int>(status.size()) - 1);
}

void MacLobby::InitMacState(int room, int macFrom, int macTo, const std::string& status, Next next) {
  const int kept = slot().getKeepMac(gameID_, room);
  // No keep, or one outside this part or beyond the string, fails the range test before the string
  // is indexed.
  if (kept >= std::max(macFrom, 0) && kept <= macTo && kept < std::ssize(status)) {
    const int code = status[static_cast<std::size_t>(kept)] - '0';
    if (code == Free || code == Played) slot().RemoveKeepList(gameID_, room);
  }
  getThemePlayer(macFrom, [=, this] {
    // The player may have changed rooms while the names were fetched; this status then belongs to
    // other machines, and `next` isn't called either.
    if (room != room_) return;
    apply(status, macFrom, macTo);
    next();
  });
}

// With status "0129" and machine 2 as the player's keep, the states become Free, Played, MyKeep
// and Unavailable, and the free list holds just 0. That list is rebuilt over the whole room, also
// when only a part has news.
void MacLobby::apply(const std::string& status, int from, int to) {
  const int kept = slot().getKeepMac(gameID_, room_);
  emptyState.clear();
  for (int number = 0; MacData& mac : macState) {
    if (number >= from && number <= to && number < std::ssize(status)) {
      const int code = status[static_cast<std::size_t>(number)] - '0';
      mac.macState = mac.isServed && code >= 0 && code <= 9 ? code : Unavailable;
      if (mac.macState == Kept && number == kept) mac.macState = MyKeep;
    }
    if (mac.macState == Free) emptyState.push_back(number);
    ++number;
  }
}

void MacLobby::getThemePlayer(int firstMac, Next next) {
  if (!onGetThemePlayer) return next();
  const auto take = [this, room = room_, next](int error, const JSON& players) {
    // A failure or a change of room leaves an empty list to walk, so control still gets to `next`.
    for (const auto& [place, player] : error == 0 && room == room_ ? players : JSON()) {
      const int number = player["macNO"].i();
      if (!machine(number) || !machine(number)->isServed) continue;
      MacData& mac = macState[static_cast<std::size_t>(number)];
      mac.gid = player["gid"].str();
      mac.nickname = player["nickname"].text();
      mac.flags = player["flags"].str();
    }
    next();
  };
  onGetThemePlayer(std::max(firstMac, 0) / MacsOnePage, owned(*this, take));
}

void MacLobby::setMacShow(Show type, bool resetEmpty) {
  if (type == Show::All) {
    showMacState.resize(macState.size());
    std::iota(showMacState.begin(), showMacState.end(), 0);
  } else if (resetEmpty) {
    // A copy, so machines don't jump about on the pages when later news changes the free list.
    showMacState = emptyState;
  }
}

int MacLobby::checkInShowState(int macNO) const {
  const auto found = std::ranges::find(showMacState, macNO);
  return found == showMacState.end() ? -1 : static_cast<int>(found - showMacState.begin());
}

const MacLobby::MacData* MacLobby::machine(int macNO) const {
  return macNO >= 0 && macNO < std::ssize(macState) ? &macState[static_cast<std::size_t>(macNO)] : nullptr;
}

int MacLobby::RandomMac() const {
  if (emptyState.empty()) return -1;
  // Relies on `whole` leaving out its upper bound, since the size itself would be one past the
  // last place.
  return emptyState[static_cast<std::size_t>(engine().random().whole(0, static_cast<int>(emptyState.size())))];
}
