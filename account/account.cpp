#include "account/account.h"

#include "account/auth.h"
#include "account/screens/login_ui.h"
#include "account/screens/no_account.h"
#include "account/startup/auth_ui.h"
#include "account/startup/loading_slider.h"
#include "account/startup/proxy_web.h"
#include "account/startup/register_tip.h"
#include "account/startup/switch_language.h"
#include "account/startup/update_checker.h"
#include "shell/door.h"
#include "shell/root/global.h"

void registerAccount() {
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
}
