// The banner that counts free games. It takes the place of the bet and auto-spin buttons while they run.
#pragma once

#include "engine/layouts/component_class.h"

class Label;

class SlotButtonFreeUI : public Component {
public:
  static void describe(ClassTable<SlotButtonFreeUI>& table);

  void Open(int count);  // of all free games; none is played yet
  void setNowCount(int count);
  // More were won. Ignored unless the maximum grows, and while the last addition is still shown.
  void addMaxCount(int added, int newMaximum);
  void closeAdd();
  void Close();

private:
  void setShown(bool shown);
  void setMaxCount(int count);

  Ref<Node> obj_, addCount_obj_;  // its tweens start over when it is shown, and end with `closeAdd`
  Ref<Label> maxCount_lab_, nowCount_lab_, addCount_lab_;
  std::vector<Ref<Node>> disabledBtn_objs_;
  std::string add_format_ = "+{0}";
  int maxCount_ = 0;
};
