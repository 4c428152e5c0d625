/*
 * Switches a button between numbered looks. `created` hands the button to the UIButtonType on its
 * node, which passes on the label and makes the on and off looks where they were left out. Later
 * `setEnable` and `setType` both go through `take`, which has UIButtonType write the look onto the
 * button. Fonts go another way: the `stateChanged` callback picks them from the look that
 * `nowIDX_` names.
 */
#include "shell/ui/ui_button_manager.h"

// ---- button

void UIButtonManager::describe(ClassTable<UIButtonManager>& table) {
  table.base<Button>()
      .operation("setEnable", &UIButtonManager::setEnable)
      .operation("setType", &UIButtonManager::setType);
}

void UIButtonManager::created() {
  Button::created();
  type_ = node().get<UIButtonType>();
  if (type_) type_->OnInit(*this);
}

void UIButtonManager::setEnable(bool enable) { take(enable ? UIButtonType::enabledIDX : UIButtonType::disabledIDX); }

void UIButtonManager::setType(int idx) {
  // Negative numbers are refused, so on and off are reached through `setEnable` alone. With two
  // entries in `types`, 0 and 1 pass and 2 does nothing.
  if (type_ && idx >= 0 && idx < static_cast<int>(type_->types.size())) take(idx);
}

void UIButtonManager::take(int idx) {
  if (!type_ || idx == nowIDX_) return;
  // Stored before the look is applied, because the font callback reads it when the state changes.
  nowIDX_ = idx;
  type_->setType(type_->look(idx));
}

void UIButtonManager::setLabValue(const std::string& text) {
  if (label) label->setText(text);
}

void UIButtonManager::InitLabel(Label& lab) {
  label = lab;
  stateChanged = [this](State now) {
    const auto& fonts = type_->look(nowIDX_).lab_font;
    if (label && fonts.size() >= 4) label->setFont(fonts[now]);
  };
}

// ---- looks

std::span<const char* const> choiceNames(Button::State) {
  static constexpr const char* names[] = {"normal", "hover", "pressed", "disabled"};
  return names;
}

void UIButtonType::Type::describe(RecordTable<Type>& table) {
  table.member("colliderEnabled", &Type::colliderEnabled)
      .member("btn_color", &Type::btn_color)
      .member("lab_color", &Type::lab_color)
      .member("labEffect_color", &Type::labEffect_color)
      .member("lab_font", &Type::lab_font)
      .member("normal", &Type::normal)
      .member("hover", &Type::hover)
      .member("press", &Type::press)
      .member("disabled", &Type::disabled)
      .member("state", &Type::state);
}

void UIButtonType::describe(ClassTable<UIButtonType>& table) {
  table.field("lab", &UIButtonType::lab)
      .field("enabledType", &UIButtonType::enabledType)
      .field("disabledType", &UIButtonType::disabledType)
      .field("types", &UIButtonType::types)
      .field("disabledDefaultColor", &UIButtonType::disabledDefaultColor);
}

const UIButtonType::Type& UIButtonType::look(int idx) const {
  // There is no upper check here, `setType` has made it. A negative number other than -1 gives the
  // disabled look.
  if (idx >= 0) return types[static_cast<std::size_t>(idx)];
  return idx == enabledIDX ? enabledType : disabledType;
}

void UIButtonType::OnInit(UIButtonManager& manager) {
  btnManager_ = manager;
  if (lab) manager.InitLabel(*lab);
  // Alpha 0 marks a look as left out, and the whole look is then replaced, not just its colour.
  if (enabledType.btn_color.a == 0) resetEnabled();
  if (disabledType.btn_color.a == 0) resetDisabled();
}

// What both made looks have in common.
UIButtonType::Type UIButtonType::lookOfButton() const {
  const auto picture = [&](Button::State state) { return btnManager_->look(state).picture; };
  Type look;
  look.normal = picture(Button::Normal);
  look.hover = picture(Button::Hover);
  look.press = picture(Button::Pressed);
  look.disabled = picture(Button::Disabled);
  if (lab) look.labEffect_color = lab->outlineColour();
  return look;
}

void UIButtonType::resetEnabled() {
  enabledType = lookOfButton();
  enabledType.colliderEnabled = true;
  enabledType.btn_color = btnManager_->colour(Button::Normal);
  if (!lab) return;
  enabledType.lab_color = lab->colour();
  // Four copies, since the font callback ignores shorter lists. They bring this font back after a
  // look with other fonts.
  enabledType.lab_font.assign(4, lab->font());
}

void UIButtonType::resetDisabled() {
  disabledType = lookOfButton();
  disabledType.btn_color = btnManager_->colour(Button::Disabled);
  disabledType.lab_color = disabledDefaultColor;
  disabledType.state = Button::Disabled;
}

void UIButtonType::setType(const Type& look) {
  UIButtonManager& button = *btnManager_;
  button.setEnabled(look.colliderEnabled);
  button.setColour(look.state, look.btn_color);
  // A look that cannot be touched colours only its own state, so the made off look leaves the
  // normal colour alone.
  if (look.colliderEnabled) {
    for (const auto state : {Button::Normal, Button::Hover, Button::Pressed}) button.setColour(state, look.btn_color);
  }
  // An empty name keeps the picture the last look set, which need not be the layout's.
  const auto setPicture = [&](Button::State state, const std::string& picture) {
    if (!picture.empty()) button.setPicture(state, picture);
  };
  setPicture(Button::Normal, look.normal);
  setPicture(Button::Hover, look.hover);
  setPicture(Button::Pressed, look.press);
  setPicture(Button::Disabled, look.disabled);
  // The state is entered once its colours and pictures are in place.
  button.setState(look.state);
  if (!button.label) return;
  button.label->setColour(look.lab_color);
  button.label->setOutlineColour(look.labEffect_color);
}
