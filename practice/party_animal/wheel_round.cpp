/*
 * Deals the colours and payouts of a round, draws its result and tells what each area pays. deal()
 * has to come before draw(), which divides by the payouts, and pays() and record() then read what
 * was drawn. A wish replaces parts of the random result and must have passed isWish() unless it is
 * empty.
 */
#include "practice/party_animal/wheel_round.h"

#include <algorithm>
#include <numeric>
#include <sstream>
#include <vector>

namespace practice {
namespace {

// In the order of Kind, since the position found here is cast to it.
constexpr const char* kindNames[] = {"plain", "double", "betDouble", "threeDragons", "fourWinds", "grandSlam"};

template <class Row> void shuffle(Row& row, Random& random) {
  for (std::size_t left = row.size(); left > 1; --left) {
    std::swap(row[left - 1], row[static_cast<std::size_t>(random.whole(0, static_cast<int>(left)))]);
  }
}

// Gives a place with a chance in proportion to its weight. With weights 4, 4, 1 and a draw of 5,
// taking off 4 leaves 1, taking off 4 more ends below 0, so place 1 comes up. The last place is
// the limit, even if rounding leaves a rest.
int pick(const std::vector<double>& weights, Random& random) {
  double left = random.real(0, std::reduce(weights.begin(), weights.end()));
  std::size_t place = 0;
  while (place + 1 < weights.size() && (left -= weights[place]) > 0) ++place;
  return static_cast<int>(place);
}

// -1 for a name that there isn't.
int kindNamed(const std::string& name) {
  const auto found = std::ranges::find(kindNames, name);
  return found == std::end(kindNames) ? -1 : static_cast<int>(found - kindNames);
}

}  // namespace

void WheelRound::deal(Random& random) {
  // Four tickets of each colour are certain, so the search in draw() finds one for any colour.
  color = "000011112222";
  while (color.size() < 24) color += static_cast<char>('0' + random.whole(0, 3));
  shuffle(color, random);

  std::array<std::array<int, 3>, 4> byAnimal{{{4, 5, 6}, {7, 8, 11}, {13, 17, 23}, {25, 32, 40}}};
  for (auto& colours : byAnimal) shuffle(colours, random);
  // Each animal keeps its three payouts, and the shuffle decides which colour gets which. Area 6
  // is animal 2 in colour 1.
  for (std::size_t area = 0; area < firstSign; ++area) payout[area] = byAnimal[area % 4][area / 4];
  payout[firstSign] = payout[firstSign + 1] = 2;
  payout[firstSign + 2] = 8;
}

bool WheelRound::isWish(const std::string& wish) {
  std::istringstream words(wish);
  std::string name;
  int wantedRow = 0, wantedCell = 0;
  // Missing numbers stay 0 and pass, so a kind's name alone is a wish. An empty text is not.
  words >> name >> wantedRow >> wantedCell;
  return kindNamed(name) >= 0 && wantedRow >= 0 && wantedRow < 3 && wantedCell >= 0 && wantedCell < 4;
}

void WheelRound::draw(Random& random, const std::string& wish) {
  std::vector<double> chances;
  // An area that pays 4 comes up ten times as often as one that pays 40.
  for (std::size_t area = 0; area < firstSign; ++area) chances.push_back(1.0 / payout[area]);
  const int drawn = pick(chances, random);
  // The weights add up to 100, so they are percentages.
  kind = static_cast<Kind>(pick({89.9, 4, 4, 1.5, 0.5, 0.1}, random));
  row = drawn / 4;
  cell = drawn % 4;
  sign = pick({4, 4, 1}, random);

  std::istringstream words(wish);
  if (std::string name; words >> name) kind = static_cast<Kind>(kindNamed(name));
  if (int wanted = 0; words >> wanted) row = wanted;
  if (int wanted = 0; words >> wanted) cell = wanted;

  winFlag = {};
  winFlag[static_cast<std::size_t>(firstSign + sign)] = 1;
  for (int area = 0; area < firstSign; ++area) {
    if (!wins(area) || (kind == GrandSlam && area % 4 != 3)) continue;
    const auto from = static_cast<std::size_t>(random.whole(0, 24));
    // Doubling the colours lets the search run past the end: from 20 it may find 26, which is
    // ticket 2 and flag 3. The 1 is added because 0 means no win.
    const std::size_t ticket = (color + color).find(static_cast<char>('0' + area / 4), from) % color.size();
    winFlag[static_cast<std::size_t>(area)] = static_cast<int>(ticket) + 1;
  }
}

bool WheelRound::wins(int area) const {
  if (area >= firstSign) return area - firstSign == sign;
  const bool hasColour = area / 4 == row || kind == ThreeDragons || kind == GrandSlam;
  const bool hasAnimal = area % 4 == cell || kind == FourWinds || kind == GrandSlam;
  return hasColour && hasAnimal;
}

int WheelRound::pays(int area) const {
  const bool multiplies = kind == Double || (kind == BetDouble && area < firstSign);
  // BetDouble leaves the signs at their plain payout, Double raises them as well.
  return wins(area) ? payout[static_cast<std::size_t>(area)] * (multiplies ? extra : 1) : 0;
}

JSON WheelRound::record() const {
  return JSON::Parse({static_cast<int>(kind), JSON::Parse({row, cell}), JSON::Parse({3, sign})});
}

}  // namespace practice
