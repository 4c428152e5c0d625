#include "session/web/website.h"

namespace {

void fillIn(std::string& text, std::string_view place, const std::string& value) {
  for (auto at = text.find(place); at != text.npos; at = text.find(place, at + value.size())) {
    text.replace(at, place.size(), value);
  }
}

}  // namespace

std::string WebServerResourceURL::returnCashOutURL(std::string url, const std::string& token,
                                                   const std::string& mobileapp) {
  fillIn(url, "{token}", token);
  fillIn(url, "{mobileapp}", mobileapp);
  return url;
}
