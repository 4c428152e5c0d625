/*
 * Passes logins, shares and statistics to one platform service, which is made at first use and
 * kept, and turns its answers into the plain strings and numbers that callers expect.
 */
#include "shell/services/facebook_lib.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "shell/media/avatar_manager.h"
#include "shell/root/global.h"
#include "shell/services/social_service.h"

namespace {

SocialService& service() {
  static const auto one = socialService();
  return *one;
}

}  // namespace

void FacebookLib::Init(std::function<void()> callback) {
  if (service().isThere()) service().tell("activate_app", 1, {});
  else logInfo("Failed to Initialize the Facebook SDK");
  callback();
}

void FacebookLib::Login(std::function<void(const std::string& error, const std::string& id)> callback) {
  service().signIn([callback = std::move(callback)](const std::string& id) {
    // The id "42" arrives as ("", "42"), an empty id as ("cancel", "").
    callback(id.empty() ? "cancel" : "", id);
  });
}

void FacebookLib::GetAvatar(const std::string& token, std::function<void(const PicturePtr& avatar)> next) {
  // The service only names the address of the picture; the avatar manager downloads it and
  // answers.
  global().avatarManager->DownloadAvatarByURL(service().pictureOf(token), std::move(next));
}

void FacebookLib::Sharing(const std::string& linkUri, std::function<void(int code)> callback) {
  service().share(linkUri, [callback = std::move(callback)](SocialService::End end) {
    // Callers get the bare number, so the order of the values in `End` must not change.
    callback(static_cast<int>(end));
  });
}

void FacebookLib::LogRegisterEvent(const std::string& type) {
  service().tell("fb_mobile_complete_registration", 1, {{"fb_registration_method", type}});
}

void FacebookLib::logPurchaseEvent(float price, const std::string& currency, const std::string& packageName) {
  service().tell("purchase", price, {{"mygame_packagename", packageName}, {"currency", currency}});
}

// The level is part of the event's name: 3 is sent as "VIP3".
void FacebookLib::logVipEvent(int vip) { service().tell(formatText("VIP{0}", vip), 1, {}); }
void FacebookLib::logOpenAllStore() { service().tell("openAllStore", 1, {}); }
