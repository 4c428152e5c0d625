// Ties the progress bar on the same node to a scroll view: each follows the other. The thumb is as long as the part of
// the content that can be seen, and hidden while all of it fits.
#pragma once

#include "engine/widgets/progress_bar.h"
#include "engine/widgets/scroll_view.h"

class ScrollBar : public Component {
public:
  static void describe(ClassTable<ScrollBar>& table) { table.field("view", &ScrollBar::view); }

  Ref<ScrollView> view;

  void lateStep() override;

private:
  void fitThumb(ProgressBar& bar, float hidden) const;

  float shown_ = 0;  // the value that this component has set
};
