/*
 * Reads payment details from stored JSON, writes them back as JSON, tells whether enough is filled
 * in, and masks phone and card number for display. Reading and writing use the same member names,
 * except that the security code is written but not read.
 */
#include "models/store/payer.h"

#include "engine/text/format.h"

namespace {

constexpr std::size_t shortestCardNumber = 16;

std::string lastFour(const std::string& text) { return text.size() > 4 ? text.substr(text.size() - 4) : text; }

}  // namespace

void PayData::InitCreditCard(const JSON& stored) {
  firstName = stored["firstName"].str();
  mail = stored["email"].str();
  phone = stored["phone"].str();
}

JSON PayData::returnPayDataJSON() const { return {{"firstName", firstName}, {"email", mail}, {"phone", phone}}; }

std::string PayData::phone_pw() const {
  const std::string shown = lastFour(phone);
  // One star stands for each hidden character, so 1234567890 becomes ******7890. The shown part is
  // never longer than the phone, so the subtraction can't wrap.
  return std::string(phone.size() - shown.size(), '*') + shown;
}

// Leaves cvv as it was: a card read into a new object fails checkCardInitOK until the security
// code is set.
void CREDITCARD::InitCreditCard(const JSON& stored) {
  cardNo = stored["cardNo"].str();
  expireMon = stored["cardExpireMonth"].i();
  expireYear = stored["cardExpireYear"].i();
  firstName = stored["firstName"].str();
  lastName = stored["lastName"].str();
  mail = stored["email"].str();
  phone = stored["phone"].str();
  country = stored["country"].str();
  countryName = stored["countryName"].str();
  city = stored["city"].str();
  address = stored["address"].str();
  zip = stored["zip"].str();
}

JSON CREDITCARD::returnCardJSON() const {
  return {{"cardNo", cardNo},
          {"cardExpireMonth", formatNumber(expireMon, "00")},
          {"cardExpireYear", std::to_string(expireYear)},
          {"cardSecurityCode", cvv},
          {"firstName", firstName},
          {"lastName", lastName},
          {"email", mail},
          {"phone", phone},
          {"country", country},
          {"countryName", countryName},
          {"city", city},
          {"address", address},
          {"zip", zip}};
}

bool CREDITCARD::checkCardInitOK() const {
  // The address and countryName may stay empty.
  for (const std::string* needed : {&cvv, &firstName, &lastName, &mail, &phone, &country, &city, &zip}) {
    if (needed->empty()) return false;
  }
  // A month or year still at its default of 0 counts as not filled in.
  return cardNo.size() >= shortestCardNumber && expireMon >= 1 && expireYear >= 1;
}

std::string CREDITCARD::cardNo_pw() const { return "****" + lastFour(cardNo); }
