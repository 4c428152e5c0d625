// FJ's replies. The reels stop on their "strips", and "line" pays that plate. With "aft" it then changes into "reels",
// which "line2" and a prize of the whole plate are for.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class FJ_GameData : public SpinParser {
public:
  static void describe(ClassTable<FJ_GameData>&) {}

protected:
  bool readOwn(const JSON& result, SpinData& into) override;
};
