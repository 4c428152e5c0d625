// How HB draws its plates: a stop on each reel's strip. Where the wilds of the middle reels win a line by growing over
// their reels, the plate is paid and listed as grown.
#pragma once

#include "practice/slots/kit/column_rules.h"

namespace practice {

class TigerRules {
public:
  explicit TigerRules(const JSON& game) : columns_(game), wild_(game["wild"].i()) {}

  JSON drawSpin(bool free, Random& random) const;
  JSON draw(Random& random) const;  // its "spinResult"

private:
  ColumnRules::Numbers grown(const ColumnRules::Numbers& symbols) const;

  ColumnRules columns_;
  int wild_;
};

}  // namespace practice
