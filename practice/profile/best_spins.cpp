/*
 * Keeps each player's best spins with their replays and his good times, in the document that kept
 * fills with defaults on first use. noteSpin and noteGoodTime add what was played; the routes list
 * it, mark favourites, hand out replays and change the settings that noteSpin goes by. A record
 * and its replay share a spinID, whose part before the hyphen tells replay where to look: a gid
 * leads to that player's document, "past" to the made-up spins that Pasts replays on demand.
 */
#include "practice/profile/best_spins.h"

#include <array>

#include "engine/text/format.h"
#include "practice/slots/catalogue.h"
#include "practice/slots/pasts.h"

namespace practice {
namespace {

constexpr int noSuchThing = 201;
constexpr std::size_t mostRecords = 20;
constexpr std::array madeUpGames{"1000", "1014", "1021", "1023", "1022", "1007", "1020", "1015", "1000"};

// VIP level 2 gives five hearts, for instance.
int heartsOf(const Player& player) { return 3 + player.vip; }

std::vector<JSON> entriesOf(const JSON::Value& list) {
  std::vector<JSON> entries;
  for (const auto& [name, entry] : list) entries.push_back(entry.json());
  return entries;
}

JSON listOf(const std::vector<JSON>& entries) {
  const JSON list(0);
  for (const JSON& entry : entries) list.Add(entry);
  return list;
}

// The bet must not be zero. The multiple is cut down to a whole number: a win of 500 on a bet of
// 40 gives 12.
JSON recordOf(const std::string& spinID, const MachineSeat& seat, double bet, double win, double time) {
  return {{"spinID", spinID},
          {"gameID", seat.gameID},
          {"isFavorite", 0},
          {"roomNO", seat.room},
          {"macNO", seat.machine},
          {"time", static_cast<std::int64_t>(time)},
          {"multiple", static_cast<int>(win / bet)},
          {"winScore", win}};
}

// madeUp and replay both come here, so the replay of "past-3" belongs to the same seat as its
// record. The remainder keeps the index inside the array.
MachineSeat madeUpSeat(int machine) {
  const char* game = madeUpGames[static_cast<std::size_t>(machine) % madeUpGames.size()];
  return MachineSeat({{"gameID", game}, {"roomNO", 0}, {"macNO", machine}});
}

}  // namespace

BestSpins::BestSpins(World& world) : Domain(world, "bestSpins") {
  web("achievement/getAchievement", &BestSpins::list);
  web("achievement/setFavorite", &BestSpins::setFavourites);
  web("achievement/getReplay", &BestSpins::replay);
  web("achievement/setConfig", &BestSpins::configure);
  web("achievement/getConfig", [this](Call& call) {
    return call.player ? success(kept(*call.player)["config"].json()) : envelope(noSuchThing);
  });
  web("member/getBarHistory", [this](Call& call) {
    return call.player ? success({{"list", kept(*call.player)["goodTimes"]}}) : envelope(noSuchThing);
  });
  order("bestSpins", &BestSpins::fill);
}

JSON BestSpins::kept(Player& player) const {
  const JSON own = record(player);
  // "config" doubles as the sign that the defaults are in place, so they are written only once.
  if (own.has("config")) return own;
  own.Add("config", JSON{{"minMultiple", 10}, {"strategy", "TIME"}});
  own.Add("records", JSON(0));
  own.Add("goodTimes", JSON(0));
  own.Add("replays", JSON());
  return own;
}

// ---- what is played

// Favourites are never dropped; of the rest the oldest goes, or the smallest.
void BestSpins::noteSpin(Player& player, const MachineSeat& seat, double win, const JSON& replay) {
  const JSON own = kept(player);
  const double bet = replay["bet"].d();
  // Also keeps a zero bet away from the division in recordOf. With the default of 10, a bet of 2
  // needs a win of at least 20.
  if (bet <= 0 || win < bet * own["config"]["minMultiple"].d()) return;
  // The count only rises, even when records are dropped, so no spinID is given twice. The first
  // one of player 10001 is "10001-1".
  own.Set("count", own["count"].i() + 1);
  const std::string spinID = formatText("{0}-{1}", player.gid, own["count"].i());
  std::vector<JSON> records = entriesOf(own["records"]);
  // Put in front because the sort is stable: among equal times or wins, the newer spin stays
  // ahead.
  records.insert(records.begin(), recordOf(spinID, seat, bet, win, now()));
  const char* key = own["config"]["strategy"].str() == "SCORE" ? "winScore" : "time";
  // Favourites come first, then the higher time or win, which leaves the one to drop at the end.
  // That may be the new spin itself.
  std::ranges::stable_sort(records, std::greater(),
                           [key](const JSON& one) { return std::pair(one["isFavorite"].i(), one[key].d()); });
  if (records.size() > mostRecords) records.pop_back();

  // Built anew from the surviving records, so the replay of a dropped spin goes with it. The new
  // replay is parsed from its text, which keeps later changes to the caller's document out.
  const JSON replays;
  for (const JSON& one : records) {
    const std::string& id = one["spinID"].str();
    if (id == spinID) replays.Add(id, JSON::Parse(replay.ToString()));
    else if (own["replays"][id].exist()) replays.Add(id, own["replays"][id]);
  }
  own.Set("records", listOf(records));
  own.Set("replays", replays);
}

void BestSpins::noteGoodTime(Player& player, const MachineSeat& seat, double bet, double reward) {
  const std::string name = world().domain<Catalogue>().row(seat.gameID)["names"]["en-us"].str();
  const auto time = static_cast<std::int64_t>(now());
  kept(player)["goodTimes"].json().Add(JSON::Parse({name, bet, formatNumber(reward, "N0"), time}));
}

// Wins from the past of some games' machines.
std::vector<JSON> BestSpins::madeUp(int hearts) {
  constexpr int count = madeUpGames.size(), day = 86400;
  std::vector<JSON> records;
  for (int machine = 0; machine < count; ++machine) {
    const JSON past = world().domain<Pasts>().replay(madeUpSeat(machine), "past-1");
    const double bet = past["bet"].d(), win = past["win"].d();
    // The last id has no hyphen, so replay takes "lost" for a gid, finds no player and refuses.
    const std::string spinID = machine + 1 < count ? formatText("past-{0}", machine) : "lost";
    // One day apart, the newest first: machine 0 won yesterday, machine 8 nine days ago.
    records.push_back(recordOf(spinID, madeUpSeat(machine), bet, win, now() - (machine + 1) * day));
    records.back().Set("isFavorite", machine < hearts ? 1 : 0);
  }
  return records;
}

JSON BestSpins::fill(const JSON& order) {
  Player* player = players().withGid(order["gid"].str());
  if (!player) return envelope(noSuchThing);
  // Replaces the records alone; settings, count and good times stay.
  kept(*player).Set("records", listOf(madeUp(heartsOf(*player))));
  return success();
}

// ---- routes

JSON BestSpins::list(Call& call) {
  if (!call.player) return success({{"maxFavorite", -1}, {"achievements", listOf(madeUp(2))}});
  return success({{"maxFavorite", heartsOf(*call.player)}, {"achievements", kept(*call.player)["records"]}});
}

// Hearts beyond the player's number come back under "uncheck".
JSON BestSpins::setFavourites(Call& call) {
  if (!call.player) return envelope(noSuchThing);
  const auto names = [&call](const char* list, const std::string& spinID) {
    for (const auto& [name, id] : call.body[list]) {
      if (id.str() == spinID) return true;
    }
    return false;
  };
  const JSON check(0), uncheck(0);
  // Hearts go out in the order of the list, so when they run short the earlier records get them.
  // With three hearts and five wanted, the last two end up in "uncheck", together with all that
  // nobody wanted.
  for (const JSON& one : entriesOf(kept(*call.player)["records"])) {
    const std::string id = one["spinID"].str();
    // "check" wins over "uncheck" when both name a spin, and a favourite that neither names stays
    // wanted.
    const bool isWanted = names("check", id) || (one["isFavorite"].i() == 1 && !names("uncheck", id));
    const bool isGranted = isWanted && check.count() < heartsOf(*call.player);
    one.Set("isFavorite", isGranted ? 1 : 0);
    (isGranted ? check : uncheck).Add(id);
  }
  return success({{"uncheck", uncheck}, {"check", check}});
}

JSON BestSpins::replay(Call& call) {
  const std::string spinID = call.body["spinID"].str(), owner = spinID.substr(0, spinID.find('-'));
  // One digit is enough, since madeUp numbers its machines from 0 to 8.
  if (owner == "past") return success(world().domain<Pasts>().replay(madeUpSeat(spinID.back() - '0'), "past-1"));
  Player* player = players().withGid(owner);
  const JSON found = player ? kept(*player)["replays"][spinID].json() : nullptr;
  return found ? success(found) : envelope(noSuchThing);
}

JSON BestSpins::configure(Call& call) {
  if (!call.player) return envelope(noSuchThing);
  // Records already kept are not measured again; the new order shows after the next spin that
  // qualifies.
  kept(*call.player)
      .Set("config", JSON{{"minMultiple", call.body["minMultiple"]}, {"strategy", call.body["strategy"]}});
  return success();
}

}  // namespace practice
