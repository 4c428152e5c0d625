// BCGM's replies are the kit's, but their "free" may list under "wild" where wilds fall. The server numbers these
// places in its own way: "wildPosConversion" in game.json has the cell of each. One that is unknown, or no wild on the
// first free plate, doesn't fall.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class BCGM_GameData : public SpinParser {
public:
  static void describe(ClassTable<BCGM_GameData>&) {}

  // The cells of the wilds that fall in this round, in their order; none comes twice.
  const std::vector<int>& isWild() const { return isWild_; }

protected:
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  std::vector<int> isWild_;
};
