// A bar of the start-up, with its percentage: one tells how far the connection is, one how far the download.
//
// With `autoRun` it runs towards its value step by step; otherwise it takes it at once. Hidden, it ignores all values.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Label;
class ProgressBar;

class authLoading_SliderController : public Component {
public:
  static void describe(ClassTable<authLoading_SliderController>& table);

  void openView();
  void closeView();
  bool isOpen() const { return isOpen_; }

  // With `canBack` false it never moves back. 0 and less take effect at once, even with `autoRun`.
  void SetLoadingSlider(float value, bool canBack = true);
  void SetLoadingSlider(int now, int max) { SetLoadingSlider(static_cast<float>(now) / static_cast<float>(max)); }

  // Called once when the bar has run full; at once if it is full and gets another 1.
  std::function<void()> complete_event;

private:
  Routine run();
  void show(float value);
  void finish();

  Ref<Node> view_;
  Ref<ProgressBar> loading_slider_;
  Ref<Label> loading_value_lab_;
  bool autoRun_ = false, isOpen_ = false;
  float nowValue_ = 0, targetValue_ = 0;
  RoutineRun running_;
};
