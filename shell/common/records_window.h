// What the cash-out asks of the common window "user". An interface: the window derives from it besides its base.
#pragma once

class RecordsWindow {
public:
  virtual ~RecordsWindow() = default;
  virtual void OpenPay() = 0;  // on the page of purchases and cash-outs
};
