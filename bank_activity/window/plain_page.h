// The page of an activity that has little more than its banner: the time until which it runs and, as its layout
// decides, a text and a button. It plays `activityBuyUI`, `activityFbInviteUI` and `activityOtherActivityUI`.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

struct ACTIVITY;
class Banner;
class Button;
class Label;

class PlainPage : public Component {
public:
  static void describe(ClassTable<PlainPage>& table);

  void InitActivity(const ACTIVITY& one);
  Hook<void()> onGo;

  void created() override;

private:
  Ref<Banner> banner_;
  Ref<Label> until_lab_;
  Ref<Button> go_btn_;  // may be missing
};
