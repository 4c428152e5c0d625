// Writes a text of the player's language on the label of its node, and on the input that it belongs to as placeholder.
//
//   <Label/><UILabelSwitchLang folderName="Top" keyName="exit_btn" type="button"/>
//
// It does so when its layout is loaded. A text that the table lacks leaves the label as the layout has it.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/text/format.h"

#include <functional>

class Input;
class JSON;
class Label;

class UILabelSwitchLang : public Component {
public:
  enum class TYPE { message, button, format };
  static void describe(ClassTable<UILabelSwitchLang>& table);

  // Writes the text, if the language has changed since the last time. A format is only made ready: `Init` writes it.
  // `next` is called if there is such a text.
  void Install(const std::function<void()>& next = {});
  // Writes a format with its places filled.
  template <class... Values> void Init(const Values&... values) {
    Install([&] { write(formatText(data_str_, values...)); });
  }

  void created() override { Install(); }

private:
  JSON ownTable() const;
  void write(const std::string& text) const;

  Ref<Input> input_;
  std::string bundleName_;  // the bundle with the table; empty: that of its layout
  std::string folderName_;  // the table; empty: that of the window it lies in (`WindowBase`)
  std::string keyName_;
  TYPE type_ = TYPE::message;

  std::string data_str_, initLang_;
};

std::span<const char* const> choiceNames(UILabelSwitchLang::TYPE);
