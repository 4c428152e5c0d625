/*
 * Keeps one entry for each slot game, filled by the client's table, the server's game list and the
 * pay tables, and finds the server of a room or machine in it. A full update reads the room lists
 * into a spare entry and moves them over only if they are whole. It then hands the games to the
 * jackpots, asks for the lobby's lists, sorts those into tabs and runs the caller's continuation.
 * Whether a game is open is decided while server data is read, from the scene known by then, so
 * the client's table should come first.
 */
#include "models/slots/slot_catalogue.h"

#include <algorithm>

#include "engine/base/log.h"
#include "models/slots/jackpot.h"
#include "session/facade/qor.h"

namespace {

constexpr int closed = 1;
constexpr int mostMachines = 100'000, mostSymbols = 1000;  // beyond them a server's number is taken for a mistake

// Null for an index outside the list, negative ones included. The pointer leads into the list
// itself and holds only until that changes.
template <class T>
const T* element(const std::vector<T>& list, int index) {
  return index >= 0 && index < std::ssize(list) ? &list[static_cast<std::size_t>(index)] : nullptr;
}

std::vector<int> numbers(const JSON::Value& list) {
  std::vector<int> read;
  for (const auto& [name, number] : list) read.push_back(number.i());
  return read;
}

// A line bet keeps as many decimals as it was written with.
int decimalsOf(const std::string& lineBet) {
  const std::size_t point = lineBet.find('.');
  // "0.25" gives 4 - 1 - 1 = 2 decimals, and "5", which has no point, gives 3. More than 15 are
  // counted as 15.
  return point == lineBet.npos ? 3 : static_cast<int>(std::min<std::size_t>(lineBet.size() - point - 1, 15));
}

void serve(std::vector<SlotCatalogue::MacData>& machines, const JSON::Value& server) {
  using MacData = SlotCatalogue::MacData;
  // Both ends are held within the room: of ten machines, a range from 8 to 20 marks 8 and 9. In a
  // room without machines `last` is -1 and nothing is marked.
  const int last = std::min(server["macTo"].i(), static_cast<int>(machines.size()) - 1);
  for (int number = std::max(0, server["macFrom"].i()); number <= last; ++number) {
    MacData& machine = machines[static_cast<std::size_t>(number)];
    // A machine that a second server claims loses its server altogether, so `machineServer` finds
    // none for it. Further claims leave it that way.
    if (machine.state == MacData::unserved) machine = {MacData::served, server["serverID"].str()};
    else machine = {MacData::claimedTwice, ""};
  }
}

// From [[symbol, [pay for each count]], …]; symbols that are left out pay nothing.
SlotCatalogue::PayTable tableOfPairs(const JSON::Value& pairs) {
  // The first pair sets the width of the whole table; it also fills the rows of symbols that are
  // left out.
  const std::vector<int> nothing(static_cast<std::size_t>(pairs[0][1].count()));
  SlotCatalogue::PayTable table;
  for (const auto& [name, pair] : pairs) {
    const auto symbol = static_cast<std::size_t>(pair[0].i());
    // A negative symbol has become a huge unsigned number above, so this one test drops it too.
    if (symbol >= mostSymbols) continue;
    // If the pairs name symbols 0 and 3, the table gets four rows, and rows 1 and 2 hold zeros.
    if (symbol >= table.size()) table.resize(symbol + 1, nothing);
    table[symbol] = numbers(pair[1]);
    // Cuts or pads with zeros, so that every row can be read up to the same count.
    table[symbol].resize(nothing.size());
  }
  return table;
}

SlotCatalogue::PayTable tableOfRows(const JSON::Value& rows) { return SlotCatalogue::ParseRibbonAry(rows.json()); }

void addWhatIsLacking(const JSON& row, const JSON& introductions) {
  const std::string gameID = row["gameID"].str();
  if (!gameID.starts_with('1')) return;
  for (const auto& [name, introduction] : introductions) {
    if (introduction["gameID"].str() != gameID) continue;
    for (const auto& [key, value] : introduction) {
      // Only missing keys are added, so the client's own values win. `InitSceneConfig` reads the
      // row again afterwards and relies on finding them there.
      if (!row.has(key)) row.Add(key, value);
    }
    return;
  }
}

}  // namespace

// ---- looking up

bool SlotCatalogue::InfoData::checkHaveActivity(int room, int id) const {
  // The activities fill this list apart from the four room lists, so it may be shorter than they
  // are; a room beyond its end has no activity.
  const auto* list = element(activityID, room);
  return list && std::ranges::find(*list, id, &ActivityData::activityID) != list->end();
}

const SlotCatalogue::InfoData* SlotCatalogue::getGameData(const std::string& gameID) const {
  const auto found = slots_data.find(gameID);
  return found == slots_data.end() ? nullptr : &found->second;
}

std::string SlotCatalogue::roomServer(const std::string& gameID, int room) const {
  const InfoData* game = getGameData(gameID);
  const auto* servers = game ? element(game->serverID_ary, room) : nullptr;
  return servers && !servers->empty() ? servers->front() : "";
}

std::string SlotCatalogue::machineServer(const std::string& gameID, int room, int machine) const {
  const InfoData* game = getGameData(gameID);
  const auto* machines = game ? element(game->macServers, room) : nullptr;
  // Machines that are unserved or claimed twice hold an empty id, so they give the same answer as
  // a machine that doesn't exist.
  const MacData* found = machines ? element(*machines, machine) : nullptr;
  return found ? found->serverID : "";
}

// ---- from the client's own table

void SlotCatalogue::InitSceneConfig(const JSON& data, const JSON& intro) {
  isUpdateLobbyConfig = true;
  for (const auto& [name, row] : data) {
    addWhatIsLacking(row.json(), intro);
    InitLobbyData(row["gameID"].str(), row.json());
  }
}

void SlotCatalogue::InitLobbyData(const std::string& gameID, const JSON& data) {
  // Tested before the map is touched, since `slots_data[gameID]` would create an entry for the
  // row.
  if (!data.has("name")) return;
  InfoData& game = slots_data[gameID];
  game.gameID = gameID;
  game.name = data["name"].text();
  game.scene = data["scene"].str();
  game.direction = data["direction"].i();
  game.lobbyBannerName = data.has("lobbyBanner") ? data["lobbyBanner"].str() : "lobby_btn_game" + gameID;
  game.lobbyBannerAniAtlasName = data["bannerAniAtlas"].str();
  if (!data.has("line")) return;
  game.lines = data["line"].i();
  // Emptied only when the row brings titles of its own; otherwise a second run would append them
  // to the first ones, or lose those held.
  if (data.has("historyTitle")) game.historyTitle.clear();
  for (const auto& [name, title] : data["historyTitle"]) game.historyTitle.push_back(title.str());
  if (data.has("listCountTitle")) game.listCountTitle = data["listCountTitle"].str();
  if (data.has("listHistoryTitle")) game.listHistoryTitle = data["listHistoryTitle"].str();
}

// ---- from the servers

void SlotCatalogue::InitRoomRule(const JSON& sysConfig) {
  using enum RoomType;
  rooms.clear();
  for (const auto& [name, kinds] : sysConfig["roomInfo"]["betTypes"]) {
    // Anything but "gold" counts as chips: two kinds with "gold" in second place give
    // `ChipsThenGold`.
    const bool isGoldFirst = kinds[0].str() == "gold";
    if (kinds.count() == 0) rooms.push_back(None);
    else if (kinds.count() == 1) rooms.push_back(isGoldFirst ? Gold : Chips);
    else rooms.push_back(isGoldFirst ? GoldThenChips : ChipsThenGold);
  }
}

void SlotCatalogue::updateServerData(std::function<void()> next) {
  const JSON games = session_.gameInfo_json["slotGameList"].json();
  for (const auto& [name, game] : games) InitServerData(game["gameID"].str(), game.json(), false);
  jackpot().InitGameIdArray(games);
  session_.updateLobbyPriority([self = Ref(this), next = std::move(next)](const std::string& code, const JSON& lists) {
    if (!self) return;
    self->takeFilters(code, lists);
    next();
  });
}

void SlotCatalogue::InitServerData(const std::string& gameID, const JSON& data, bool onlyState) {
  // A mere change of state never creates an entry; for an unknown game it is ignored.
  if (!data || (onlyState && !slots_data.contains(gameID))) return;
  InfoData& game = slots_data[gameID];
  game.gameID = gameID;
  if (data.has("unLockRoom")) game.unlockRoom = data["unLockRoom"].i();
  if (data.has("unLockLevel")) game.unlockLevel = data["unLockLevel"].i();
  // A change of state is judged by the rooms held already, a full update by whether its own lists
  // could be taken.
  bool hasRooms = !game.lineBets.empty();
  if (!onlyState) {
    if (data.has("line")) game.lines = data["line"].i();
    game.newFlag = data["new"].i();
    hasRooms = takeRooms(game, data);
    if (!hasRooms) logWarning("game ", gameID, " is closed: the lists of its rooms are not whole");
  }
  game.state = game.scene.empty() || !hasRooms ? closed : data["state"].i();
}

// Changes nothing unless the data is whole.
bool SlotCatalogue::takeRooms(InfoData& game, const JSON& data) const {
  // The number of bet lists decides how many rooms there are; the other lists have to cover as
  // many.
  const int count = data["lineBets"].count();
  if (count == 0 || !data["servers"].isArray()) return false;
  InfoData read;
  for (int room = 0; room < count; ++room) {
    const JSON::Value &bets = data["lineBets"][room], &gems = data["gemPayouts"][room];
    const JSON::Value& machines = data["macNumbers"][room];
    if (bets.count() == 0 || gems.count() < bets.count()) return false;
    // Checked before the number is used, because a list of that length is built for the room
    // below.
    if (!machines.exist() || machines.i() < 0 || machines.i() > mostMachines) return false;
    auto& scaled = read.lineBets.emplace_back();
    for (const auto& [name, bet] : bets) {
      scaled.push_back(session_.rooms.returnNowRatio(bet.d(), room, decimalsOf(bet.str())));
    }
    // Spare gems are cut off: three bets with five gems keep the first three, so one bet level
    // fits both lists.
    read.gPartyEarnGem.emplace_back(numbers(gems)).resize(scaled.size());
    read.macServers.emplace_back(machines.i());
    // An empty list holds the place of a room that no server may name, which keeps the four lists
    // equally long.
    read.serverID_ary.emplace_back();
  }
  for (const auto& [name, server] : data["servers"]) {
    const auto room = static_cast<std::size_t>(server["roomNO"].i());
    // A negative room number is huge after the cast and fails here too. One server with a wrong
    // room refuses the whole data.
    if (room >= read.macServers.size()) return false;
    read.serverID_ary[room].push_back(server["serverID"].str());
    serve(read.macServers[room], server);
  }
  // Nothing can fail from here on, so the four lists change together and stay equally long.
  game.lineBets = std::move(read.lineBets);
  game.gPartyEarnGem = std::move(read.gPartyEarnGem);
  game.macServers = std::move(read.macServers);
  game.serverID_ary = std::move(read.serverID_ary);
  return true;
}

void SlotCatalogue::InitPaytableData(const std::string& gameID, const JSON& data) {
  // If both forms are there, the pairs win, and the table for free games is then looked for under
  // the name that belongs to the same form.
  const bool hasPairs = data.has("paytable");
  if (!hasPairs && !data.has("payTables")) return;
  const auto read = hasPairs ? tableOfPairs : tableOfRows;
  const JSON::Value& free = data[hasPairs ? "freePaytable" : "fgPayTables"];
  InfoData& game = slots_data[gameID];
  game.gameID = gameID;
  game.paytable = read(data[hasPairs ? "paytable" : "payTables"]);
  // Free games without a table of their own pay like the others.
  game.fgPaytable = free.exist() ? read(free) : game.paytable;
}

std::vector<std::vector<int>> SlotCatalogue::ParseRibbonAry(const JSON& strips) {
  std::vector<std::vector<int>> lists;
  for (const auto& [name, strip] : strips) lists.push_back(numbers(strip));
  return lists;
}

// ---- the lobby's lists

void SlotCatalogue::takeFilters(const std::string& channelCode, const JSON& filters) {
  lobbyFilters.clear();
  for (const auto& [name, filter] : filters) {
    const int index = static_cast<int>(lobbyFilters.size());
    lobbyFilters.push_back({filter["title_key"].str(), filter["titleSpr_key"].str(), filter["icon_key"].str()});
    const JSON::Value& channels = filter["replacePriority"][channelCode];
    // A list for the player's channel replaces the usual one entirely; the two are not joined.
    const JSON::Value& games = !channelCode.empty() && channels.exist() ? channels : filter["priority"];
    for (int place = 0; place < games.count(); ++place) InitPriority(index, games[place].str(), place);
  }
  // With no tabs from the server, a single one without titles is built from the introductions, so
  // `lobbyFilters` is never left empty.
  if (lobbyFilters.empty()) {
    lobbyFilters.emplace_back();
    for (const auto& [name, game] : session_.gameIntroduce_json) {
      if (game.has("priority")) InitPriority(0, game["gameID"].str(), game["priority"].i());
    }
  }
  // Sorted once all are in, since `InitPriority` only appends or changes a number. Games of equal
  // priority stay in the order in which they came.
  for (FilterType& one : lobbyFilters) std::ranges::stable_sort(one.lobbyPriority_list, {}, &SlotPriority::priority);
  // The new lists may have fewer tabs than before; a choice beyond them falls back to the first.
  if (!element(lobbyFilters, filterTypeIDX)) filterTypeIDX = 0;
}

void SlotCatalogue::InitPriority(int filter, const std::string& gameID, int priority) {
  if (priority < 0 || !element(lobbyFilters, filter)) return;
  auto& list = lobbyFilters[static_cast<std::size_t>(filter)].lobbyPriority_list;
  // A game appears once in a tab, and its last priority counts: from the list a, b, a it gets
  // place 2 and comes after b.
  const auto known = std::ranges::find(list, gameID, &SlotPriority::gameID);
  if (known == list.end()) list.push_back({gameID, priority});
  else known->priority = priority;
}
