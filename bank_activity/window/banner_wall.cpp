/*
 * Builds a scrolling wall of banners bit by bit. Open() refills the queue of ids when the update
 * flag is set, and step() turns ids into entries until the view is full. Scrolling on or losing an
 * entry makes room again, so a later step continues with the queue.
 */
#include "bank_activity/window/banner_wall.h"

#include "engine/layouts/layout.h"
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"
#include "models/activities/activity.h"

void activitySystemUI::describe(ClassTable<activitySystemUI>& table) {
  table.field("item_obj", &activitySystemUI::item_obj_)
      .field("item_gird", &activitySystemUI::item_gird_)
      .field("scrollview", &activitySystemUI::scrollview_);
}

void activitySystemUI::Open() {
  node().show();
  // The flag is cleared as it is read, so further openings keep the entries until it is set again.
  if (!std::exchange(isSystemUpdate, false)) return;
  for (Node* entry : item_gird_->children()) {
    // The template is itself a child of the grid and must survive, as entries are copied from it.
    if (entry != item_obj_.get()) entry->destroy();
  }
  activity_queue_.clear();
  for (const ACTIVITY& one : activity().activity_list) {
    const JSON::Value& path = one.info["miniBanner"];
    if (path.exist() && !path.str().empty()) activity_queue_.push_back(one.activityID);
  }
  layOut();
  scrollview_->toStart();
  step();
}

void activitySystemUI::step() {
  while (!activity_queue_.empty() && !isViewFull()) {
    // The list may have changed since the id was queued; an activity that has gone or is hidden is
    // dropped.
    const int idx = activity().indexOf(activity_queue_.front());
    activity_queue_.pop_front();
    if (idx < 0 || !activity().isVisible(activity().activity_list[idx])) continue;
    SetupActivitySystemInfoItemUI(activity().activity_list[idx]);
  }
}

// Whole rows reach beyond its lower edge, so that there is always something to scroll to.
bool activitySystemUI::isViewFull() const {
  const Grid& grid = *item_gird_->get<Grid>();
  // One child is the template. With 3 per line, 8 children are 7 entries and so 2 whole rows; the
  // unfinished third doesn't count.
  const int wholeRows = (item_gird_->childCount() - 1) / grid.perLine;
  return static_cast<float>(wholeRows) * grid.cell.y > scrollview_->node().size().y + std::abs(scrollview_->offset());
}

void activitySystemUI::SetupActivitySystemInfoItemUI(const ACTIVITY& one) {
  Node& entry = copyOf(*item_obj_);
  entry.setName("banner_" + std::to_string(one.activityID));
  // The id is kept and its position looked up at the click, since positions can shift.
  entry.get<Button>()->click.code = [this, id = one.activityID] { onChoose(activity().indexOf(id)); };
  entry.show();
  Banner& banner = *entry.get<Banner>();
  banner.wait(one.title);
  layOut();
  activity().getMiniBanner(banner, one, [this, &banner, title = one.title](const PicturePtr& picture) {
    if (picture) return banner.show(title, picture);
    banner.node().destroy();
    layOut();
  });
}

void activitySystemUI::layOut() const { item_gird_->get<Grid>()->layOut(); }
