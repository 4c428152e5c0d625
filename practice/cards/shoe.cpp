/*
 * Deals by moving dealt_ forward over one vector, so dealt cards stay in it until refill() starts
 * anew. stir() is a Fisher-Yates shuffle that stops after `count` places and leaves dealt cards
 * alone.
 */
#include "practice/cards/shoe.h"

#include <algorithm>

#include "engine/time/random.h"

namespace practice {

void Shoe::refill(Random& random) {
  cards_.clear();
  dealt_ = 0;
  for (int card = 0; card < size; ++card) cards_.push_back(card % 52);
  stir(size, random);
}

void Shoe::stir(int count, Random& random) {
  const auto front = cards_.end() - remaining();
  for (int place = 0; place < std::min(count, remaining()); ++place) {
    std::iter_swap(front + place, front + random.whole(place, remaining()));
  }
}

void Shoe::discard(int count) { dealt_ += static_cast<std::size_t>(std::clamp(count, 0, remaining())); }

}  // namespace practice
