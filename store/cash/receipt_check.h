// The last look before gold leaves: the receipt alone, with the account or the receiver.
#pragma once

#include "engine/base/event.h"
#include "models/store/quote.h"
#include "shell/windows/window_base.h"

class Label;
class Sprite;

class ReceiptCheck : public WindowBase {
public:
  struct Receipt {
    Quote quote;
    std::string caption, outcome;  // the line below the rule
    std::string whom, where, holder = "", logo;
  };
  static void describe(ClassTable<ReceiptCheck>& table);

  void OpenWith(const Receipt& receipt, std::function<void()> confirmed);

private:
  void clickOK();

  Ref<Label> gold_lab_, fee_lab_, total_lab_, caption_lab_, price_lab_, whom_lab_, where_lab_, holder_lab_;
  Ref<Sprite> bank_logo_;
  Hook<void()> confirmed_;
};
