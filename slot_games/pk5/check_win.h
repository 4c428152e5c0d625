// What PK5 shows of a win. Each hand lights its place on the board and blinks. A big one first darkens the stage for
// its own banner, and a royal flush sets the lamps round the board running.
//
// It also shows the two tips: how to begin, and how to go on after the deal.
#pragma once

#include "engine/base/geometry.h"
#include "slot/kit/poker/poker_show.h"

class PK5_HoldCard;
class Sprite;

class PK5_Main_CheckWin : public PokerShow {
public:
  static void describe(ClassTable<PK5_Main_CheckWin>& table);

  void betChanged(int level) override;
  void step() override;

protected:
  Routine present() override;
  void clear() override;

private:
  Routine PlayBigwinAnim();
  void StartFlash();

  Ref<PK5_HoldCard> holdCard_;
  Ref<Node> dealTip_, drawTip_, black_, bigPrice_, royalFlushLights_;
  Ref<Label> bigPriceName_;
  Ref<Sprite> bigPriceCrest_;
  Colour flashColour_, topFlashColour_;  // of the frames; the second for the two top hands
};
