// The language that the player has chosen: "zh-tw", "en-us", "vi-vn", "th-th" or "km-kh".
//
// It is kept on the device. The first run speaks Vietnamese; CLIENT_LANGUAGE in the environment sets another language.
#pragma once

#include <array>
#include <string>

class languageManager {
public:
  static constexpr std::array<const char*, 5> languages{"zh-tw", "en-us", "vi-vn", "th-th", "km-kh"};
  static constexpr const char* TargetLanguageKey = "KXTargetLanguage";

  // Reads the language at the start of the client, and sets it for all labels.
  std::string checkLanguage();
  // Changes it: forgets all texts, shared templates and common bundles of the old one. Scenes show the new one when
  // they are loaded again.
  void setLanguage(const std::string& lan);

  // Lets labels write in that language; an unknown one changes nothing.
  void setFont(const std::string& lan) const;
  // The signs that texts in the present language use most. The boot screen has them drawn before they are needed.
  std::string getDynamicFontAssets() const;
};
