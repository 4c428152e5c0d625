// KSJ's replies. The scatter on the last reel of the paid spin is the colour of its free games, and all scatters that
// land there from the third reel on take it. "replace" has the colours of those that only roll past on the last reel.
#pragma once

#include "slot/kit/reply/spin_parser.h"

#include <map>

class KSJ_GameData : public SpinParser {
public:
  static constexpr int redScatterIDX = 21, purpleScatterIDX = 22, goldScatterIDX = 23;
  static constexpr int colourReel = 4, firstScatterReel = 2;

  static void describe(ClassTable<KSJ_GameData>&) {}

  // Gold goes before purple, and that before red.
  int freeGameScatterNum() const { return freeGameScatterNum_; }
  // Gives its scatters the colours in which they roll past in the current spin.
  void colourStrip(int reel, std::vector<int>& strip) const;

protected:
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  void readColours(const SpinData& paid);
  void colourPlate(SlotData& plate) const;

  int freeGameScatterNum_ = redScatterIDX;
  std::map<int, int> scatterPos_;  // a symbol for some positions of the last reel's strip
};
