/*
 * Lets the player pick a language and asks for confirmation before it takes effect. The button
 * reads the language table once, when it is created, and hands the names to the list on opening.
 * What comes back is an index into that same order; it travels from row to list to button, which
 * asks only if the choice differs from the present one. A confirmed choice goes on as a language
 * code to the reload.
 */
#include "account/startup/switch_language.h"

#include "engine/text/label.h"
#include "shell/root/global.h"
#include "shell/root/language_manager.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

// ---- a row

void authSwitchLanguageItemUI::describe(ClassTable<authSwitchLanguageItemUI>& table) {
  table.field("focus_obj", &authSwitchLanguageItemUI::focus_obj_)
      .field("value_lab", &authSwitchLanguageItemUI::value_lab_)
      .operation("onClickBtn", &authSwitchLanguageItemUI::onClickBtn);
}

void authSwitchLanguageItemUI::Init(int idx, const std::string& showString, std::function<void(int)> callback,
                                    bool setFocus) {
  idx_ = idx;
  clickEvent_ = std::move(callback);
  focus_obj_->setShown(setFocus);
  value_lab_->setText(showString);
}

void authSwitchLanguageItemUI::onClickBtn() {
  // Calls a copy, so that the running function survives if the call leads to a new Init of this
  // row.
  if (const auto event = clickEvent_) event(idx_);
}

// ---- the list

void authSwitchLanguageUI::describe(ClassTable<authSwitchLanguageUI>& table) {
  table.field("window", &authSwitchLanguageUI::window_)
      .field("item_obj", &authSwitchLanguageUI::item_obj_)
      .operation("clickCloseWindow", &authSwitchLanguageUI::clickCloseWindow);
}

void authSwitchLanguageUI::Open(const std::vector<std::string>& names, std::function<void(int)> callback,
                                int targetIDX) {
  // An opening during another one is ignored, so the first caller's callback and highlighted row
  // stay in force.
  if (state_ != STATE::CLOSE) return;
  state_ = STATE::IDLE;
  callback_ = std::move(callback);
  targetIDX_ = targetIDX;
  window_->show();
  rows_.fill(*item_obj_, names.size(), [&](authSwitchLanguageItemUI& row, int idx) {
    row.Init(idx, names[static_cast<std::size_t>(idx)], [this](int chosen) { choose(chosen); }, idx == targetIDX);
  });
}

void authSwitchLanguageUI::choose(int idx) {
  // Only the first answer counts. While callback_ runs, the state is CHOOSE, so another click, a
  // close or a new Open has no effect until the window is hidden.
  if (state_ != STATE::IDLE) return;
  state_ = STATE::CHOOSE;
  callback_(idx);
  window_->hide();
  state_ = STATE::CLOSE;
}

// ---- the button

void authCheckLanguageUI::describe(ClassTable<authCheckLanguageUI>& table) {
  table.field("switchLanguageUI", &authCheckLanguageUI::switchLanguageUI_)
      .field("language_lab", &authCheckLanguageUI::language_lab_)
      .operation("Open", &authCheckLanguageUI::Open);
}

void authCheckLanguageUI::created() {
  for (const auto& [position, entry] : global().tool.GetConfig("languages")) {
    // The size before the push is the index that this entry is about to get: with two languages
    // stored, a match on the third sets 2. Without a match it stays 0, and the first language is
    // named.
    if (entry["lan"].str() == global().Language) targetIDX_ = static_cast<int>(languages_.size());
    languages_.push_back({entry["name"].str(), entry["lan"].str()});
  }
  if (!languages_.empty()) language_lab_->setText(languages_[static_cast<std::size_t>(targetIDX_)].name);
}

void authCheckLanguageUI::Open() {
  std::vector<std::string> names;
  for (const Language& one : languages_) names.push_back(one.name);
  switchLanguageUI_->Open(names, [this](int idx) { chooseCallback(idx); }, targetIDX_);
}

void authCheckLanguageUI::chooseCallback(int idx) {
  // Closing the list answers with the present index, which ends here without a question.
  if (idx < 0 || idx == targetIDX_) return;
  const Language chosen = languages_[static_cast<std::size_t>(idx)];
  const TextTable texts = global().tool.texts("", "switchLanguageUI");
  // The answer comes later, so the entry is captured by value.
  WindowManager::Confirm(*this, texts.format("checkAgain_format", chosen.name), [chosen](bool ok) {
    if (ok) reLoadAuth(chosen.lan);
  });
}

// The language changes behind the loading screen. Until then this scene goes on, and would fetch content of both.
void authCheckLanguageUI::reLoadAuth(const std::string& lan) {
  global().uiGoToGate({{"lan", 1}}, [lan] { global().lanManager.setLanguage(lan); });
}
