// Counts down to a moment on the server's clock, in words of the caller's:
//
//   countDown->Install("{0} h {1:00} min {2:00} s", countDownUI::TYPE::HHMMSS);
//   countDown->StartCount(offer.end, [this] { refresh(); });
//
// Its `view` (its own node, unless a layout has one of that name below it) is shown for as long as it counts.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class countDownUI : public Component {
public:
  // What fills the places of the format. MMSS and SS leave out whole hours.
  enum class TYPE { DDHHMMSS, HHMMSS, MMSS, SS };

  static void describe(ClassTable<countDownUI>& table);

  void Install(std::string format, TYPE type);
  void StartCount(int targetTime, std::function<void()> callback);
  void TimesUp();  // ends it now, with its callback

  void created() override;
  void step() override;

private:
  std::string text(int left) const;

  Ref<Node> view_;
  Ref<Label> label_;
  std::string format_;
  TYPE targetType_ = TYPE::HHMMSS;
  std::optional<int> targetTime_;  // none while it does not count
  std::optional<int> countDownValue_;
  std::function<void()> timesUpEvent_;
};
