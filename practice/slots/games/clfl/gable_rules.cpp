/*
 * Draws a whole round of a ways game and works out its wins as multiples, not amounts. drawRound
 * repeats drawPlate while games are left; drawPlate picks the stops, has read turn them into
 * symbols and wayOf rate each symbol. As read uses no chance, the same stop and bet level give the
 * same column again later.
 */
#include "practice/slots/games/clfl/gable_rules.h"

#include <algorithm>
#include <stdexcept>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"

namespace practice {

int GableRules::Plate::wayWin() const {
  int sum = 0;
  for (const Prize& prize : prizes) sum += prize.multiple;
  return sum;
}

GableRules::GableRules(const JSON& game)
    : wild_(game["wild"].i()),
      scatter_(game["scatter"].i()),
      wildTimes_(game["own"]["wildTimes"].i()),
      gableIDX_(numbersOf(game["own"]["gableIDX"].json())),
      freeGames_(numbersOf(game["freeGames"].json())) {
  for (const auto& strip : game["strips"]) strips_.push_back(numbersOf(strip.value.json()));
  for (const auto& row : game["paytable"]) paytable_[row.value[0].i()] = numbersOf(row.value[1].json());
  // drawPlate relies on both: fewer than five strips would give a negative set number, and
  // at(scatter_) throws without that row.
  if (strips_.size() < reels || !paytable_.contains(scatter_)) throw std::runtime_error("game.json has no ways game");
}

std::vector<GableRules::Plate> GableRules::drawRound(int betLevel, Random& random) const {
  std::vector<Plate> plates;
  // The 1 is the paid spin. If it wins 10 games, left rises to 11 and drops to 10; free plates add
  // theirs in the same way.
  for (int left = 1; left > 0; --left) {
    plates.push_back(drawPlate(betLevel, random));
    left += plates.back().freeGames;
  }
  return plates;
}

GableRules::Plate GableRules::drawPlate(int betLevel, Random& random) const {
  Plate plate;
  // Levels past the last set use that set: with 15 strips, level 4 becomes set 2, which starts at
  // strip 10.
  const int firstStrip = reels * std::min(betLevel, static_cast<int>(strips_.size()) / reels - 1);
  int scatters = 0;
  for (int reel = 0; reel < reels; ++reel) {
    const int length = static_cast<int>(strips_[firstStrip + reel].size());
    plate.stops[reel] = {firstStrip + reel, random.whole(0, length), random.whole(0, length)};
    const Column& column = plate.columns[reel] = read(reel, plate.stops[reel], betLevel);
    // Holds only while each reel before had a scatter, so they count from the left without a gap.
    if (scatters == reel && std::ranges::count(column, scatter_) > 0) ++scatters;
  }
  for (const auto& [symbol, pays] : paytable_) {
    if (symbol == scatter_) continue;
    if (const Prize way = wayOf(symbol, plate.columns); way.multiple > 0) plate.prizes.push_back(way);
  }
  plate.scatterWin = forCount(paytable_.at(scatter_), scatters);
  plate.freeGames = forCount(freeGames_, scatters);
  return plate;
}

GableRules::Column GableRules::read(int reel, Stop stop, int betLevel) const {
  Column column{};
  if (stop.strip < 0 || stop.strip >= std::ssize(strips_) || strips_[stop.strip].empty()) return column;
  const Numbers& strip = strips_[stop.strip];
  // With the list {2, 1, 3} and level 1, reels 2 and 1 are open and 3 is shut. A reel that is not
  // listed counts as standing just past the end.
  const bool isShut = std::ranges::find(gableIDX_, reel) - gableIDX_.begin() > betLevel;
  std::size_t position = stop.stop;
  for (int& symbol : column) {
    std::size_t passed = 0;
    // Under a shut gable, a strip of A, wild, B, C read from A shows A, B, C. passed ends the
    // search on a strip of nothing but wilds.
    do symbol = strip[position++ % strip.size()];
    while (isShut && symbol == wild_ && ++passed < strip.size());
  }
  return column;
}

GableRules::Prize GableRules::wayOf(int symbol, const Columns& columns) const {
  Prize way{.symbol = symbol, .ways = 1};
  int times = 1;
  for (const Column& column : columns) {
    int own = 0, wilds = 0;
    for (const int shown : column) {
      own += shown == symbol;
      wilds += shown == wild_;
    }
    if (own + wilds == 0) break;
    ++way.count;
    way.ways *= own + wilds;
    // Once per reel, however many wilds it shows. With a pay of 5, wildTimes_ of 2 and reels with
    // 1, 2 and 1 fitting cells, one of them wild, the way pays 5 * 2 * 2 = 20.
    if (wilds > 0) times *= wildTimes_;
  }
  if (way.count > 0) way.multiple = forCount(paytable_.at(symbol), way.count) * way.ways * times;
  return way;
}

}  // namespace practice
