// What all scenes share while a player is logged in: windows that lie over them, and how money is written.
//
//   common().OpenStore();   formatNumber(gold, common().getValueFormat(0))
//
// It is made from the layout "Common" before the login (`Global::InstanceCommon`), hidden while the player is where
// none of its windows may open, and ends with the session. A window that is not built yet is an empty place: its opener
// says that it is coming soon.
#pragma once

#include "shell/common/assist_common_manager.h"
#include "shell/common/value_formats.h"
#include "shell/root/text_table.h"

class CommonManager : public Component, public ValueFormats {
public:
  static void describe(ClassTable<CommonManager>& table);

  // Fills the windows with the player's data.
  void Install();
  void CloseAll();
  bool commonAllClose() const;  // no window is open

  // ---- for buttons and scenes
  void OpenSetting() { open(setting); }
  void OpenUser() { open(user); }
  void OpenChat() { open(chat); }
  void OpenSafe() { open(safeUI); }
  void OpenVIP() { open(vip); }
  void OpenMail() { open(mail); }
  void OpenSecurity(SecurityWindow::Next next);
  void OpenStore() { open(store); }
  void OpenCash() { open(cash); }
  void OpenTopMoney() { open(OpenTopMoneyUI); }
  void OpenRank() { open(rank); }
  void OpenActivity() { open(assistCommon ? assistCommon->activityWebviewUI : nullptr); }
  void OpenQRCode() { open(qrCode); }
  void commingSoonUI();

  // ---- names; empty for a level or room that there isn't
  std::string returnVipName(int level, bool addFormat) const;
  std::string returnRoomName(int room) const;

  // Tells the player why an outside game did not let him in; then calls `callback`, without waiting for him.
  void getSingleSignOnErrorEvent(int err, const std::function<void()>& callback = {});

  // ---- the windows; those of the assistant have a place here too, if everybody opens them
  Ref<SharedWindow> setting, user, chat, chooseWindow, chooseWindow_p, mail, store, cash, package, safeUI;
  Ref<SharedWindow> loginRewardUI, serviceInfoUI, playerDataUI, storeSuccessUI, OpenTopMoneyUI;
  Ref<SharedWindow> vip, rank, security, bindPhone, bindAccount, secondPwdUI, qrCode;
  Ref<AssistCommonManager> assistCommon;

  TextTable msg_json;  // short messages, and the names of VIP levels and rooms

  void created() override;

private:
  void open(const Ref<SharedWindow>& window) { window ? window->Open() : commingSoonUI(); }
};

// That of the present session. There must be one.
CommonManager& common();
