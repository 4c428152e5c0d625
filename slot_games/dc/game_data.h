// DC's replies are the kit's; it only adds which of their full wild reels are revealed.
#pragma once

#include "slot/kit/reply/spin_parser.h"

class DC_GameData : public SpinParser {
public:
  static void describe(ClassTable<DC_GameData>&) {}

protected:
  bool readOwn(const JSON& result, SpinData& into) override;
};
