// What some providers want to know of the player. None of it goes to the log.
#pragma once

#include <string>

#include "session/json/json.h"

struct PayData {
  std::string firstName, phone, mail;

  void InitCreditCard(const JSON& stored);
  JSON returnPayDataJSON() const;  // as it is stored and sent
  bool checkPayDataInitOK() const { return !firstName.empty() && !mail.empty() && !phone.empty(); }
  std::string phone_pw() const;  // "******7890"
};

struct CREDITCARD {
  std::string cardNo;
  int expireMon = 0, expireYear = 0;
  std::string cvv;  // is never stored
  std::string firstName, lastName, phone, mail, country, countryName, city, address, zip;

  void InitCreditCard(const JSON& stored);
  JSON returnCardJSON() const;  // with the security code
  bool checkCardInitOK() const;
  std::string cardNo_pw() const;  // "****1234"
};
