// What line games on column reels share, from their "game.json": where the reels stop, what the lines pay from the
// left, and what a whole plate and the scatters give. "stripOfCell" and "freeStripOfCell" name a strip for each reel.
#pragma once

#include "practice/slots/kit/line_rules.h"

namespace practice {

class ColumnRules {
public:
  using Numbers = std::vector<int>;
  struct Plate {
    std::vector<Numbers> stops;  // for each reel: strip, start, stop
    Numbers symbols;             // row by row
  };

  explicit ColumnRules(const JSON& game);

  const LineRules& lines() const { return lines_; }
  int reels() const { return lines_.reels(); }
  int rows() const { return rows_; }

  Plate draw(bool free, Random& random) const;
  // A stop on one of these strips for each reel, and what stands there.
  Plate drawOn(const std::vector<Numbers>& strips, const Numbers& stripOfReel, Random& random) const;
  // The symbols at the "strips" of a reply; none if one of them is unknown.
  Numbers symbolsAt(const JSON& stops) const;
  // As replies list them: reel by reel.
  JSON reelsOf(const Numbers& symbols) const;

  // {"win", "id"} if wilds and one symbol fill the plate, else no document.
  JSON allPlateOf(const Numbers& symbols) const;
  int scatterWinOf(const Numbers& symbols) const;  // in total bets
  int freeGamesOf(const Numbers& symbols) const;

private:
  Numbers read(const std::vector<Numbers>& strips, const std::vector<Numbers>& stops) const;
  int scattersOf(const Numbers& symbols) const;

  LineRules lines_;
  int rows_, wild_, scatter_;
  Numbers stripOfReel_, freeStripOfReel_, allPlate_, scatterPays_, freeGames_;
  std::vector<Numbers> strips_;
};

// The "spinResult" of a round, from the {"plate", "prizes"} of its spins, the paid one first. Each has "free" if it
// wins free games.
JSON resultOfSpins(const std::vector<JSON>& spins);

}  // namespace practice
