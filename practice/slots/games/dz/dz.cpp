/*
 * Draws spins that can hold several plates, and free games whose rows open as balls gather.
 * drawSpin makes one spin with its respins and hands back its plates, in which draw looks for
 * scatters and drawFreeGames counts balls. Only the plates of the paid spin can start free games;
 * after that, more games come from opened rows alone.
 */
#include "practice/slots/games/dz/dz.h"

#include <algorithm>

#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

constexpr int reels = 5, baseRows = 3, mostPlates = 4;
constexpr int scatter = 21;

// The first plate has the bare name and later ones a number: "strips", "strips1", "strips2".
std::string keyOf(const char* name, int plate) { return name + (plate > 0 ? std::to_string(plate) : ""); }

bool isFullOf(int symbol, int reel, const std::vector<int>& symbols) {
  for (std::size_t cell = reel; cell < symbols.size(); cell += reels) {
    if (symbols[cell] != symbol) return false;
  }
  return true;
}

}  // namespace

// The first plate with enough scatters pays them, and wins the free games.
JSON DZ::draw(const Spin& spin) {
  std::vector<Numbers> plates;
  std::vector<JSON> spins{drawSpin(false, baseRows, spin.random, plates)};
  const auto wins = std::ranges::find_if(plates, [this](const Numbers& one) { return rules().freeGamesOf(one) > 0; });
  if (wins != plates.end()) {
    spins.front()["prizes"].json().Add("scatter", JSON{{"win", amountOf(0, rules().scatterWinOf(*wins))}});
    spins.front().Add("free", rules().freeGamesOf(*wins));
    drawFreeGames(rules().freeGamesOf(*wins), spin.random, spins);
  }
  return {{"spinResult", resultOfSpins(spins)}};
}

void DZ::drawFreeGames(int times, Random& random, std::vector<JSON>& spins) const {
  const Numbers needed = numbersOf(own()["UnlockNum"].json());
  int balls = 0;
  const auto isReached = [&](int count) { return balls >= count; };
  const auto openRows = [&] { return baseRows + static_cast<int>(std::ranges::count_if(needed, isReached)); };
  for (int left = times; left > 0; --left) {
    // Taken before the draw, so rows opened by this spin's balls count from the next one.
    const int open = openRows();
    std::vector<Numbers> plates;
    const JSON record = spins.emplace_back(drawSpin(true, open, random, plates));
    for (const Numbers& plate : plates) balls += static_cast<int>(std::ranges::count(plate, scatter));
    // With needs of 4, 8 and 12, going from 3 balls to 9 opens two rows; at 2 games a row that
    // adds 4.
    const int added = (openRows() - open) * own()["rowAdds"].i();
    if (added > 0) record.Add("free", added);
    left += added;
  }
}

// plates must come in empty, as its size is both the limit on respins and the number in the keys.
JSON DZ::drawSpin(bool free, int openRows, Random& random, std::vector<Numbers>& plates) const {
  const JSON stops, prizes;
  std::map<int, Numbers> standing;  // by reel: its stop
  for (bool goesOn = true; goesOn && plates.size() < mostPlates;) {
    ColumnRules::Plate plate = rules().draw(free, random);
    for (const auto& [reel, stop] : standing) plate.stops[reel] = stop;
    const int place = static_cast<int>(plates.size());
    stops.Add(keyOf("strips", place), plate.stops);
    // Read again from the stops, because plate.symbols does not show the reels that were put back.
    // Cells run row by row, so resize keeps the open rows from the top.
    Numbers& symbols = plates.emplace_back(rules().symbolsAt(stops[keyOf("strips", place)].json()));
    symbols.resize(openRows * reels);
    if (const JSON ways = recordOf({plate.stops, symbols})["prizes"]["xWay"].json()) {
      prizes.Add(keyOf("xWay", place), ways);
    }
    goesOn = false;
    for (int reel = 0; reel < reels; ++reel) {
      // emplace fails for a reel that already stands, so only a newly full one gives a respin.
      // With mostPlates at 4, a spin has three respins at most.
      if (isFullOf(wild(), reel, symbols) && standing.emplace(reel, plate.stops[reel]).second) goesOn = true;
    }
  }
  stops.Add("c", static_cast<int>(plates.size()));
  stops.Add("h", openRows);
  return {{"plate", stops}, {"prizes", prizes}};
}

JSON DZ::lastReels(const JSON& spinResult, int /*betLevel*/) const {
  const JSON::Value& stops = spinResult["plate"];
  // Plates are numbered from 0, so the last is c - 1. Rows beyond baseRows are left out, also
  // after a free game.
  Numbers symbols = rules().symbolsAt(stops[keyOf("strips", stops["c"].i() - 1)].json());
  symbols.resize(baseRows * reels);
  return rules().reelsOf(symbols);
}

}  // namespace practice
