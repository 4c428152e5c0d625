// CK's replies. The reels stop on their "strips"; in a free game, "rp" names for each reel a symbol that fills it, or
// -1. A scatter stays on such a reel and counts, while the lines through it take the reel's symbol.
#pragma once

#include "slot/kit/reply/spin_parser.h"

#include <map>

class CK_GameData : public SpinParser {
public:
  // The "hook" that it gives a spin: its place in the settings' "hookClips".
  enum Roll { Usual = -1, Replace, ReplaceOver3 };
  using Replaced = std::map<int, int>;  // the symbol of each replaced reel

  static void describe(ClassTable<CK_GameData>&) {}
  static Replaced replace(const SpinData& spin);

protected:
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  void fillReel(int reel, int symbol, SlotData& plate) const;
  void fillWholePlate(SpinData& spin) const;
};
