/*
 * Looks up a text by type and key in the table of a folder or of the enclosing window, keeps it
 * with the language it was read for, and writes it to label and input. `Install` reads the table
 * only when that language differs from the present one; `Init` goes through it to fill a format.
 */
#include "shell/root/label_switch_lang.h"

#include "engine/text/label.h"
#include "engine/widgets/input.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_base.h"

std::span<const char* const> choiceNames(UILabelSwitchLang::TYPE) {
  // In the order of `TYPE`, since `Install` uses the value as index; the names are also keys in
  // the table.
  static constexpr const char* names[] = {"message", "button", "format"};
  return names;
}

void UILabelSwitchLang::describe(ClassTable<UILabelSwitchLang>& table) {
  table.field("input", &UILabelSwitchLang::input_)
      .field("bundleName", &UILabelSwitchLang::bundleName_)
      .field("folderName", &UILabelSwitchLang::folderName_)
      .field("keyName", &UILabelSwitchLang::keyName_)
      .field("type", &UILabelSwitchLang::type_);
}

void UILabelSwitchLang::Install(const std::function<void()>& next) {
  if (initLang_ != global().Language) {
    const JSON table = ownTable();
    const JSON::Value& text = table[choiceNames(type_)[static_cast<std::size_t>(type_)]][keyName_];
    // `initLang_` stays as it was, so the next call looks again.
    if (!text.exist()) return;
    initLang_ = global().Language;
    data_str_ = text.str();
  }
  if (type_ != TYPE::format) write(withLineBreaks(data_str_));
  if (next) next();
}

JSON UILabelSwitchLang::ownTable() const {
  if (!folderName_.empty()) {
    return global().tool.tableFor(bundleName_.empty() ? node().bundle() : bundleName_, folderName_);
  }
  const auto* window = node().getInParents<WindowBase>();
  return window ? window->table() : nullptr;
}

void UILabelSwitchLang::write(const std::string& text) const {
  if (Label* label = node().get<Label>()) label->setText(text);
  if (input_) input_->setPlaceholder(text);
}
