// Six decks, from which a card table deals. A card is 13 × suit + rank − 1.
#pragma once

#include <span>
#include <vector>

class Random;

namespace practice {

class Shoe {
public:
  static constexpr int size = 6 * 52;
  static constexpr int reserve = 26;  // with fewer cards than this, no round begins

  // Takes all cards back and shuffles them.
  void refill(Random& random);
  // Brings that many cards, picked by chance from all that are left, to the front.
  void stir(int count, Random& random);
  void discard(int count);

  std::span<const int> cards() const { return std::span(cards_).subspan(dealt_); }  // the next one first
  int remaining() const { return static_cast<int>(cards().size()); }
  bool isSpent() const { return remaining() < reserve; }

private:
  std::vector<int> cards_;
  std::size_t dealt_ = 0;
};

}  // namespace practice
