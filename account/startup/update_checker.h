// Tells that there is a newer version of the client and offers to get it. The start goes on when the window is closed.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class AuthUI;
class Label;

class updateCheckerUI : public Component {
public:
  static void describe(ClassTable<updateCheckerUI>& table);

  void InitResult(const JSON& result) { data_ = result; }  // the gate's answer
  void Open(std::function<void()> next);

  void ClickClose();
  void ClickUpdate();

private:
  void SetFontSize(std::size_t idx);

  Ref<Node> view_;
  Ref<AuthUI> auth_;
  std::vector<Ref<Label>> labels_;  // message, tip and the two buttons
  std::vector<int> msgFontSize_, tipFontSize_, btnFontSize_;  // for Chinese and others, English, Vietnamese
  JSON data_ = nullptr;
  std::function<void()> CloseEvent_;
};
