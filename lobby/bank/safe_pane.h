// One direction of the safe: the amount, and what wallet and safe would hold afterwards.
//
// The button is grey unless the source covers the amount, but it always works: a press then tells why not.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class AmountField;
class Button;
class Label;
class TextTable;
class WindowBase;

class SafePane : public Component {
public:
  static constexpr std::int64_t upbound = 4'000'000'000;  // of one move

  // "fromSafe" is the direction; "tooMuch_msg" and "nothing_msg" name messages of the window's table.
  static void describe(ClassTable<SafePane>& table);

  void Open();  // with an empty field
  void preview();
  void clickMove();
  Hook<void(std::int64_t gold)> move;  // with an amount that has passed the checks

private:
  double source() const;
  double target() const;

  bool fromSafe_ = false;
  std::string tooMuch_msg_, nothing_msg_;
  Ref<WindowBase> safeUI_;
  Ref<AmountField> amount_input_;
  Ref<Label> source_lab_, target_lab_;
  Ref<Button> move_btn_;
  std::vector<Colour> colors_;  // of the source's figure: covered, and not
};
