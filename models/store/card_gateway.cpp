/*
 * Loads the player's card from the device's protected store when built, writes it back on request
 * and starts the body of each order with it.
 */
#include "models/store/card_gateway.h"

#include "engine/device/secrets.h"
#include "engine/engine.h"

namespace {

constexpr const char* creditCardSaveKey_format = "WonderlandPayCreditCard{0}";

}  // namespace

Store2WonderlandPay::Store2WonderlandPay(Store& store) : Gateway(store, gateways::Store2WonderlandPay) {
  creditCard.InitCreditCard(JSON::Parse(engine().secrets().get(ownKey(creditCardSaveKey_format))));
}

void Store2WonderlandPay::SaveCreditData() const {
  const JSON stored = creditCard.returnCardJSON();
  // Emptied before the text is written, so the code has to be entered again after a restart.
  stored["cardSecurityCode"] = "";
  engine().secrets().set(ownKey(creditCardSaveKey_format), stored.ToString());
}

JSON Store2WonderlandPay::startOfBody() const {
  const JSON card = creditCard.returnCardJSON();
  if (creditCard.address.empty()) card["address"] = "---";
  return card;
}
