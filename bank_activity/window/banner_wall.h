// The page of the activity "system": the small banners of all that are running. A banner leads to its own tab.
//
// Entries are built, and their pictures fetched, only as far as the player has scrolled. One whose picture can't be had
// makes way for the next.
#pragma once

#include <deque>

#include "bank_activity/window/banner.h"
#include "engine/base/event.h"

struct ACTIVITY;
class ScrollView;

class activitySystemUI : public Component {
public:
  static void describe(ClassTable<activitySystemUI>& table);

  void Open();
  bool isSystemUpdate = true;    // the next opening builds the wall anew
  Hook<void(int idx)> onChoose;  // a position in the list of activities

  void step() override;

private:
  bool isViewFull() const;
  void SetupActivitySystemInfoItemUI(const ACTIVITY& one);
  void layOut() const;

  Ref<Node> item_obj_, item_gird_;
  Ref<ScrollView> scrollview_;
  std::deque<int> activity_queue_;  // the ids of those that are not built yet
};
