// What makes a round more than one plate: free games, a ring bonus, respins, a second draw.
//
// After each show the round asks its features, the innermost first, whether it goes on. The one that says so has the
// machine: it may play scenes of its own, wait for the player or send a request. It gives the machine back with the
// round's `playFeaturePlate`, after whose show it is asked again, or with `featureOver`. One without the
// plate reports its own rounds through `FreeStartRoll` and `FreeStartAni`.
#pragma once

#include "engine/nodes/component.h"
#include "slot/bar/bar_state.h"

class SlotScene;

class Feature : public Component {
public:
  virtual void Install(SlotScene& scene) = 0;

  // How the bar is told of it: as `haveFree` or `haveBonus`; null if it is not told.
  virtual bool RoundReport::*flag() const = 0;
  // Whether this round has won it, be it still ahead or over.
  virtual bool isWon() const = 0;
  virtual bool goesOn() const = 0;
  virtual Routine goOn() = 0;
  // A stop request, while it counts a win of its own.
  virtual void skipCount() {}

  // Leaves nothing of itself on the machine, wherever it was broken off.
  virtual void reset() = 0;
};
