/*
 * Fits the scrolled sheet to the length of its text, then opens the window at the start of it.
 */
#include "social/service_info_ui.h"

#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"
#include "shell/common/common_manager.h"

void ServiceInfoUI::describe(ClassTable<ServiceInfoUI>& table) {
  table.base<WindowBase>()
      .field("title_lab", &ServiceInfoUI::title_lab_)
      .field("info_lab", &ServiceInfoUI::info_lab_)
      .field("sheet", &ServiceInfoUI::sheet_);
}

void ServiceInfoUI::show(const std::string& title, const std::string& content) {
  if (auto* window = common().window<ServiceInfoUI>("serviceInfoUI")) window->Init(title, content);
}

void ServiceInfoUI::Init(const std::string& title, const std::string& content) {
  title_lab_->setText(title);
  info_lab_->setText(withLineBreaks(content));
  Node& text = info_lab_->node();
  text.setSize({text.size().x, info_lab_->textSize().y});
  // The text's `y` is negative below the top edge: a height of 300 at -20 gives 340. The label
  // must have its measured height before this.
  sheet_->content->setSize({text.size().x, text.size().y - 2 * text.y()});  // the same margin below as above
  Open();
  sheet_->toStart();
}
