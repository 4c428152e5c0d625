/*
 * Measures the text, fits the plate to it and then shows either the slim edge or the box.
 */
#include "shell/windows/notice.h"

#include "engine/text/label.h"
#include "engine/widgets/anchor.h"
#include "shell/windows/dimmer.h"

void Notice::describe(ClassTable<Notice>& table) {
  table.field("box", &Notice::box_)
      .field("edge", &Notice::edge_)
      .field("plate", &Notice::plate_)
      .field("notice_lab", &Notice::notice_lab_);
}

void Notice::show(const std::string& text, bool leavesScreenFree) {
  constexpr float margin = 48, belowTopBar = 82, aboveWindows = 0;
  notice_lab_->setText(text);
  // A text 400 wide needs a plate of 496.
  const float width = notice_lab_->textSize().x + 2 * margin;
  // A text that is too wide for the edge or has a line break goes into the box.
  const bool isSlim = leavesScreenFree && width <= edge_->size().x && text.find('\n') == std::string::npos;
  plate_->setSize({width, plate_->size().y});
  edge_->get<Anchor>()->top = Dimmer::isScreenDark() ? aboveWindows : belowTopBar;
  edge_->setShown(isSlim);
  box_->setShown(!isSlim);
}
