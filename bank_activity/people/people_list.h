// A table of people in an order that the player chooses and the device remembers. It serves the downline, the
// apprentices and the fellow apprentices.
//
//   list->show({.sortKeys = {"sortMost", "sortLeast"}, .storedKey = …, .people = [](int option) { return …; }});
#pragma once

#include <optional>

#include "shell/ui/pooled_list.h"

class Button;
class Label;
class activityMasterMyApprenticeItemUI;

// What a row shows. A button is there if it has something to do.
struct Person {
  using Action = std::function<void(activityMasterMyApprenticeItemUI& row)>;

  std::string gid, nickname, note;
  std::string place, type, level, amount, lastLogin;
  bool isReason = false;      // `amount` tells why there is none
  std::optional<bool> heart;  // in place of `place`
  Action onLike, onEdit, onSend, onInfo, onDismiss;
};

class activityMasterMyApprenticeItemUI : public Component {
public:
  static void describe(ClassTable<activityMasterMyApprenticeItemUI>& table);

  Person data;
  void draw();

private:
  void offer(Button& button, const Person::Action& action);

  Ref<Label> place_lab_, nickname_lab_, tip_lab_, type_lab_, level_lab_, gold_lab_, reason_lab_, lastLogin_lab_;
  Ref<Node> heart_obj_;
  Ref<Button> like_btn_, edit_btn_, send_btn_, info_btn_, dismiss_btn_;
};

class PeopleList : public Component {
public:
  struct Settings {
    std::vector<std::string> sortKeys;  // the texts of the options
    std::string storedKey;              // of the chosen one, on the device
    std::string emptyKey, amountKey;    // the text for nobody; the head of the column of amounts
    std::function<std::vector<Person>(int option)> people;
  };

  static void describe(ClassTable<PeopleList>& table);

  void show(Settings settings);
  void draw();

  void created() override;

private:
  int option() const;
  void clickSort();

  Ref<Node> item_obj_, empty_obj_;
  Ref<Label> empty_lab_, amountHead_lab_;
  Ref<Button> sort_btn_;
  Settings settings_;
  PooledList<activityMasterMyApprenticeItemUI> rows_;
};
