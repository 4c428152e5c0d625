/*
 * Keeps two values for each jackpot and room, the one the server told and the one on show, and
 * lets the second climb to the first. Records pass through keep(), which sizes the told, shown and
 * climbing lists of a key together; step() and CheckJpIsUp() then move the shown values. The game
 * IDs have to be set before a record comes, because its values for single games are looked up by
 * them.
 */
#include "models/slots/jackpot.h"

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/root/global.h"

namespace {

constexpr double runTime = 10;
constexpr double firstShare = 0.995;  // of a first value, from which it climbs

}  // namespace

Jackpot& jackpot() { return dynamic_cast<Jackpot&>(*global().QOR->jp); }

std::optional<double> Jackpot::shown(int key, int room) const {
  const auto found = showJp.find(key);
  if (found == showJp.end() || room < 0 || room >= std::ssize(found->second)) return std::nullopt;
  return found->second[static_cast<std::size_t>(room)];
}

bool Jackpot::isRunning(int key, int room) const {
  const auto found = climbs_.find(key);
  return found != climbs_.end() && room >= 0 && room < std::ssize(found->second) && found->second[room].runs;
}

// ---- what the server tells

void Jackpot::onEveryLogin() {
  qor.On(*this, Protocol::On::JP, [this](const JSON& record) { GetJackPotPush(record); });
}

void Jackpot::InitGameIdArray(const JSON& slotGameList) {
  gameID_IntArray.clear();
  for (const auto& [name, game] : slotGameList) gameID_IntArray.push_back(game["gameID"].i());
}

void Jackpot::GetJackPotPush(const JSON& record) {
  firstBye = true;
  const auto take = [this](int key, const JSON::Value& byRoom, bool inRoomMoney) {
    if (!byRoom.isArray()) return;
    std::vector<std::int64_t> values;
    for (int room = 0; room < byRoom.count(); ++room) {
      const double sent = byRoom[room].d();
      // Game values are converted for their room; the lobby's are taken as sent.
      values.push_back(toWhole<std::int64_t>(inRoomMoney ? qor.rooms.returnNowRatio(sent, room, 2) : sent));
    }
    keep(key, values);
  };
  take(lobbyJpKey, record["jp0"], false);
  if (record["jp2"].exist()) keep(powerJpKey, std::vector(roomCount, toWhole<std::int64_t>(record["jp2"].d())));
  for (const int game : gameID_IntArray) take(game, record["jp1"][std::to_string(game)], true);
  jpUpEvent();
}

void Jackpot::firstGetJackPotPush(const JSON& record) {
  // Does nothing once a record has been taken, so it can't write over an earlier push.
  if (!firstBye) GetJackPotPush(record);
}

// Rooms that a push leaves out keep their values.
void Jackpot::keep(int key, const std::vector<std::int64_t>& values) {
  std::vector<std::int64_t>& told = catchGameJp[key];
  if (told.size() < values.size()) told.resize(values.size());
  std::ranges::copy(values, told.begin());
  // A new room starts just below its value: 1000 told is shown as 995 and climbs from there.
  std::vector<double>& visible = showJp[key];
  while (visible.size() < told.size()) visible.push_back(firstShare * static_cast<double>(told[visible.size()]));
  climbs_[key].resize(visible.size());
}

// ---- what is shown

void Jackpot::CheckJpIsUp(int room, double now) {
  for (const auto& [key, told] : catchGameJp) {
    if (room >= 0 && room < std::ssize(told) && !isRunning(key, room)) follow(key, static_cast<std::size_t>(room), now);
  }
}

void Jackpot::follow(int key, std::size_t room, double now) {
  const auto told = static_cast<double>(catchGameJp[key][room]);
  double& visible = showJp[key][room];
  // A climb starts from what is visible; a lowered jackpot is shown at once, without one.
  if (visible < told) climbs_[key][room] = {true, now, visible, told};
  else visible = told;
}

// A climb goes on to its own end, whatever is told meanwhile.
void Jackpot::step(double now) {
  for (auto& [key, visible] : showJp) {
    const std::vector<std::int64_t>& told = catchGameJp[key];
    std::vector<Climb>& climbs = climbs_[key];
    for (std::size_t room = 0; room < climbs.size(); ++room) {
      Climb& climb = climbs[room];
      if (!climb.runs) {
        // Only a rise is followed here; a fall in a room at rest waits for CheckJpIsUp().
        if (visible[room] < static_cast<double>(told[room])) follow(key, room, now);
        continue;
      }
      const double share = (now - climb.inTime) / runTime;
      if (share < 1) {
        // From 995 to 1000, begun 4 units of time ago, the share is 0.4 and 997 is shown.
        visible[room] = climb.lastJP + (climb.targetJP - climb.lastJP) * share;
        continue;
      }
      visible[room] = climb.targetJP;
      climb.runs = false;
      // If the told value has moved on during the climb, the next climb starts right here, or the
      // shown value drops to it.
      follow(key, room, now);
    }
  }
}
