// Where the player chooses a language before the login: a button that names the present one, the list behind it, and the
// question whether to change. A change loads the scene "Auth" anew.
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/root/text_table.h"
#include "shell/ui/pooled_list.h"

class Label;

// One language in the list.
class authSwitchLanguageItemUI : public Component {
public:
  static void describe(ClassTable<authSwitchLanguageItemUI>& table);

  void Init(int idx, const std::string& showString, std::function<void(int)> callback, bool setFocus);
  void onClickBtn();

private:
  int idx_ = 0;
  std::function<void(int)> clickEvent_;
  Ref<Node> focus_obj_;
  Ref<Label> value_lab_;
};

// A list from which one entry is chosen. It answers each opening once, with the present choice when it is closed.
class authSwitchLanguageUI : public Component {
public:
  enum class STATE { CLOSE, IDLE, CHOOSE };
  static void describe(ClassTable<authSwitchLanguageUI>& table);

  void Open(const std::vector<std::string>& names, std::function<void(int)> callback, int targetIDX);
  void clickCloseWindow() { choose(targetIDX_); }

private:
  void choose(int idx);

  Ref<Node> window_, item_obj_;
  PooledList<authSwitchLanguageItemUI> rows_;
  std::function<void(int)> callback_;
  int targetIDX_ = 0;
  STATE state_ = STATE::CLOSE;
};

class authCheckLanguageUI : public Component {
public:
  static void describe(ClassTable<authCheckLanguageUI>& table);

  void Open();
  void created() override;

private:
  struct Language {
    std::string name, lan;
  };
  void chooseCallback(int idx);
  static void reLoadAuth(const std::string& lan);

  Ref<authSwitchLanguageUI> switchLanguageUI_;
  Ref<Label> language_lab_;
  std::vector<Language> languages_;
  int targetIDX_ = 0;
};
