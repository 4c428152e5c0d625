/*
 * Draws a board of two rings of lamps and works out what each of the eight stakes wins on it.
 * Every ring gets a first stop, and a bar or a once-more lamp there sets off an event that may add
 * further stops or a train. A board can be written as the "plate" of a reply and read back from
 * it, so pays works alike on fresh boards and on recorded ones. Positions run through both rings,
 * and the ring of a stop follows from its position.
 */
#include "practice/slots/games/sml/lamp_rules.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/weights.h"

namespace practice {
namespace {

// Positions 0 to 23 lie on ring 0 and 24 to 47 on ring 1, so position 30 is lamp 6 of ring 1. The
// bowl is on ring 0.
constexpr int perRing = 24, bowlPosition = 5;
constexpr int firstBar = 14, lastBar = 16, onceMore = 17;  // symbols
constexpr int train = 6, superTrain = 7, failed = 8;       // types
// It covers types 0 to 5 only, so the type must be checked against `train` before it is used as an
// index.
constexpr int extraStops[] = {0, 1, 3, 2, 2, 4};           // by type
constexpr const char* typeKeys[] = {"top", "down"};
constexpr const char* timesKeys[] = {"topX", "downX"};

bool isBar(int symbol) { return symbol >= firstBar && symbol <= lastBar; }
bool isTrain(int type) { return type == train || type == superTrain; }

// Symbols 8 to 13 pay by the level: symbol 9 at level 1 gives 15, symbol 12 at level 2 gives 40.
// `onceMore` lies past the end of the table and would throw, so callers must skip it.
int oddsOf(int symbol, int level) {
  if (symbol < 8 || symbol >= firstBar) return LampRules::payout.at(symbol);
  return LampRules::dynamicPayout.at(level)[symbol < 11 ? 1 : 0];
}

}  // namespace

// "reels" holds the level, the stops of ring 0, a negative number as divider, and the stops of
// ring 1: [2, 5, -1, 30] is level 2 with stops 5 and 30. Positions of 48 and more are dropped,
// which keeps later look-ups by ring within bounds.
LampRules::Board LampRules::Board::of(const JSON& plate) {
  Board board{std::clamp(plate["reels"][0].i(), 0, 2), plate.has("treasure") ? plate["treasure"].i() : 1, {}};
  for (const int ring : {0, 1}) {
    board.rings[ring].type = plate[typeKeys[ring]].i();
    if (plate.has(timesKeys[ring])) board.rings[ring].times = plate[timesKeys[ring]].i();
  }
  for (int place = 1, ring = 0; place < plate["reels"].count(); ++place) {
    const int position = plate["reels"][place].i();
    if (position < 0) ring = 1;
    else if (position < 2 * perRing) board.rings[ring].stops.push_back(position);
  }
  return board;
}

JSON LampRules::Board::plate() const {
  const JSON plate, reels = JSON::Parse({level});
  for (const int ring : {0, 1}) {
    if (ring == 1) reels.Add(-1);
    for (const int stop : rings[ring].stops) reels.Add(stop);
    plate.Add(typeKeys[ring], rings[ring].type);
    // A factor of 1 is left out, since `of` puts 1 where the key is missing.
    if (rings[ring].times != 1) plate.Add(timesKeys[ring], rings[ring].times);
  }
  plate.Add("reels", reels);
  if (hasBowl()) plate.Add("treasure", treasure);
  return plate;
}

bool LampRules::Board::hasTrain() const { return isTrain(rings[0].type) || isTrain(rings[1].type); }
// Only the first stop opens the bowl; an extra stop on the same lamp does not count.
bool LampRules::Board::hasBowl() const { return !rings[0].stops.empty() && rings[0].stops.front() == bowlPosition; }

LampRules::LampRules(const JSON& game, const JSON& weights)
    : symbols_(numbersOf(game["own"]["mPathObjNum"].json())),
      levels_(numbersOf(weights["levels"].json())),
      afterOnceMore_(numbersOf(weights["typesAfterOnceMore"].json())),
      afterBar_(numbersOf(weights["typesAfterBar"].json())),
      trainTimes_(numbersOf(weights["trainTimes"].json())),
      treasures_(numbersOf(weights["treasuresInFives"].json())) {
  for (int position = 0; position < std::ssize(symbols_); ++position) {
    const int symbol = symbols_[position], weight = weights["lampOfSymbol"][symbol].i();
    firsts_.at(position / perRing).push_back(weight);
    // Bars and once-more lamps weigh nothing as extra stops, so an extra stop cannot set off
    // another event.
    extras_.at(position / perRing).push_back(symbol < firstBar ? weight : 0);
  }
}

int LampRules::drawStop(int ring, bool isExtra, Random& random) const {
  return ring * perRing + drawFrom(isExtra ? extras_[ring] : firsts_[ring], random);
}

LampRules::Board LampRules::draw(Random& random) const {
  Board board{drawFrom(levels_, random), 0, {}};
  // Ring 0 is finished, event included, before ring 1 begins. The check for trains in drawEvent
  // relies on this: ring 1 must see the bowl or a train of ring 0.
  for (const int ring : {0, 1}) {
    board.rings[ring].stops.push_back(drawStop(ring, false, random));
    drawEvent(board, ring, random);
  }
  if (board.hasBowl()) board.treasure = 5 * drawFrom(treasures_, random);
  return board;
}

void LampRules::drawEvent(Board& board, int ring, Random& random) const {
  Ring& own = board.rings[ring];
  const int symbol = symbols_.at(own.stops.front());
  if (symbol != onceMore && !isBar(symbol)) return;
  const int type = drawFrom(symbol == onceMore ? afterOnceMore_ : afterBar_, random);
  // A board has one train at most, and none beside the bowl; a train drawn against this becomes
  // `failed` and adds no stops.
  own.type = isTrain(type) && (board.hasTrain() || board.hasBowl()) ? failed : type;
  if (isTrain(own.type)) return drawCars(board, ring, random);
  for (int left = own.type < train ? extraStops[own.type] : 0; left > 0; --left) {
    own.stops.push_back(drawStop(ring, true, random));
  }
}

// The cars stand on neighbouring lamps, the locomotive in front, and none on a bar or the bowl.
void LampRules::drawCars(Board& board, int ring, Random& random) const {
  // A super train runs on the other ring, yet its cars are listed among the stops of the ring that
  // sent it.
  const int reached = board.rings[ring].type == superTrain ? 1 - ring : ring;
  const auto isBarred = [this](int position) { return isBar(symbols_.at(position)) || position == bowlPosition; };
  std::vector<int> cars(static_cast<std::size_t>(random.whole(3, 7)));
  // If one car stands on a barred lamp, the whole train is placed anew with the same number of
  // cars.
  do {
    // The added turn keeps `lamp` from going below zero as it counts down: three cars from lamp 1
    // take 25, 24, 23, which are lamps 1, 0 and 23.
    int lamp = perRing + random.whole(0, perRing);
    for (int& car : cars) car = reached * perRing + lamp-- % perRing;
  } while (std::ranges::any_of(cars, isBarred));
  board.rings[ring].stops.insert(board.rings[ring].stops.end(), cars.begin(), cars.end());
  // The factor goes to the ring where the cars stand, because pays looks it up by the position of
  // a stop.
  board.rings[reached].times = drawFrom(trainTimes_, random);
}

LampRules::Bets LampRules::pays(const Board& board) const {
  Bets pays;
  // The treasure goes to all eight symbols alike, and the stops add to it.
  pays.fill(board.hasBowl() ? board.treasure : 0);
  for (const Ring& ring : board.rings) {
    for (std::size_t stop = 0; stop < ring.stops.size(); ++stop) {
      const int position = ring.stops[stop], symbol = symbols_.at(position);
      if (symbol > lastBar) continue;
      // The first stop pays plainly, and only extra stops take the factor. Symbol 9 at level 1
      // with a factor of 3 adds 15 * 3 = 45 to place 2, as 9 % 7 is 2; all bars share place 7.
      const int times = stop == 0 ? 1 : board.rings[position / perRing].times;
      pays[isBar(symbol) ? 7 : symbol % 7] += oddsOf(symbol, board.level) * times;
    }
  }
  return pays;
}

}  // namespace practice
