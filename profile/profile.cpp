#include "profile/profile.h"

#include "profile/best_spins/best_spin_list.h"
#include "profile/best_spins/other_player_ego_ui.h"
#include "profile/best_spins/set_config_ui.h"
#include "profile/reward_window.h"
#include "profile/settings/change_password_ui.h"
#include "profile/settings/delete_games_ui.h"
#include "profile/settings/privacy_ui.h"
#include "profile/settings/setting_ui.h"
#include "profile/user/buy_record_ui.h"
#include "profile/user/data_page.h"
#include "profile/user/edit_profile_ui.h"
#include "profile/user/pay_history_page.h"
#include "profile/user/transfer_records.h"
#include "profile/user/user_ui.h"
#include "profile/vip/vip_shield.h"
#include "profile/vip/vip_ui.h"
#include "shell/door.h"

void registerProfile() {
  using enum WindowEntry::Counts;
  registerComponent<ListPage>("ListPage");
  registerComponent<lvUpUI>("lvUpUI");

  registerComponent<SettingUI>("SettingUI");
  registerComponent<settingChangePwdUI>("settingChangePwdUI");
  registerComponent<settingDelSlotUI>("settingDelSlotUI");
  registerComponent<settingDelSlotItemUI>("settingDelSlotItemUI");
  registerComponent<settingPrivacyUI>("settingPrivacyUI");
  registerWindow({.name = "setting", .layout = "settings", .installed = 1});
  registerWindow({.name = "delSlotUI", .layout = "settings_downloads", .assistant = true});
  registerWindow({.name = "changePwdUI", .layout = "settings_password", .assistant = true});
  registerWindow({.name = "privacyUI", .layout = "settings_privacy", .assistant = true});

  registerComponent<UserUI>("UserUI");
  registerComponent<UserDataPage>("UserDataPage");
  registerComponent<userEditProfileUI>("userEditProfileUI");
  registerComponent<userBuyRecordUI>("userBuyRecordUI");
  registerComponent<userBuyRecordItemUI>("userBuyRecordItemUI");
  registerComponent<PayHistoryPage>("PayHistoryPage");
  registerComponent<payHistoryItemUI>("payHistoryItemUI");
  registerComponent<cashSend2PlayerRecordUI>("cashSend2PlayerRecordUI");
  registerComponent<cashSend2PlayerRecordItemUI>("cashSend2PlayerRecordItemUI");
  registerWindow({.name = "user", .layout = "profile", .installed = 7});

  registerComponent<BestSpinList>("BestSpinList");
  registerComponent<egoItemUI>("egoItemUI");
  registerComponent<UserEgoSetConfigUI>("UserEgoSetConfigUI");
  registerComponent<OtherPlayerEgoUI>("OtherPlayerEgoUI");
  registerWindow({.name = "playerDataUI", .layout = "best_spins_of_other", .closes = false, .counts = Nowhere});

  registerComponent<VipUI>("VipUI");
  registerComponent<VipRow>("VipRow");
  registerComponent<VipShield>("VipShield");
  registerWindow({.name = "vip", .layout = "vip", .assistant = true, .counts = Both});
}
