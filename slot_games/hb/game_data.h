// HB's replies list the symbols that count, and name the stops at which the reels land before their wilds grow.
// Its scatter is the first prize to be shown, and a whole plate is not among them: it has only its own step.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class HB_GameData : public SpinParser {
public:
  static void describe(ClassTable<HB_GameData>&) {}

protected:
  bool readOwn(const JSON& result, SpinData& into) override;
};
