#include "shell/common/common_manager.h"

#include "shell/common/window_slots.h"
#include "shell/root/global.h"
#include "shell/windows/window_manager.h"

namespace {

using M = CommonManager;
constexpr WindowSlot<M> slots[] = {
    // name             window               installed  closes  counts
    {"setting",         &M::setting,         1,         true,   true},
    {"user",            &M::user,            7,         true,   true},
    {"chat",            &M::chat,            6,         true,   true},
    {"chooseWindow",    &M::chooseWindow,    0,         true,   true},
    {"mail",            &M::mail,            5,         true,   true},
    {"store",           &M::store,           2,         true,   true},
    {"cash",            &M::cash,            3,         true,   true},
    {"package",         &M::package,         4,         true,   true},
    {"safeUI",          &M::safeUI,          0,         true,   true},
    {"loginRewardUI",   &M::loginRewardUI,   8,         true,   true},
    {"chooseWindow_p",  &M::chooseWindow_p,  0,         false,  true},
    {"serviceInfoUI",   &M::serviceInfoUI,   0,         false,  true},
    {"vip",             &M::vip,             0,         false,  true},
    {"rank",            &M::rank,            0,         false,  true},
    {"security",        &M::security,        0,         false,  true},
    {"bindPhone",       &M::bindPhone,       0,         false,  true},
    {"bindAccount",     &M::bindAccount,     0,         false,  true},
    {"secondPwdUI",     &M::secondPwdUI,     0,         false,  true},
    {"qrCode",          &M::qrCode,          0,         false,  false},
    {"playerDataUI",    &M::playerDataUI,    0,         false,  false},
    {"storeSuccessUI",  &M::storeSuccessUI,  0,         false,  false},
    {"OpenTopMoneyUI",  &M::OpenTopMoneyUI,  0,         false,  false},
};
const std::span<const WindowSlot<M>> windows(slots);

Ref<CommonManager> singleton;

}  // namespace

CommonManager& common() {
  if (!singleton) throw std::logic_error("there are no common panels yet");
  return *singleton;
}

void CommonManager::describe(ClassTable<CommonManager>& table) {
  describeSlots(table, windows);
  table.field("assistCommon", &CommonManager::assistCommon)
      .operation("CloseAll", &CommonManager::CloseAll)
      .operation("OpenSetting", &CommonManager::OpenSetting)
      .operation("OpenUser", &CommonManager::OpenUser)
      .operation("OpenChat", &CommonManager::OpenChat)
      .operation("OpenSafe", &CommonManager::OpenSafe)
      .operation("OpenVIP", &CommonManager::OpenVIP)
      .operation("OpenMail", &CommonManager::OpenMail)
      .operation("OpenStore", &CommonManager::OpenStore)
      .operation("OpenCash", &CommonManager::OpenCash)
      .operation("OpenTopMoney", &CommonManager::OpenTopMoney)
      .operation("OpenRank", &CommonManager::OpenRank)
      .operation("OpenActivity", &CommonManager::OpenActivity)
      .operation("OpenQRCode", &CommonManager::OpenQRCode)
      .operation("commingSoonUI", &CommonManager::commingSoonUI);
}

void CommonManager::created() {
  singleton = this;
  msg_json = global().tool.texts("common", "Common");
  ClientConfig& config = global().config;
  InstallValueFormat(config.valueFormat_json);
  config.valueFormatChanged.add(*this, [this, &config] { InstallValueFormat(config.valueFormat_json); });
}

void CommonManager::Install() {
  installWindows(*this, windows);
  if (assistCommon) assistCommon->Install();
}

void CommonManager::CloseAll() {
  closeWindows(*this, windows);
  if (assistCommon) assistCommon->closeAll();
}

bool CommonManager::commonAllClose() const { return allWindowsClosed(*this, windows); }

void CommonManager::OpenSecurity(SecurityWindow::Next next) {
  if (auto* window = dynamic_cast<SecurityWindow*>(security.get())) window->OpenSecurityUI(std::move(next));
  else commingSoonUI();
}

void CommonManager::commingSoonUI() { WindowManager::Prompt(msg_json.message("commingSoon_msg"), false); }

std::string CommonManager::returnVipName(int level, bool addFormat) const {
  if (level < 0 || level > global().QOR->user->vip_max) return "";
  const std::string name = msg_json.message(formatText("vip{0}_str", level));
  return addFormat ? msg_json.format("vip_format", name) : name;
}

std::string CommonManager::returnRoomName(int room) const {
  return room >= 0 && room <= 3 ? msg_json.message(formatText("room{0}_title", room)) : "";
}

void CommonManager::getSingleSignOnErrorEvent(int err, const std::function<void()>& callback) {
  constexpr int playsElsewhere = 219, notOpenYet = 203;
  if (err < 0) global().QOR->error_callback();
  if (err == playsElsewhere) WindowManager::Alert(msg_json.message("anotherLogin_msg"), [] { global().uiGoToGate(); });
  if (err == notOpenYet) WindowManager::Alert(msg_json.message("urlCommingSoon_msg"));
  if (callback) callback();
}
