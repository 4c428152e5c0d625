// What is a slot game's own in the practice service: its theme, its samples, and how it draws a spin. Bet, pay, level,
// history, jackpots and replays are the same for all games (spins.h).
//
// Most games derive from one of the classes in kit/, which README.md lists. Each lives in a folder of games/, and one
// line in games.cpp there names it. One that overrides nothing plays its samples, which lie in its folder "replies":
//
//   themes/1000.json        the answer to getThemeInfo, without an envelope
//   spins/1000.json         the outcome of every spin
//   spins/1000/line.json    that after the order {"do": "next", "gameID": "1000", "outcome": "line"}
//
// An outcome is {"spinResult": {"totalWin": [line bets, total bets], …}}; "totalWin" is what is paid. It may also have
//   "jackpot": {"type": 1, "bonus": 0.35}   wins that pot, and so much of it on top; "pot" sets its size first
//   "like": "line"                          has all that it lacks from that sample
//   "levelUp": true                         gives the experience that the next level needs
//   "then": "lockedCoins"                   is followed by that sample
// A "nextMode", in its "spinResult" or beside it, leaves the round open. The spin without a bet that follows tells the
// "totalWin" of the whole round, and pays what is left of it. An "extraWin" beside that is money, and is paid too.
// All its other members go into the reply as they are ("nextMode", "marqueeList" …). In a good time, a
// "spinResult" with the member "free" (games) or "bonus" also brings a reward.
#pragma once

#include <filesystem>
#include <optional>
#include <string>

#include "session/json/json.h"

class Random;

namespace practice {

class World;

// A spin that was asked for. Amounts are in the server's money.
struct Spin {
  JSON request;  // with "spinID" and "modeOpts"
  int room = 0, betLevel = 0, lines = 0;
  double lineBet = 0;
  Random& random;
  JSON memory;  // of this game and player, kept from spin to spin; at first an empty object
};

// What a "spinResult" pays for that spin.
double winOf(const JSON::Value& spinResult, const Spin& spin);

class SlotGame {
public:
  SlotGame(World& world, std::string id) : world_(world), id_(std::move(id)) {}
  virtual ~SlotGame() = default;

  const std::string& id() const { return id_; }

  // {"version", "paytable", the strips …}. Clients keep it for as long as "version" stays the same.
  // No document if there is none: whoever asks is refused.
  virtual JSON theme(int room) const;
  // The operator's file "games/ID.json".
  virtual JSON parameters() const { return JSON(); }
  // What the spin costs: the line bet on all lines, or nothing with "modeOpts". No value refuses the spin.
  virtual std::optional<double> bet(const Spin& spin) const;
  // The outcome of a spin for which no sample was ordered.
  virtual JSON draw(const Spin& spin);
  // False for a spin that follows from the one before: an ordered outcome waits for the next.
  virtual bool takesOrder(const Spin& /*spin*/) const { return true; }
  // The outcome of that name; no document if there is none.
  virtual JSON sample(const std::string& name) const;
  // The plate that a spin leaves standing, one list of symbols for each reel: "lastReels" of the next entry.
  virtual JSON lastReels(const JSON& /*spinResult*/, int /*betLevel*/) const { return nullptr; }
  // Adds to the entry's "lastInfo" what else belongs to that plate.
  virtual void completeLastInfo(const JSON& /*lastInfo*/, const JSON& /*spinResult*/) const {}
  // What else a spin leaves on its machine: the members of `machine` come with the next entry. `record` is its replay.
  virtual void leaveOnMachine(const JSON& /*machine*/, const JSON& /*record*/) const {}

  // ---- for a game whose player chooses what to stake on
  // Writes into an outcome, drawn or ordered, what it wins with the stakes of this spin.
  virtual void settle(const JSON& /*outcome*/, const Spin& /*spin*/) const {}
  // Adds what a replay needs beside the "spinResult".
  virtual void completeRecord(const JSON& /*record*/, const Spin& /*spin*/) const {}

  // What the player is told of a reply. Who tells less tells a copy: replays keep the whole.
  virtual JSON told(const JSON& reply, const Spin& /*spin*/) const { return reply; }

  // Whether the first and the second column of a machine's past count this spin; else mega wins and features.
  virtual std::optional<std::pair<bool, bool>> counted(const JSON& /*spinResult*/) const { return {}; }
  // Its double-up is big or small in place of cards, and knows "doubleBet".
  virtual bool gamblesOnBigOrSmall() const { return false; }

protected:
  // A document of the game's folder in content/, such as "game.json"; none if it is missing or malformed.
  JSON contentFile(const std::string& name) const;
  // That "game.json". A game whose replies have "paytables/ID" pays by that one, so that clients must read what is sent.
  // Throws std::runtime_error if there is none.
  JSON settingsFile() const;
  // The "strips", or "sticks" and "ids", and the "paytable" of a game.json. Its version changes with the file.
  static JSON themeOf(const JSON& settings);

private:
  World& world_;
  std::string id_;
};

}  // namespace practice
