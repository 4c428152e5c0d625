/*
 * Turns a strip into what a column shows, and hides the jump to the result behind symbols that do
 * not repeat. Positions of the whole strip are mapped to places among the shown symbols, and
 * reading wraps at both ends.
 */
#include "slot/kit/reels/reel_strip.h"

#include "engine/time/random.h"

#include <algorithm>

namespace {

int itemAround(const std::vector<int>& list, int place) {
  const int length = static_cast<int>(list.size());
  // The remainder of a negative place is negative, hence the added length: with 5 items, -1 gives
  // 4, the last.
  return list[(place % length + length) % length];
}

}  // namespace

ShownStrip::ShownStrip(const std::vector<int>& strip, const std::function<bool(int)>& shows) {
  const bool showsAny = std::ranges::any_of(strip, shows);
  for (const int symbol : strip) {
    // Noted before the symbol is added, so a hidden one points to the next shown. If 9 is hidden
    // in {4, 9, 5}, the places are {0, 1, 1}; behind the last shown symbol the place wraps to the
    // first.
    places_.push_back(static_cast<int>(symbols_.size()));
    if (!showsAny || shows(symbol)) symbols_.push_back(symbol);
  }
}

int ShownStrip::placeOf(int position) const { return itemAround(places_, position); }

std::vector<int> ShownStrip::read(int place, int count) const {
  std::vector<int> found;
  for (int step = 0; step < count; ++step) found.push_back(itemAround(symbols_, place + step));
  return found;
}

Fillers::Fillers(int kinds, Random& random, std::vector<int> hidden)
    : kinds_(kinds), next_(random.whole(0, kinds)), hidden_(std::move(hidden)) {}

void Fillers::cover(std::vector<int>& coming, int count, const std::vector<int>& lastShown) {
  constexpr int neighbours = 2;
  const int first = std::max(static_cast<int>(coming.size()) - count, 0);
  taken_.insert(lastShown.begin(), lastShown.end());
  // The two symbols that follow the fillers count as taken, so none of the fillers matches them.
  taken_.insert(coming.begin() + std::max(first - neighbours, 0), coming.begin() + first);
  for (int place = first; place < std::ssize(coming); ++place) {
    if (!hidden_.empty() && std::ranges::count(hidden_, coming[place]) == 0) continue;
    for (int tries = 0; tries < kinds_; ++tries, next_ = (next_ + 1) % kinds_) {
      // `insert` fails for a symbol already used or seen nearby, and the next kind is tried, each
      // at most once.
      if (!taken_.insert(next_).second) continue;
      coming[place] = next_;
      break;
    }
  }
}
