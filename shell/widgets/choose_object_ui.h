// Lets the player choose one of several texts.
//
//   chooseWindow().OpenChooseWindow(*this, {"10", "50", "100"}, [this](int chosen) { … }, current);
//
// The callback comes once: with the chosen row, or with the current one if the player closes the window. It does not
// come when the window is closed from outside, nor when the window was open already.
#pragma once

#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Button;
class Label;

class chooseObjectItemUI : public Component {
public:
  static void describe(ClassTable<chooseObjectItemUI>& table);

  // An empty tip gives a row of one line.
  void Init(int idx, const std::string& showString, const std::string& tipString, std::function<void(int)> callback,
            bool setFocus);
  void onClickBtn() { clickEvent_(idx_); }

private:
  Ref<Node> focus_obj_, haveTip_obj_;
  Ref<Label> value_lab_, value2_lab_, tip_lab_;
  std::vector<std::string> btnSpriteName_;  // rows take them in turn
  int idx_ = 0;
  Hook<void(int)> clickEvent_;
};

class ChooseObjectUI : public WindowBase {
public:
  using Texts = std::vector<std::string>;
  enum class STATE { CLOSE, IDLE, CHOOSE };

  static void describe(ClassTable<ChooseObjectUI>& table);

  // `tipArray` has second lines for the first so many rows. The callback is dropped when its owner is gone.
  void OpenChooseWindow(const Tracked& owner, const Texts& strArray, std::function<void(int)> callback, int targetIDX,
                        const Texts& tipArray = {});
  void ChooseIDX(int idx);
  void clickCloseWindow() { answer(targetIDX_); }
  void CloseChooseWindow() { Close(); }

  void Close() override;
  void back() override { clickCloseWindow(); }

private:
  void answer(int idx);
  void fitBox();

  Ref<Node> item_obj_, box_;
  Ref<ScrollView> scrollview_;
  int mostRows_ = 6;  // that are seen at once; the box is as high as its rows need

  PooledList<chooseObjectItemUI> rows_;
  Ref<const Tracked> owner_;
  Hook<void(int)> callback_;
  int count_ = 0, targetIDX_ = 0;
  STATE state_ = STATE::CLOSE;
};

// The one among the common windows; `upright` is turned for games that are played upright.
ChooseObjectUI& chooseWindow(bool upright = false);
