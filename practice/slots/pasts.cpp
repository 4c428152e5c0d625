/*
 * Keeps two columns of spin counts for each machine, one for mega wins and one for features, and
 * supplies the replays that go with the wins. A machine's past is made up when it is first needed,
 * and count() then carries it on with the rounds played. Replays of made-up wins are drawn only on
 * request, by playing the game's own rules until a fitting round turns up.
 */
#include "practice/slots/pasts.h"

#include "practice/slots/catalogue.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

// Whether the first and the second column count this round.
std::pair<bool, bool> columnsOf(const SlotGame& rules, const JSON& record, double win) {
  // With a bet of 2, a win of 100 or more is mega; without a bet none is. A game whose counted()
  // gives an answer replaces both rules.
  constexpr double megaWin = 50;  // times the bet
  const JSON result = record["spinResult"].json();
  const double bet = record["bet"].d();
  const std::pair usual{bet > 0 && win >= megaWin * bet, result.has("free") || result.has("bonus")};
  return rules.counted(result).value_or(usual);
}

// A "spinResult" that leaves nothing open: where the player would choose free games, the first kind is played.
JSON drawRound(SlotGame& rules, const Spin& spin) {
  // The first draw uses the spin as given, the later ones the copy that picks type 0. Each outcome
  // is settled before the next draw, until none names a "nextMode".
  Spin choice = spin;
  choice.request = JSON{{"modeOpts", JSON{{"type", 0}}}};
  JSON outcome = rules.draw(spin);
  while (outcome["spinResult"].has("nextMode")) {
    rules.settle(outcome, spin);
    outcome = rules.draw(choice);
  }
  return outcome["spinResult"].json();
}

}  // namespace

Pasts::Pasts(World& world) : Domain(world, "pasts") { game(Protocol::Request::slotMacInfo, &Pasts::tell); }

// The front entry counts the running stretch. A win closes it and drops the oldest: {7, 30, 40,
// 50} becomes {8, 30, 40, 50}, then {0, 8, 30, 40}. The column thus stays at four entries, which
// told() relies on.
void Pasts::Column::count(bool hasWon) {
  ++spins.front();
  if (!hasWon) return;
  spins.pop_back();
  spins.insert(spins.begin(), 0);
}

JSON Pasts::Column::told() const {
  return {{"badSpin", spins[0]}, {"luckySpin", JSON::Parse({spins[1], spins[2], spins[3]})}};
}

Pasts::Past& Pasts::of(const MachineSeat& seat) {
  const auto [found, isNew] = pasts_.try_emplace(seat.id());
  Past& past = found->second;
  for (int row = 0; isNew && row < 4; ++row) {
    past.megaWins.spins.push_back(random().whole(20, 900));
    past.features.spins.push_back(random().whole(5, 200));
    // The total starts as the sum of the mega win stretches, so that it agrees with the first
    // column.
    past.count += past.megaWins.spins.back();
  }
  return past;
}

void Pasts::count(const MachineSeat& seat, const JSON& record, double win, const std::string& replayID) {
  // The rules are dereferenced unchecked, so the seat must name a game in the catalogue.
  const auto [isMegaWin, hasFeature] = columnsOf(*world().domain<Catalogue>().rules(seat.gameID), record, win);
  Past& past = of(seat);
  ++past.count;
  past.megaWins.count(isMegaWin);
  past.features.count(hasFeature);
  if (!isMegaWin) return;
  // Shifts in step with the column, so each of the three ids stays beside the stretch that led to
  // its win.
  past.replayIDs.pop_back();
  past.replayIDs.insert(past.replayIDs.begin(), replayID);
}

JSON Pasts::tell(Call& call) {
  if (!call.sample.empty()) return sample(call);
  const MachineSeat seat(call.body);
  const SlotGame* rules = world().domain<Catalogue>().rules(seat.gameID);
  // Checked before of(), so an unknown game gets no past.
  if (!rules) return envelope(Machines::outOfOrder);
  const Past& past = of(seat);
  const std::string version = rules->theme(seat.room)["version"].str();
  const JSON first = past.megaWins.told();
  first.Add("replayID", JSON::Parse({past.replayIDs[0], past.replayIDs[1], past.replayIDs[2]}));
  first.Add("version", JSON::Parse({version, version, version}));
  return success(
      {{"firstHistory", first}, {"secondHistory", past.features.told()}, {"count", past.count}, {"countMax", 99999}});
}

JSON Pasts::replay(const MachineSeat& seat, const std::string& replayID) {
  if (!replayID.starts_with("past-") || !world().domain<Catalogue>().rules(seat.gameID)) return nullptr;
  auto& drawn = of(seat).drawn;
  // Drawn once and stored, so asking again for the same id shows the same round.
  if (!drawn.contains(replayID)) drawn[replayID] = drawWin(seat);
  return drawn[replayID];
}

// The first round at the lowest bet that the first column counts. If that is too long in coming, the best so far.
JSON Pasts::drawWin(const MachineSeat& seat) {
  constexpr int mostRounds = 3000;
  const Catalogue& catalogue = world().domain<Catalogue>();
  SlotGame& rules = *catalogue.rules(seat.gameID);
  const JSON row = catalogue.row(seat.gameID);
  const Spin spin{JSON(), seat.room, 0, row["line"].i(), row["lineBets"][seat.room][0].d(), random(), JSON()};
  JSON best = nullptr;
  for (int round = 0; round < mostRounds; ++round) {
    const JSON result = drawRound(rules, spin);
    const double bet = spin.lineBet * spin.lines, win = winOf(result, spin);
    const JSON record{{"bet", bet}, {"win", win}, {"macNO", seat.machine}, {"spinResult", result}};
    rules.completeRecord(record, spin);
    // A win above zero is required even if the game's own rule counts the round.
    if (win > 0 && columnsOf(rules, record, win).first) return record;
    // The first round is taken whatever it wins, so there is a record to return even if all rounds
    // lose.
    if (!best || win > best["win"].d()) best = record;
  }
  return best;
}

}  // namespace practice
