/*
 * Draws paid spins with valued gold coins, and the two kinds of free games that six of them open.
 * drawPaid records the coins' values in gStrip, and drawFreeGames reads them back from the paid
 * result into Held. In one kind the held gold stays fixed and each new jade pays its sum; in the
 * other the coins stay on the plate, and drawLockedSpin adds to them from spin to spin. Wins are
 * in line bets, and the totalWin after free games includes that of the paid spin.
 */
#include "practice/slots/games/ig/coin_rules.h"

#include <algorithm>
#include <numeric>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"

namespace practice {

namespace {

constexpr int reels = 5, cells = 15;
constexpr int gold = 21, jade = 22, amethyst = 23, addSpin = 11;
constexpr int coinsNeeded = 6, jadeNeeded = 3;
constexpr int mediumWin = 8;  // total bets

int lineBetsOf(const JSON::Value& prizes) { return prizes["line"]["win"][0].i() + prizes["scatter"]["win"][0].i(); }

JSON recordOf(const ColumnRules::Plate& plate, const std::vector<int>& values, const JSON& prizes) {
  return {{"plate", JSON{{"strips", plate.stops}, {"gStrip", values}}}, {"prizes", prizes}};
}

JSON freeRecordOf(const ColumnRules::Plate& plate, const std::vector<int>& values, const JSON& prizes, int coinWin,
                  int added) {
  // Added first, since the "win" of the spin also counts it.
  if (coinWin > 0) prizes.Add("scatter", JSON{{"win", amountOf(coinWin, 0)}});
  prizes.Add("win", amountOf(lineBetsOf(prizes), 0));
  const JSON record = recordOf(plate, values, prizes);
  if (added > 0) record.Add("free", added);
  return record;
}

}  // namespace

// lockedStrips_ reads own_, so own_ must stay declared before it. It repeats the one strip for
// each entry of "strips", so that the index "lockedStrip" finds it here too.
CoinRules::CoinRules(const JSON& game)
    : columns_(game),
      own_(game["own"].json()),
      lockedStrips_(game["strips"].count(), numbersOf(game["strips"][own_["lockedStrip"].i()].json())) {}

int CoinRules::Held::sumOf(int kind) const {
  int sum = 0;
  for (int cell = 0; cell < cells; ++cell) sum += coins[cell] == kind ? values[cell] : 0;
  return sum;
}

JSON CoinRules::reelsOf(const JSON& result) const {
  return columns_.reelsOf(columns_.symbolsAt(result["plate"]["strips"].json()));
}

int CoinRules::drawValue(Random& random) const {
  const Numbers weights = numbersOf(own_["coinWeights"].json());
  int place = 0;
  // With weights 5, 3 and 2, a lot of 6 passes the first, is left with 1 and takes the second
  // value. The lot stays below the sum, so the search ends within the weights.
  for (int lot = random.whole(0, std::reduce(weights.begin(), weights.end())); lot >= weights[place]; ++place) {
    lot -= weights[place];
  }
  return own_["coinValues"][place].i();
}

// No line runs through a coin.
JSON CoinRules::linesOf(const Numbers& symbols) const {
  Numbers plain = symbols;
  std::ranges::replace(plain, jade, gold);
  const JSON lines = leftLinesOf(columns_, plain);
  return lines ? JSON{{"line", lines}} : JSON();
}

// The toad comes before every third good plate.
JSON CoinRules::drawPaid(Random& random) const {
  const ColumnRules::Plate plate = columns_.draw(false, random);
  Numbers values;
  for (const int symbol : plate.symbols) values.push_back(symbol == gold ? drawValue(random) : 0);
  const JSON result = recordOf(plate, values, linesOf(plate.symbols));
  const int win = lineBetsOf(result["prizes"]);
  result.Add("totalWin", amountOf(win, 0));
  if (std::ranges::count(plate.symbols, gold) >= coinsNeeded) result.Add("nextMode", 1);
  // mediumWin is in total bets and win in line bets, hence the factor: with 50 lines the bound is
  // 400.
  const bool isGood = result.has("nextMode") || win >= mediumWin * columns_.lines().lines();
  if (isGood && random.whole(0, 3) == 0) result["plate"].json().Add("hook", 0);
  return result;
}

JSON CoinRules::drawFreeGames(const JSON& paid, int kind, Random& random) const {
  Held held{columns_.symbolsAt(paid["plate"]["strips"].json()), numbersOf(paid["plate"]["gStrip"].json())};
  held.coins.resize(cells);
  held.values.resize(cells);
  // Only the gold is held over from the paid plate; 0 marks a cell as open to new coins.
  std::ranges::replace_if(held.coins, [](int symbol) { return symbol != gold; }, 0);

  const JSON results(0), free{{"times", own_["spins"]}, {"type", kind}, {"results", results}};
  int win = paid["totalWin"][0].i();
  if (kind == lockedCoins) {
    free.Add("mainScatterWin", held.sumOf(gold));
    win += held.sumOf(gold);
  }
  for (int left = own_["spins"].i(); left > 0; --left) {
    const JSON spin = kind == lockedCoins ? drawLockedSpin(held, random) : drawJadeSpin(held.sumOf(gold), random);
    results.Add(spin);
    win += lineBetsOf(spin["prizes"]);
    // Added spins lengthen the loop: from 3 spins, one that adds 1 makes four in all. A full plate
    // ends locked games early, as no further coin could land.
    left += spin["free"].i();
    if (kind == lockedCoins && std::ranges::count(held.coins, 0) == 0) break;
  }
  return {{"plate", paid["plate"]}, {"prizes", paid["prizes"]}, {"totalWin", amountOf(win, 0)}, {"free", free}};
}

// Each jade coin pays all the gold.
JSON CoinRules::drawJadeSpin(int allGold, Random& random) const {
  const ColumnRules::Plate plate = columns_.draw(true, random);
  Numbers values;
  for (const int symbol : plate.symbols) values.push_back(symbol == jade ? allGold : 0);
  const auto count = static_cast<int>(std::ranges::count(plate.symbols, jade));
  const int added = count >= jadeNeeded ? own_["jadeAdds"].i() : 0;
  return freeRecordOf(plate, values, linesOf(plate.symbols), count * allGold, added);
}

// New jade takes all the gold; after that each new amethyst takes all that lies on the plate.
JSON CoinRules::drawLockedSpin(Held& held, Random& random) const {
  const ColumnRules::Plate plate = columns_.drawOn(lockedStrips_, Numbers(reels, own_["lockedStrip"].i()), random);
  int win = 0, added = 0;
  for (const int kind : {jade, amethyst, addSpin}) {
    for (int place = 0; place < cells; ++place) {
      // Walks down each reel in turn: place 4 is cell 6, the middle of the second reel.
      const int cell = place / 3 + place % 3 * reels;
      if (held.coins[cell] != 0 || plate.symbols[cell] != kind) continue;
      if (kind == addSpin) {
        added += own_["symbolAdds"].i();
        continue;
      }
      // The order of kinds and places matters, as each amethyst counts what landed before it. With
      // 20 in gold, one new jade takes 20, a first amethyst 40 and a second 80, so the spin wins
      // 140.
      held.values[cell] = kind == jade ? held.sumOf(gold) : std::reduce(held.values.begin(), held.values.end());
      held.coins[cell] = kind;
      win += held.values[cell];
    }
  }
  return freeRecordOf(plate, held.values, JSON(), win, added);
}

}  // namespace practice
