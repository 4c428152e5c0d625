// The pages of the operator's website, as the single sign-on and the web view know them.
#pragma once

#include <string>

struct WebServerResourceURL {
  static constexpr const char* customerService = "customerService";
  static constexpr const char* forgetPassword = "forgetPassword";
  static constexpr const char* registerAccount = "registerAccount";
  static constexpr const char* deposit = "deposit";
  static constexpr const char* withdrawal = "withdrawal";
  static constexpr const char* memberCenter = "memberCenter";
  static constexpr const char* memberCenter2 = "memberCenter2";
  static constexpr const char* official = "official";
  static constexpr const char* masterCard = "masterCard";

  // Fills in "{token}" and "{mobileapp}", however often they stand in the address.
  static std::string returnCashOutURL(const std::string& url, const std::string& token, const std::string& mobileapp);
};
