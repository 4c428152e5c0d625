// The small window for a new level or a gift at a machine: a medal, and below it what the player has got.
//
// It grows open, and closes by its button or when its time is over. The gifts come by mail: then they fly into the top
// bar's letter box, where it shows one. One that has the choice "don't show again"
// remembers that for the player.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/effects/win_windows.h"

class Label;
class RewardSlots;
class TouchArea;
class Tween;

class lvUpUI : public RewardWindow {
public:
  static void describe(ClassTable<lvUpUI>& table);

  // `callback` gets true at once when it does not open, else false when it has closed.
  void OpenWindow(const JSON& data, double showTime, std::function<void(bool)> callback, bool skip) override;
  void CloseWindow();
  void ClickDontShowAgain();
  void TweenDone();

  void created() override;
  void hidden() override;  // the game that waited for it is gone

private:
  bool readChoice();
  void fill(const JSON& data);
  void countAnew();
  void finishClosing();

  Ref<Node> window_, front_, cover_, nor_obj_, activity_obj_, dontShowAgainChooser_obj_;
  Ref<TouchArea> closeBtn_collider_, choice_;
  Ref<Tween> tweenScale_;
  Ref<Label> lv_lab_, tip_lab_;
  Ref<RewardSlots> item_grid_;

  bool isOpen_ = false, dontShowAgain_bool_ = false;
  double showTime_ = 0;
  std::function<void(bool)> closeCallback_;
  Call closing_;
};
