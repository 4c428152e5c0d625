#include "profile/list_page.h"

#include "engine/text/label.h"
#include "shell/root/global.h"
#include "shell/root/label_switch_lang.h"

void ListPage::describe(ClassTable<ListPage>& table) {
  table.field("loading_obj", &ListPage::loading_obj_)
      .field("empty_obj", &ListPage::empty_obj_)
      .field("item", &ListPage::item_)
      .field("sheet", &ListPage::sheet_)
      .field("delay", &ListPage::delay_);
}

void ListPage::load(std::function<void()> fetch) {
  show(true);
  after(delay_, ifStillWanted(std::move(fetch)));
}

void ListPage::reopen() {
  show(false);
  sheet_->toStart();
}

void ListPage::close() {
  ++visit_;
  node().hide();
}

void ListPage::show(bool isLoading) {
  ++visit_;
  node().show();
  loading_obj_->setShown(isLoading);
  empty_obj_->setShown(!isLoading && isEmpty_);
  sheet_->node().setShown(!isLoading);
}

void ListPage::setEmptyText(bool isKnown) {
  if (isKnown) empty_obj_->get<UILabelSwitchLang>()->Install();
  else empty_obj_->get<Label>()->setText(global().system_lan_json["tryAgain_msg"]);
}
