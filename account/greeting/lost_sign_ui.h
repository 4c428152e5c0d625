// The common window "lsUI": the operator's notice, a picture with a link. It greets at most once in its cool-down.
//
// A picture that is missing, or takes too long, leaves the window without one.
#pragma once

#include "account/greeting/greeting_window.h"
#include "engine/drawing/picture.h"

class PictureView;

class lostSignUI : public GreetingWindow {
public:
  static void describe(ClassTable<lostSignUI>& table);

  void greet(Step step, Next next) override;
  void Close() override;
  void ClickGo();

private:
  void awaitPicture(const std::string& path);
  void show(const PicturePtr& picture);

  Ref<PictureView> texture_ui_;
  Ref<Node> frame_, noPicture_obj_;
  bool isWaiting_ = false;  // for the picture
  Call patience_;
};
