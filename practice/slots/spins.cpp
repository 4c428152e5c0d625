/*
 * Plays a round at a machine, from the stake to the replay. A spin finds the game's rules, takes
 * the bet, asks outcomeOf for an ordered or drawn outcome, lets the game settle it, and has pay
 * book it. pay leaves the win in wins_, from which remember writes the history and gamble takes
 * its stake, so it must run before both. A round left open by "nextMode" is carried in openRounds_
 * to the next spin, and is remembered once it closes. Orders wait in queues by game until a spin
 * or a pick takes them.
 */
#include "practice/slots/spins.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "practice/player/profiles.h"
#include "practice/profile/best_spins.h"
#include "practice/slots/catalogue.h"
#include "practice/slots/jackpots.h"
#include "practice/slots/pasts.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { NoSuchReplay = 201, CreditTooLow = 208 };
constexpr std::size_t keptReplays = 500, longestScorecard = 10;

using Kinds = std::vector<double Money::*>;

// Amounts are kept to four decimals. Without this, binary fractions could leave a tiny rest, and
// take() would miss its comparison with 0.
double exact(double amount) { return roundHalfToEven(amount, 4); }

// The kinds of money that a room plays with, in the order in which they are taken. Wins are paid in the first.
Kinds kindsOf(const JSON& configuration, int room) {
  Kinds kinds;
  for (const auto& [name, kind] : configuration["roomInfo"]["betTypes"][room]) {
    kinds.push_back(kind.str() == "gold" ? &Money::gold : &Money::chip);
  }
  return kinds;
}

// Takes all of the bet, or nothing.
bool take(Money& credit, const Kinds& kinds, double bet) {
  // Works on a copy, so that a bet that cannot be covered leaves the credit untouched. A bet of
  // 100 with 30 in the first kind and 200 in the second takes 30 and 70. With only 50 in the
  // second, 20 remain uncovered and nothing is taken.
  Money left = credit;
  for (const auto kind : kinds) {
    const double share = std::min(bet, left.*kind);
    left.*kind = exact(left.*kind - share);
    bet = exact(bet - share);
  }
  if (bet == 0) credit = left;
  return bet == 0;
}

void addCredit(const JSON& reply, const Player& player) {
  reply.Set("gold", player.ledger.credit.gold);
  reply.Set("chip", player.ledger.credit.chip);
}

}  // namespace

Spins::Spins(World& world) : Domain(world, "spins") {
  using namespace Protocol::Request;
  game(slotGetReel, &Spins::theme);
  game(slotMacSpin, &Spins::spin);
  game(slotMacGamble, &Spins::gamble);
  game(slotMacReplay, &Spins::replay);
  order("next", &Spins::orderNext);
}

JSON Spins::theme(Call& call) {
  const MachineSeat room(call.body);
  const SlotGame* rules = world().domain<Catalogue>().rules(room.gameID);
  // A game that is unknown and one that has no theme for this room end in the same refusal.
  const JSON theme = rules ? rules->theme(room.room) : nullptr;
  return theme ? success(theme) : envelope(Machines::outOfOrder);
}

JSON Spins::orderNext(const JSON& order) {
  const std::string gameID = order["gameID"].str(), name = order["outcome"].str();
  const SlotGame* rules = world().domain<Catalogue>().rules(gameID);
  if (!rules) return nullptr;
  // These two names are for the double-up and go into a queue of their own, so they do not use up
  // a spin.
  if (name == "doubleWin" || name == "doubleLoss") {
    nextPicks_[gameID].push_back(name == "doubleWin");
    return success();
  }
  // An order without a name brings the outcome itself as an object.
  JSON outcome = name.empty() ? JSON::Parse(order["outcome"].ToString()) : rules->sample(name);
  // Reached only if the game has no sample of that name. The outcome then holds nothing but the
  // pot, and outcomeOf draws the rest of the spin.
  for (int type = 0; type <= 2 && !outcome; ++type) {
    if (name == "jackpot" + std::to_string(type)) outcome = JSON{{"jackpot", JSON{{"type", type}}}};
  }
  if (!outcome) {
    logWarning("practice has no outcome \"", name, "\" for the game ", gameID);
    return envelope(Machines::outOfOrder);
  }
  nextSpins_[gameID].push_back(outcome);
  return success();
}

// ---- a spin

JSON Spins::spin(Call& call) {
  Player& player = *call.player;
  const MachineSeat seat(call.body);
  const Catalogue& catalogue = world().domain<Catalogue>();
  const JSON row = catalogue.row(seat.gameID);
  const int level = call.body["betLevel"].i();
  const JSON::Value& lineBet = row["lineBets"][seat.room][level];
  const Kinds kinds = kindsOf(catalogue.configuration(), seat.room);
  SlotGame* rules = catalogue.rules(seat.gameID);
  // A level without a line bet is refused here, and so is a room without kinds of money, because
  // kinds.front() is read below.
  if (!rules || !seat.holds(player) || !lineBet.exist() || kinds.empty()) return envelope(Machines::outOfOrder);

  const JSON memories = record(player);
  if (!memories.has(seat.gameID)) memories.Add(seat.gameID, JSON());
  // The memory is the entry in the player's own record, so what the game writes there is still
  // there at its next spin.
  const Spin asked{call.body, seat.room, level, row["line"].i(), lineBet.d(), random(), memories[seat.gameID].json()};
  const std::optional<double> bet = rules->bet(asked);
  if (!bet || *bet < 0) return envelope(Machines::outOfOrder);
  if (!take(player.ledger.credit, kinds, exact(*bet))) return envelope(CreditTooLow);
  // Must be read before the bet is counted and before pay, which may raise the level. From 14 to
  // 15 the quotients are 2 and 3, which brings 15000 gold; from 11 to 14 both are 2, which brings
  // nothing.
  const int levelBefore = player.level;
  world().domain<Profiles>().countBet(player, *bet);

  const JSON outcome = outcomeOf(*rules, asked);
  rules->settle(outcome, asked);
  // Only a spin without a bet continues the open round. One that costs something starts afresh,
  // and nothing is subtracted from its win.
  const OpenRound before = *bet == 0 ? openRounds_[player.gid] : OpenRound();
  const JSON reply = pay(player, seat, asked, outcome, kinds.front(), before);
  const double roundBet = exact(before.bet + *bet);
  const bool staysOpen = outcome.has("nextMode") || outcome["spinResult"].has("nextMode");
  // What has been paid is noted without a jackpot. The closing spin subtracts this amount, and a
  // pot won earlier in the round must not be taken back with it.
  openRounds_[player.gid] = staysOpen ? OpenRound{roundBet, winOf(outcome["spinResult"], asked), true} : OpenRound();
  if (rules->gamblesOnBigOrSmall()) reply.Set("hasNextGamble", nextGambles(player, true));
  // Every fifth level brings a reward. It counts as sent by mail, so the ledger does not move.
  if (player.level / 5 > levelBefore / 5) reply.Set("levelReward", JSON{{"gold", 1000 * player.level}, {"gem", 2}});
  // Uses the bet of the whole round: 50 for the opening spin and 0 for the free one are remembered
  // as 50. It also adds "replayID" to the reply, so it has to come before told().
  if (!staysOpen) remember(player, seat, asked, roundBet, reply);
  return success(rules->told(reply, asked));
}

// The one that was ordered, completed by a drawn one if it has no "spinResult". A drawn one that ends its
// round may win a jackpot too.
JSON Spins::outcomeOf(SlotGame& rules, const Spin& asked) {
  std::deque<JSON>& waiting = nextSpins_[rules.id()];
  // If the game does not take an order now, the order stays at the head of the queue for a later
  // spin.
  const bool isOrdered = !waiting.empty() && rules.takesOrder(asked);
  const JSON outcome = isOrdered ? waiting.front() : JSON();
  if (isOrdered) waiting.pop_front();
  // Put at the front, so that the sequel comes before other orders that were already waiting.
  if (outcome.has("then")) waiting.push_front(rules.sample(outcome["then"].str()));
  // Removed because pay copies unknown members into the reply.
  outcome.Remove("then");
  if (outcome.has("spinResult")) return outcome;
  // Members of the order win over drawn ones: an ordered "jackpot1" keeps its pot and gets the
  // drawn "spinResult".
  for (const auto& [key, value] : rules.draw(asked)) {
    if (!outcome.has(key)) outcome.Add(key, value);
  }
  const bool isLeftToChance = !scripted() && !outcome.has("jackpot") && !outcome.has("nextMode");
  if (const JSON jackpot = isLeftToChance ? Jackpots::draw(random()) : nullptr) outcome.Add("jackpot", jackpot);
  return outcome;
}

JSON Spins::pay(Player& player, const MachineSeat& seat, const Spin& asked, const JSON& outcome, double Money::*kind,
                const OpenRound& before) {
  Money& credit = player.ledger.credit;
  const bool isGold = kind == &Money::gold;
  const JSON reply{{"winType", isGold ? "gold" : "chip"}};
  // Clients learn the credit before the win in one of two ways.
  if (++paidSpins_ % 3 == 0) {
    // The bet is already gone from these amounts, but the win is not yet in them. One reply in
    // three has this form, counted over all players together.
    reply.Set("beforeTakeGold", credit.gold);
    reply.Set("beforeTakeChip", credit.chip);
  } else {
    reply.Set("isGoldOut", isGold ? 1 : 0);
  }
  Profiles& profiles = world().domain<Profiles>();
  // "jackpot" and "levelUp" are instructions and are carried out instead of copied. The loop must
  // come before the win is summed, which reads the prize from the reply.
  for (const auto& [key, value] : outcome) {
    if (key == "jackpot") reply.Set("jpPrize", world().domain<Jackpots>().win(seat.gameID, seat.room, value.json()));
    else if (key == "levelUp") profiles.raiseLevel(player);
    else reply.Set(key, value);
  }
  const double win = exact(winOf(outcome["spinResult"], asked) + reply["jpPrize"]["win"].d());
  // The closing spin tells the total of the round, so what was paid before is subtracted. If the
  // opening spin paid 20 and the closing one tells 70, the credit grows by 50, while wins_ holds
  // 70.
  credit.*kind = exact(credit.*kind + win - before.paid);
  // Replaced by each spin, also with 0, so that a win can no longer be gambled once another spin
  // was made.
  wins_[player.gid] = {win, kind};
  const JSON::Value& result = outcome["spinResult"];
  // A spin that continues an open round brings no second reward for the same feature.
  const bool winsFeature = !before.isOpen && (result.has("free") || result.has("bonus") || result.has("nextMode"));
  if (asked.request["isGoodTime"].i() == 1 && winsFeature) {
    const double reward = exact(asked.lineBet * asked.lines);  // a spin's worth
    reply.Set("goodTime", JSON{{reply["winType"].str(), reward}});
    credit.*kind = exact(credit.*kind + reward);
    world().domain<BestSpins>().noteGoodTime(player, seat, asked.lineBet * asked.lines, reward);
  }

  // Comes after the win and the reward, so that the reply has the final credit.
  addCredit(reply, player);
  const JSON standing = profiles.standing(player);
  for (const char* key : {"level", "levelEXP", "nextLevelEXP", "betVipPoint"}) reply.Set(key, standing[key]);
  return reply;
}

// In the player's history, in the machine, and for a replay.
void Spins::remember(Player& player, const MachineSeat& seat, const Spin& asked, double bet, const JSON& reply) {
  // The amount that pay has just left there: for a round of several spins, its whole win.
  const double win = wins_[player.gid].amount;
  Machines& machines = world().domain<Machines>();
  machines.note(player, seat, bet, win);
  const JSON memory = machines.memory(seat);
  const SlotGame& rules = *world().domain<Catalogue>().rules(seat.gameID);
  const JSON lastInfo{{"totalBet", bet}, {"totalWin", win}};
  rules.completeLastInfo(lastInfo, reply["spinResult"].json());
  memory.Set("lastInfo", lastInfo);
  const JSON plate = rules.lastReels(reply["spinResult"].json(), asked.betLevel);
  // A game that gives no plate leaves the earlier "lastReels" as they are.
  if (plate) memory.Set("lastReels", plate);

  const JSON recorded{{"gid", player.gid}, {"bet", bet}, {"macNO", seat.machine}, {"spinResult", reply["spinResult"]}};
  if (reply.has("jpPrize")) recorded.Add("jpPrize", reply["jpPrize"]);
  rules.completeRecord(recorded, asked);
  rules.leaveOnMachine(memory, recorded);
  world().domain<BestSpins>().noteSpin(player, seat, win, recorded);
  // Counts on from the highest number, so that dropping the oldest never frees a number for reuse.
  // Number 501 pushes out 1, and the next is 502.
  const std::int64_t number = replays_.empty() ? 1 : replays_.rbegin()->first + 1;
  replays_[number] = recorded;
  if (replays_.size() > keptReplays) replays_.erase(replays_.begin());
  reply.Set("replayID", std::to_string(number));
  world().domain<Pasts>().count(seat, recorded, win, std::to_string(number));
}

// Looks for an ordered sample first, then in the machine's past, and last among the latest
// replays.
JSON Spins::replay(Call& call) {
  if (!call.sample.empty()) return sample(call);
  const JSON past = world().domain<Pasts>().replay(MachineSeat(call.body), call.body["replayID"].str());
  if (past) return success(past);
  const auto found = replays_.find(call.body["replayID"].l());
  return found == replays_.end() ? envelope(NoSuchReplay) : success(found->second);
}

// ---- a double-up

// Whether the win may be gambled, and whether with as much again from the credit, in which it lies already.
JSON Spins::nextGambles(const Player& player, bool knowsDoubleBet) {
  const Win& win = wins_[player.gid];
  const double limit = world().domain<Catalogue>().configuration()["slotGame"]["gambleMaxBet"].d();
  // The win is already part of the credit, so doubling a win of 100 needs a credit of 200. The
  // limit itself is excluded: with a limit of 200 that win may not be doubled.
  const bool mayDouble = knowsDoubleBet && player.ledger.credit.*win.kind >= 2 * win.amount && 2 * win.amount < limit;
  return JSON::Parse({win.amount > 0 ? 1 : 0, win.amount > 0 && mayDouble ? 1 : 0});
}

// The player chooses red (0) or black (1). The card is a suit: 0 and 1 are red, 2 and 3 black. The stake is the win
// that the service knows, whatever the request says. Small (0) or big (1) is answered with one of the two.
JSON Spins::gamble(Call& call) {
  Player& player = *call.player;
  const MachineSeat seat(call.body);
  Win& win = wins_[player.gid];
  double& credit = player.ledger.credit.*win.kind;
  const SlotGame* rules = world().domain<Catalogue>().rules(seat.gameID);
  const bool isBigOrSmall = rules && rules->gamblesOnBigOrSmall();
  const bool isDoubled = isBigOrSmall && call.body["doubleBet"].boolean();
  const double stake = isDoubled ? 2 * win.amount : win.amount;
  if (!seat.holds(player) || stake <= 0 || credit < stake) return envelope(Machines::outOfOrder);
  // Checks the request by the same rule that decided what was offered, since the client may ask
  // for "doubleBet" without an offer.
  if (isDoubled && nextGambles(player, true)[1].i() == 0) return envelope(Machines::outOfOrder);

  std::deque<bool>& waiting = nextPicks_[seat.gameID];
  const bool wins = waiting.empty() ? random().whole(0, 2) == 0 : waiting.front();
  if (!waiting.empty()) waiting.pop_front();
  // The result is fixed first and the card made to fit it. Choosing red (0) and losing gives
  // black; choosing black (1) and losing gives red.
  const bool isBlack = (call.body["choose"].i() != 0) == wins;
  const int card = isBigOrSmall ? int{isBlack} : (isBlack ? 2 : 0) + random().whole(0, 2);
  // Only the stake moves, as the win lies in the credit already. Gambling 100 adds or takes 100
  // and leaves 200 or 0 on the table; doubled, the stake is 200, and a win leaves 400.
  credit = exact(wins ? credit + stake : credit - stake);
  win.amount = wins ? 2 * stake : 0;

  const JSON memory = world().domain<Machines>().memory(seat);
  // The newest card comes first. Each is one digit, so the cut keeps the last ten.
  memory.Set("scorecard", (std::to_string(card) + memory["scorecard"].text()).substr(0, longestScorecard));
  const JSON reply{{"totalWin", win.amount},
                   {"item", card},
                   {"scorecard", memory["scorecard"]},
                   {"hasNextGamble", nextGambles(player, isBigOrSmall)}};
  addCredit(reply, player);
  return success(reply);
}

}  // namespace practice
