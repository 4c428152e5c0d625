// What passes on a column reel: its strip, and the fillers that hide a jump on it.
#pragma once

#include <functional>
#include <set>
#include <vector>

class Random;

// A strip without the symbols that its reel passes over. One that would be left empty stays whole.
class ShownStrip {
public:
  // The strip must not be empty.
  ShownStrip(const std::vector<int>& strip, const std::function<bool(int symbol)>& shows);

  const std::vector<int>& symbols() const { return symbols_; }
  // The place here of the first symbol that is shown from a position of the whole strip on.
  int placeOf(int position) const;
  // So many symbols from a place downwards. Positions and places count round their strips, in both directions.
  std::vector<int> read(int place, int count) const;

private:
  std::vector<int> symbols_, places_;
};

// The fillers of one reel in one spin. None comes twice, nor beside its like.
class Fillers {
public:
  // They are the symbols from 0 to `kinds` - 1. If any are `hidden`, fillers stand in for those alone.
  Fillers(int kinds, Random& random, std::vector<int> hidden = {});

  // Puts them in the place of the last `count` of `coming`, which are the first to come in behind `lastShown`. When
  // none is left, the strip's own symbol stays.
  void cover(std::vector<int>& coming, int count, const std::vector<int>& lastShown);

private:
  int kinds_, next_;
  std::vector<int> hidden_;
  std::set<int> taken_;
};
