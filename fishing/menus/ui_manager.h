// The controls of the play field: its three sliding panels, its windows, and the way out.
//
// While a panel is out, the water is its back button: a tap there closes it and fires nothing.
#pragma once

#include "fishing/common/fishing_part.h"

class Button;
class FishingUISlidingWindow;
class Label;
class WindowBase;

class FishingUIManager : public FishingPart {
public:
  static void describe(ClassTable<FishingUIManager>& table);

  void BackBtnClick();  // slides all panels in
  void OpenCommonWindow(Node* window);
  void OnAutoClick();
  void OnShopClick();
  void OnExitClick();
  void closeAll();

  void step() override;

private:
  const char* exitAwaits() const;

  std::vector<Ref<FishingUISlidingWindow>> panels_;
  std::vector<Ref<WindowBase>> windows_;
  Ref<WindowBase> KeepMacWindow_;
  Ref<Node> backBtn_;
  Ref<Button> exitBtn_;  // works only while no own bullet is on its way to a fish
  Ref<Label> exitHint_;  // tells what it waits for
};
