// The window for long explanations: a title over a text that scrolls.
//
//   ServiceInfoUI::show(texts.message("rules_title"), texts.message("rules_msg"));
//
// It opens above the window that asks for it. The two characters "\n" in the text break the line.
#pragma once

#include "shell/windows/window_base.h"

class Label;
class ScrollView;

class ServiceInfoUI : public WindowBase {
public:
  static void describe(ClassTable<ServiceInfoUI>& table);

  // `Init` of the common one.
  static void show(const std::string& title, const std::string& content);
  void Init(const std::string& title, const std::string& content);

private:
  Ref<Label> title_lab_, info_lab_;
  Ref<ScrollView> sheet_;
};
