// The second set of windows that all scenes share. Its node holds them together, so that a window which opens another
// can hide them all for a while.
#pragma once

#include "shell/common/shared_window.h"

class AssistCommonManager : public Component {
public:
  static void describe(ClassTable<AssistCommonManager>& table);

  void Install();
  void closeAll();
  bool assistCommonAllClose() const;  // none of them is open

  Ref<SharedWindow> security, vip, rank, bindPhone, delSlotUI, changePwdUI, privacyUI, qrCode, activityWebviewUI;
  Ref<SharedWindow> agency, bindAgency, actMemoryUI, lsUI, bindAccount, secondPwdUI;
  Ref<SharedWindow> singleMasterUI, masterBuyGoldUI, singleMasterListUI;
};
