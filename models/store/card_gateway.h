// Pays by card. The card is kept in the protected store; its security code only lives in this object.
#pragma once

#include "models/store/gateway.h"

class Store2WonderlandPay : public Gateway {
public:
  explicit Store2WonderlandPay(Store& store);

  void SaveCreditData() const;
  CREDITCARD creditCard;

private:
  JSON startOfBody() const override;
};
