#include "session/web/website.h"

#include "engine/base/replace_all.h"

std::string WebServerResourceURL::returnCashOutURL(const std::string& url, const std::string& token,
                                                   const std::string& mobileapp) {
  return replaceAll(replaceAll(url, "{mobileapp}", mobileapp), "{token}", token);
}
