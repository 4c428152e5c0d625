// The locks over the three closed rows in the free games of DZ, and the count of ways beside them.
//
// Each lock counts the balls that it still needs. It flashes at 0, but stays until the server opens its row.
// A lock is a node with the children "shutter", "count", "collect", "shine" and "broken".
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class RollNumber;
class SlotScene;

class DZ_UnLockController : public Component {
public:
  static void describe(ClassTable<DZ_UnLockController>& table);

  Hook<void()> bursts;  // a row's lock is breaking

  // `unlockNum` has the balls that each row needs, from the top.
  void OpenLock(std::vector<int> unlockNum);
  void CloseAllLock();
  int closedRows() const { return closed_; }

  // The balls of one reel fly to the lowest lock, from these places of the plate, and count for all of them.
  Routine jumpBalls(SlotScene& scene, std::vector<Vec2> places);
  // Opens the lowest closed row.
  Routine unlockRow(SlotScene& scene);

private:
  void SetBallNum(int balls);
  Node& partOf(int row, const char* name) const { return *rollLock_[row]->findDescendant(name); }
  double ways() const;

  std::vector<Ref<Node>> rollLock_, balls_;
  Ref<RollNumber> ways_;
  std::vector<int> nowLockNum_;
  int closed_ = 0;
};
