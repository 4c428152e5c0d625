/*
 * Enters the types behind start-up, login and account care into the program's registries under
 * text names. registerAccount is the one function visible outside, and it calls the two local
 * helpers for the larger groups. Components go in under the name of their class, windows under a
 * name of their own together with a layout. The two names can differ, so a search for one may miss
 * the other: lostSignUI is the component of the window "lsUI", whose layout is "notice".
 */
#include "account/account.h"

#include "account/auth.h"
#include "account/greeting/account_memory_ui.h"
#include "account/greeting/bind_agency_ui.h"
#include "account/greeting/login_activity_ui.h"
#include "account/greeting/lost_sign_ui.h"
#include "account/greeting/top_bind_tip_ui.h"
#include "account/screens/bind_account_ui.h"
#include "account/screens/bind_phone_ui.h"
#include "account/screens/find_account_ui.h"
#include "account/screens/forgot_pwd_ui.h"
#include "account/screens/login_ui.h"
#include "account/screens/no_account.h"
#include "account/screens/phone_entry.h"
#include "account/screens/second_pwd_ui.h"
#include "account/screens/security_ui.h"
#include "account/screens/sms_countdown.h"
#include "account/startup/auth_ui.h"
#include "account/startup/loading_slider.h"
#include "account/startup/proxy_web.h"
#include "account/startup/register_tip.h"
#include "account/startup/switch_language.h"
#include "account/startup/update_checker.h"
#include "shell/door.h"
#include "shell/root/global.h"

namespace {

void registerCare() {
  registerComponent<BindPhoneUI>("BindPhoneUI");
  registerComponent<ForgotPwdUI>("ForgotPwdUI");
  registerComponent<PhoneEntry>("PhoneEntry");
  registerComponent<SecurityUI>("SecurityUI");
  registerComponent<SmsCountdown>("SmsCountdown");
  registerComponent<bindAccountNewUI>("bindAccountNewUI");
  registerComponent<findAccountItemUI>("findAccountItemUI");
  registerComponent<findAccountUI>("findAccountUI");
  registerComponent<secondPwdUI>("secondPwdUI");

  // The four windows below share this value. The greeting windows leave counts at its default,
  // except bindTipUI, which asks for Nowhere.
  constexpr auto both = WindowEntry::Counts::Both;
  // Designated initializers must follow the order in which WindowEntry declares its fields, and a
  // field left out keeps its default. A new option therefore has to go in at its place, not simply
  // at the end.
  registerWindow({.name = "bindPhone", .layout = "bind_phone", .assistant = true, .installed = 1, .counts = both});
  registerWindow({.name = "bindAccount", .layout = "bind_account", .assistant = true, .closes = false, .counts = both});
  registerWindow({.name = "secondPwdUI", .layout = "second_pwd", .assistant = true, .closes = false, .counts = both});
  registerWindow({.name = "security", .layout = "security", .assistant = true, .counts = both});
}

// Five of these six components each have a window below. loginActivityPrizeItemUI has none,
// because it is one day within the row that loginActivityUI fills.
void registerGreeting() {
  registerComponent<accountMemoryUI>("accountMemoryUI");
  registerComponent<bindAgencyUI>("bindAgencyUI");
  registerComponent<loginActivityPrizeItemUI>("loginActivityPrizeItemUI");
  registerComponent<loginActivityUI>("loginActivityUI");
  registerComponent<lostSignUI>("lostSignUI");
  registerComponent<topBindTipUI>("topBindTipUI");

  registerWindow({.name = "actMemoryUI", .layout = "account_card", .assistant = true});
  registerWindow({.name = "bindAgency", .layout = "bind_agency", .assistant = true, .installed = 7});
  registerWindow({.name = "lsUI", .layout = "notice", .assistant = true, .installed = 8});
  registerWindow({.name = "loginRewardUI", .layout = "login_reward", .installed = 8});
  registerWindow({.name = "bindTipUI", .layout = "bind_tip", .closes = false, .counts = WindowEntry::Counts::Nowhere});
}

}  // namespace

void registerAccount() {
  // The agency manager is looked up when the factory runs, not when it is registered. Auth keeps
  // references to both arguments, so the facade and the agency manager must outlive it.
  registerService("Auth", [](QOR& qor) { return std::make_unique<Auth>(qor, global().agencyManager); });
  registerComponent<AuthUI>("AuthUI");
  registerComponent<LoginUI>("LoginUI");
  registerComponent<authCheckLanguageUI>("authCheckLanguageUI");
  registerComponent<authLoading_SliderController>("authLoading_SliderController");
  registerComponent<authRegisterTipUI>("authRegisterTipUI");
  registerComponent<authSwitchLanguageItemUI>("authSwitchLanguageItemUI");
  registerComponent<authSwitchLanguageUI>("authSwitchLanguageUI");
  registerComponent<noAccountUI>("noAccountUI");
  registerComponent<proxyWeb>("proxyWeb");
  registerComponent<updateCheckerUI>("updateCheckerUI");
  registerCare();
  registerGreeting();
}
