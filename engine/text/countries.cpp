/*
 * Asks ICU for its ISO country codes and each country's name in the given language, then sorts the
 * names by that language's own collation rules.
 */
#include "engine/text/countries.h"

#include "engine/base/log.h"

#include <unicode/coll.h>
#include <unicode/locid.h>

#include <algorithm>
#include <memory>

std::vector<Country> countriesIn(const std::string& language) {
  const icu::Locale locale = icu::Locale::createCanonical(language.c_str());
  std::vector<Country> countries;
  for (const char* const* code = icu::Locale::getISOCountries(); *code; ++code) {
    icu::UnicodeString name;
    icu::Locale("", *code).getDisplayCountry(locale, name);
    name.toUTF8String(countries.emplace_back(Country{*code, ""}).name);
  }
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<icu::Collator> order(icu::Collator::createInstance(locale, error));
  // Warnings, such as a fallback to another locale's rules, don't count as failures here; after a
  // real error the list keeps the order of ICU's codes.
  if (U_FAILURE(error)) {
    logError("countries can't be sorted: ", u_errorName(error));
    return countries;
  }
  std::ranges::stable_sort(countries, [&](const Country& a, const Country& b) {
    UErrorCode failure = U_ZERO_ERROR;
    return order->compareUTF8(a.name, b.name, failure) == UCOL_LESS;
  });
  return countries;
}
