/*
 * Plays video poker as two spins over the same ten cards. For a deal, draw shuffles them, and
 * settle keeps them in the spin's memory and puts the first five into the reply. The next spin
 * brings the holds: bet checks them against the kept deal and asks 0 for it, draw has nothing to
 * add, and settle pays the final hand and drops the deal. A spin with an empty request leaves the
 * memory alone, as draw then plays both halves at once.
 */
#include "practice/slots/kit/poker_game.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {
namespace {

bool isDeal(const Spin& spin) { return spin.request["modeOpts"].empty(); }

// Holding all five places picks places 0 to 4 of the ten.
PokerRules::Cards dealtCards(const JSON& deal) { return PokerRules::draw(numbersOf(deal["cards"].json()), "11111"); }

}  // namespace

const JSON& PokerGame::paytable() const {
  // theme is virtual, so it can't be read in the constructor, where a derived class's override
  // isn't reached yet. The table of room 0 serves all rooms.
  if (!paytable_) paytable_ = theme(0)["paytable"].json();
  return paytable_;
}

bool PokerGame::takesOrder(const Spin& spin) const { return isDeal(spin); }

std::optional<double> PokerGame::bet(const Spin& spin) const {
  if (isDeal(spin)) return SlotGame::bet(spin);
  const JSON::Value& deal = spin.memory["deal"];
  const std::string& holds = spin.request["modeOpts"]["holds"].str();
  // payRow goes by the bet level of the spin at hand, so a deal taken at a low level must not be
  // finished at a higher one.
  const bool fitsDeal = deal.exist() && deal["room"].i() == spin.room && deal["betLevel"].i() == spin.betLevel;
  // PokerRules::draw reads one character for each place and would throw on a shorter string.
  const bool isSound = holds.size() == PokerRules::handSize && holds.find_first_not_of("01") == std::string::npos;
  return fitsDeal && isSound ? std::optional(0.0) : std::nullopt;
}

// A spin of a machine's past has no request: it is a whole round, played as suggested.
JSON PokerGame::draw(const Spin& spin) {
  if (!isDeal(spin)) return JSON();
  const JSON deal{{"cards", rules_.shuffle(spin.random)}, {"nextMode", 1}};
  completeDeal(deal, spin);
  return spin.request.empty() ? JSON{{"spinResult", drawResult(deal, suggestedHolds(deal), spin)}} : deal;
}

// The deal's outcome stays here, and the client sees only its first five cards.
void PokerGame::settle(const JSON& outcome, const Spin& spin) const {
  // A round played whole by draw already has its result and keeps no deal.
  if (outcome.has("spinResult")) return;
  if (isDeal(spin)) {
    // Printing and parsing gives the deal a document of its own, so it stays whole while members
    // are removed from the outcome. The loop can walk over it for the same reason.
    const JSON deal = JSON::Parse(outcome.ToString());
    for (const auto& member : deal) {
      if (member.name != "nextMode") outcome.Remove(member.name);
    }
    deal.Set("room", spin.room);
    deal.Set("betLevel", spin.betLevel);
    spin.memory.Set("deal", deal);
    return outcome.Set("spinResult", dealResult(deal, spin));
  }
  const JSON deal = spin.memory["deal"].json();
  // Once the deal is gone, bet finds none for a second set of holds.
  spin.memory.Remove("deal");
  if (deal.has("jackpot")) outcome.Set("jackpot", deal["jackpot"]);
  outcome.Set("spinResult", drawResult(deal, spin.request["modeOpts"]["holds"].str(), spin));
}

std::string PokerGame::suggestedHolds(const JSON& deal) const { return rules_.suggestHolds(dealtCards(deal)); }

JSON PokerGame::dealResult(const JSON& deal, const Spin& spin) const {
  const JSON result{{"plate", JSON{{"reels", dealtCards(deal)}, {"holds", suggestedHolds(deal)}}}};
  completeResult(result, deal, spin);
  return result;
}

// It also tells of the deal, for a replay.
JSON PokerGame::drawResult(const JSON& deal, const std::string& holds, const Spin& spin) const {
  const PokerRules::Cards hand = PokerRules::draw(numbersOf(deal["cards"].json()), holds);
  const PokerRules::Type type = rules_.typeOf(hand);
  // The type serves as the count: OnePair is 1 and takes the first entry, Four is 7 and takes the
  // seventh. None is -1, which forCount turns into 0.
  const JSON win = amountOf(0, forCount(numbersOf(paytable()[payRow(deal, spin)].json()), type));
  const JSON result{{"plate", JSON{{"reels", hand}, {"reels0", dealtCards(deal)}, {"holds0", holds}}},
                    {"prizes", type == PokerRules::None ? JSON() : JSON{{"type", int{type}}, {"win", win}}},
                    {"totalWin", win}};
  completeResult(result, deal, spin);
  return result;
}

std::optional<std::pair<bool, bool>> PokerGame::counted(const JSON& spinResult) const {
  constexpr int megaWin = 50;  // times the bet
  // The second flag is for Four exactly; a StraightFlush or better leaves it unset. Entry 1 of
  // "totalWin" is the part in total bets.
  return std::pair(spinResult["totalWin"][1].i() >= megaWin, spinResult["prizes"]["type"].i() == PokerRules::Four);
}

}  // namespace practice
