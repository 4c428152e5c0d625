#include "shell/services/facebook_lib.h"

#include "engine/base/log.h"
#include "engine/text/format.h"
#include "shell/media/avatar_manager.h"
#include "shell/root/global.h"
#include "shell/services/social_service.h"

#include <utility>

namespace {

std::function<void(const std::string& error, const std::string& id)> LoginEvent;
std::function<void(int code)> ShareEvent;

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
  LoginEvent = std::move(callback);
  service().signIn([](const std::string& id) {
    if (const auto answer = std::exchange(LoginEvent, {})) answer(id.empty() ? "cancel" : "", id);
  });
}

void FacebookLib::GetAvatar(const std::string& token, std::function<void(const PicturePtr& avatar)> next) {
  global().avatarManager->DownloadAvatarByURL(service().pictureOf(token), std::move(next));
}

void FacebookLib::Sharing(const std::string& linkUri, std::function<void(int code)> callback) {
  ShareEvent = std::move(callback);
  service().share(linkUri, [](SocialService::Sharing result) {
    if (const auto answer = std::exchange(ShareEvent, {})) answer(static_cast<int>(result));
  });
}

void FacebookLib::LogRegisterEvent(const std::string& type) {
  service().tell("fb_mobile_complete_registration", 1, {{"fb_registration_method", type}});
}

void FacebookLib::logPurchaseEvent(float price, const std::string& currency, const std::string& packageName) {
  service().tell("purchase", price, {{"mygame_packagename", packageName}, {"currency", currency}});
}

void FacebookLib::logVipEvent(int vip) { service().tell(formatText("VIP{0}", vip), 1, {}); }
void FacebookLib::logOpenAllStore() { service().tell("openAllStore", 1, {}); }
