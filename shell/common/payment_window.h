// A common window that tells the player of money which the server has moved: "store" of "BUY", and "cash" of
// "Send2Player" and "CASHOUT_FAIL". The top bar calls it once its counters show the new amounts, and not during play.
#pragma once

#include "session/json/json.h"

class PaymentWindow {
public:
  virtual ~PaymentWindow() = default;
  virtual void onPayment(const std::string& code, const JSON& data) = 0;
};
