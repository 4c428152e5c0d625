/*
 * Keeps the growing pots, adds them to the reply on entering the lobby and sends them to all
 * players at a fixed interval. Pots come into being when first asked for, and from then on a timer
 * lets them grow. A win is drawn without knowledge of the pots, as a type and a bonus share;
 * paying it out reads the pot, sets it back to its seed and sends the new state.
 */
#include "practice/slots/jackpots.h"

#include <algorithm>
#include <cmath>

#include "practice/game_list.h"
#include "practice/slots/catalogue.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

constexpr double secondsBetweenPushes = 5;
constexpr const char* names[] = {"jp0", "jp1", "jp2"};      // by type
// The order is that of the enum `Type`: lobby, game, power.
constexpr int spinsBetweenWins[] = {20'000, 500, 200'000};  // on average

}  // namespace

Jackpots::Jackpots(World& world)
    : Domain(world, "jackpots"), seeds_(world.domain<Catalogue>().configuration()["slotGame"]["initJackpot"].json()) {
  amend(std::string("game/") + Protocol::Request::lobbyEntry, [this](Call&, const JSON& data) {
    data["gameStatus"].json().Set("slotJP", all());
  });
  every(secondsBetweenPushes, [this] {
    grow();
    pushToAll(Protocol::On::JP, all());
  });
}

double Jackpots::seed(int type, int room) const {
  return (type == Power ? seeds_["jp2"] : seeds_[names[type]][room]).d();
}

// When it is first asked for, a pot has been growing for a while.
double& Jackpots::pot(int type, const std::string& gameID, int room) {
  // Parts of the key that do not matter for the type are blanked, so every game and room reaches
  // the same power pot, and every game the same lobby pot of a room.
  const auto [found, isNew] = pots_.try_emplace({type, type == Game ? gameID : "", type == Power ? 0 : room});
  // With a seed of 10000 a game's pot starts between 10000 and 25000, a lobby pot at 11000 at
  // most.
  if (isNew) found->second = std::floor(seed(type, room) * random().real(1, type == Game ? 2.5 : 1.1));
  return found->second;
}

void Jackpots::grow() {
  for (auto& [key, value] : pots_) {
    const auto& [type, gameID, room] = key;
    // A seed of 10000 has the root 100, so its pot gains 5 to 20 at each step. The step follows
    // the seed and not the present size, so growth does not speed up.
    value += std::ceil(std::sqrt(seed(type, room)) * random().real(0.05, 0.2));
  }
}

JSON Jackpots::all() {
  const auto byRoom = [this](Type type, const std::string& gameID) {
    const JSON values(0);
    for (int room = 0; room < seeds_[names[type]].count(); ++room) values.Add(pot(type, gameID, room));
    return values;
  };
  const JSON games;
  for (const auto& [name, game] : world().domain<Catalogue>().games()) {
    if (isSlotGame(game)) games.Add(game["gameID"].str(), byRoom(Game, game["gameID"].str()));
  }
  return {{"jp0", byRoom(Lobby, "")}, {"jp1", games}, {"jp2", pot(Power, "", 0)}};
}

JSON Jackpots::draw(Random& random) {
  // The types are tried from the rarest on, and the first hit ends the search, so a spin wins one
  // jackpot at most.
  for (const int type : {Power, Lobby, Game}) {
    if (random.whole(0, spinsBetweenWins[type]) != 0) continue;
    // Seven times in eight the share is 0.10 to 0.79 of the pot, otherwise 1.00 to 1.99.
    const int percent = random.whole(0, 8) == 0 ? random.whole(100, 200) : random.whole(10, 80);
    return {{"type", type}, {"bonus", percent / 100.0}};
  }
  return nullptr;
}

JSON Jackpots::win(const std::string& gameID, int room, const JSON& jackpot) {
  const int won = std::clamp<int>(jackpot["type"].i(), Lobby, Power);
  // This reference stays valid although the calls of `pot` below may add entries, since a std::map
  // does not move its elements.
  double& size = pot(won, gameID, room);
  if (jackpot.has("pot")) size = jackpot["pot"].d();
  // A pot of 5000 with a share of 0.35 pays 5000 + 1750 = 6750. The power jackpot pays its pot
  // alone.
  const double bonus = won == Power ? 0 : std::round(size * jackpot["bonus"].d());
  const JSON prize{{"type", won}, {"win", size + bonus}};
  // The pots are listed before the reset, so the prize shows the size that was won, while the push
  // afterwards shows the new one.
  for (const Type type : {Lobby, Game, Power}) prize.Add(names[type], pot(type, gameID, room));
  size = seed(won, room);
  pushToAll(Protocol::On::JP, all());
  return prize;
}

}  // namespace practice
