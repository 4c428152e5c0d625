/*
 * Chooses, stores and changes the language of the client. `checkLanguage` leaves it to its caller
 * to set `Global::Language`; `setLanguage` does that itself and then drops what was loaded for the
 * old language.
 */
#include "shell/root/language_manager.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/fonts.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

#include <cstdlib>

namespace {

bool isSpoken(std::string_view lan) {
  const auto& all = languageManager::languages;
  return std::find(all.begin(), all.end(), lan) != all.end();
}

}  // namespace

std::string languageManager::checkLanguage() {
  const char* wanted = std::getenv("CLIENT_LANGUAGE");
  // An unknown value in the environment is passed over for the saved one. The choice is saved
  // below, so a language from the environment outlasts that run.
  std::string language = wanted && isSpoken(wanted) ? wanted : engine().settings().text(TargetLanguageKey);
  if (language.empty()) language = "vi-vn";
  engine().settings().set(TargetLanguageKey, language);
  setFont(language);
  return language;
}

void languageManager::setFont(const std::string& lan) const {
  if (isSpoken(lan)) engine().fonts().setLanguage(lan);
}

std::string languageManager::getDynamicFontAssets() const {
  const JSON signs = global().tool.GetConfig("Signs");
  return signs.has(global().Language) ? signs[global().Language].str() : signs["default"].str();
}

void languageManager::setLanguage(const std::string& lan) {
  engine().settings().set(TargetLanguageKey, lan);
  // Comes before the steps that drop or reload, so whatever they load already finds the new
  // language.
  global().Language = lan;
  setFont(lan);
  global().tool.Install();
  global().config.languageChanged();
  global().ab_manager->releaseCommonBundle();
  global().ReleaseAllTemplates();
}
