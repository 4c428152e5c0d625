/*
 * Passes the typed line, unchecked, to the callback of the latest ask and leaves closing to
 * others.
 */
#include "bank_activity/people/line_entry.h"

#include "engine/widgets/button.h"
#include "engine/widgets/input.h"

void LineEntry::describe(ClassTable<LineEntry>& table) {
  table.base<WindowBase>().field("edit_input", &LineEntry::edit_input_).field("enter_btn", &LineEntry::enter_btn_);
}

void LineEntry::created() {
  // Bound once; take_ is read at each press, so a later ask only has to replace it.
  enter_btn_->click.code = [this] { take_(edit_input_->text()); };
}

void LineEntry::ask(const std::string& text, std::function<void(const std::string&)> take) {
  take_ = std::move(take);
  Open();
  edit_input_->setText(text);
}
