/*
 * Runs the two sets of shared windows as if they were one, and supplies texts and number formats
 * to the scenes. `created` makes the second set's manager, which `place` then needs for entries
 * marked `assistant`; after that Install, CloseAll and the searches go through the own set first
 * and the second set next. Buttons end up in Open, which finds a window by name or tells the
 * player why there is none.
 */
#include "shell/common/common_manager.h"

#include "engine/base/log.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/common/player_card_window.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

namespace {

Ref<CommonManager> singleton;

}  // namespace

CommonManager& common() {
  if (!singleton) throw std::logic_error("there are no common panels yet");
  return *singleton;
}

ValueFormats& valueFormats() { return common(); }

void CommonManager::describe(ClassTable<CommonManager>& table) {
  table.operation("Open", &CommonManager::Open)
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

// The order matters: the second set must exist before `place` is called, and `msg_json` before
// anything is said to the player. The formats are taken once at the start and again whenever the
// configuration announces a change, each time as a whole list.
void CommonManager::created() {
  singleton = this;
  assistCommon = node().add("assistCommon").add<AssistCommonManager>();
  msg_json = global().tool.texts("common", "Common");
  ClientConfig& config = global().config;
  InstallValueFormat(config.valueFormat_json);
  config.valueFormatChanged.add(*this, [this, &config] { InstallValueFormat(config.valueFormat_json); });
}

void CommonManager::place(const std::vector<WindowEntry>& entries) {
  for (const WindowEntry& entry : entries) {
    if (entry.assistant) assistCommon->windows.place(entry, assistCommon->node());
    else windows_.place(entry, node());
  }
}

// The own set wins if both hold a window of the same name; null means that neither does.
SharedWindow* CommonManager::find(std::string_view name) const {
  SharedWindow* own = windows_.find(name);
  return own ? own : assistCommon->windows.find(name);
}

void CommonManager::Install() {
  windows_.install();
  assistCommon->Install();
}

void CommonManager::CloseAll() {
  windows_.close();
  assistCommon->closeAll();
}

// Both sets are asked about the same holder, so a window of the second set keeps this false only
// if it is entered with Counts::Both or Counts::Common, not with its default.
bool CommonManager::commonAllClose() const {
  constexpr auto here = WindowEntry::Counts::Common;
  return !windows_.showsOne(here) && !assistCommon->windows.showsOne(here);
}

// A name without a window has three outcomes. If a room has entered it, the layout failed to load,
// and that is logged without a word to the player. The three names below get the notice of a
// missing function, and any other name, such as "store" where no room brings one, is announced as
// coming soon.
void CommonManager::Open(const std::string& name) {
  if (SharedWindow* known = find(name)) return known->Open();
  const bool isNamed = std::ranges::count(global().windows, name, &WindowEntry::name) > 0;
  if (isNamed) logError("the window \"", name, "\" is missing and can't be opened");
  else if (name == "chat" || name == "mail" || name == "rank") global().NoFunctionAction();  // none is promised
  else commingSoonUI();
}

void CommonManager::OpenSecurity(SecurityWindow::Next next) {
  if (auto* security = window<SecurityWindow>("security")) security->OpenSecurityUI(std::move(next));
  else commingSoonUI();
}

void CommonManager::openData(const std::string& gid, std::function<void()> closeAll, std::function<void()> back) {
  if (auto* card = window<PlayerCardWindow>("playerDataUI")) return card->openData(gid, std::move(closeAll), back);
  if (back) back();
  global().NoFunctionAction();
}

void CommonManager::commingSoonUI() { WindowManager::Prompt(msg_json.message("commingSoon_msg"), false); }

// `vip_max` itself is still a valid level. Level 2 looks up "vip2_str", and with `addFormat` that
// name is then set into the text "vip_format".
std::string CommonManager::returnVipName(int level, bool addFormat) const {
  if (level < 0 || level > global().QOR->user->vip_max) return "";
  const std::string name = msg_json.message(formatText("vip{0}_str", level));
  return addFormat ? msg_json.format("vip_format", name) : name;
}

std::string CommonManager::returnRoomName(int room) const {
  return room >= 0 && room <= 3 ? msg_json.message(formatText("room{0}_title", room)) : "";
}

// The checks are not exclusive branches: a negative code goes to the session's handler, 219 and
// 203 raise an alert, and any other code, 0 included, raises nothing. In each case the callback
// runs at the end, while an alert may still be open.
void CommonManager::getSingleSignOnErrorEvent(int err, const std::function<void()>& callback) {
  constexpr int playsElsewhere = 219, notOpenYet = 203;
  if (err < 0) global().QOR->error_callback();
  if (err == playsElsewhere) {
    WindowManager::Alert(*this, {.content = msg_json.message("anotherLogin_msg"),
                                 .next = [] { global().uiGoToGate(); },
                                 .sign = {"sign_device"}});
  }
  if (err == notOpenYet) WindowManager::Alert(msg_json.message("urlCommingSoon_msg"));
  if (callback) callback();
}
