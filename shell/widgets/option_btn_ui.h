// The right side of a row of settings: a switch, a button or a text.
//
//   music->InstallBtn(isOn, [this](int wanted, OptionBtnUI::Done done) { …; done(granted); });
//
// After a press it ignores further ones until its callback has called `done`. A switch flips at once and then shows
// what `done` is given (1: on), so a caller refuses a change by answering with the old value.
#pragma once

#include "engine/layouts/component_class.h"

class Button;
class Label;

class OptionBtnUI : public Component {
public:
  enum class BTNTYPE { BOOL, ACTION, MSG };
  using Done = std::function<void(int value)>;
  using Callback = std::function<void(int value, Done done)>;

  static void describe(ClassTable<OptionBtnUI>& table);

  // `msg` has the title of a button, the titles of a switch (on, off) or the text; what it lacks stays as it is.
  void InstallBtn(BTNTYPE type, bool isOn, bool button_enable, const std::vector<std::string>& msg, Callback next);
  void InstallBtn(BTNTYPE type, Callback next) { InstallBtn(type, false, true, {}, std::move(next)); }
  void InstallBtn(std::same_as<bool> auto isOn, Callback next) {
    InstallBtn(BTNTYPE::BOOL, isOn, true, {}, std::move(next));
  }
  void InstallBtn(const std::string& msg, Callback next) {
    InstallBtn(BTNTYPE::MSG, false, false, {msg}, std::move(next));
  }
  void InstallBtn(Callback next) { InstallBtn(BTNTYPE::ACTION, std::move(next)); }

  bool nowBoolean() const { return default_opt_; }
  void setBoolView(bool enabled);  // without the callback

  void ClickBtnEvent();
  void clickBool();

  void created() override;

private:
  void ask(int value, bool showsAnswer);

  Ref<Button> action_btn_;
  Ref<Node> bool_btn_;
  Ref<Node> open_obj_, close_obj_;  // the two looks of the switch
  Ref<Label> actionBtnTitle_lab_, openBtnTitle_lab_, closeBtnTitle_lab_, msg_lab_;
  std::vector<Colour> colors_{{}, {0.6f, 0.6f, 0.6f, 1}};  // of the button's title: usable, or not

  Callback callback_;
  bool default_opt_ = false;
  bool isLoading_ = false;
};
