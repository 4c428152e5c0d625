// GB's replies. Scatters count only up to the first reel without one. A free game may have "god" among its ways, which
// becomes the spin's `multiplier`, and the prize "red". Prizes are shown in the order scatter, envelopes, ways.
//
// Under "own" in game.json, "redIDX" is the symbol of the envelope.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class GB_GameData : public SpinParser {
public:
  static constexpr int redPrize = 4;  // its `type`; its cells are the envelopes on the first and the last reel
  static void describe(ClassTable<GB_GameData>&) {}

  // Of the spin that is shown; none without one.
  const SlotData::Prize* red() const;

private:
  bool readOwn(const JSON& result, SpinData& into) override;
  void keepScattersInARow(SlotData& plate) const;
  void readRed(const JSON::Value& red, SlotData& plate) const;
};
