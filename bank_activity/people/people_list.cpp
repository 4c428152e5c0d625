/*
 * Shows people as pooled rows, in an order that the player picks. show keeps the settings and has
 * to come before draw, which takes the current option, asks settings_.people for the persons in
 * that order and copies each into a row. Choosing another order stores its index on the device and
 * draws again.
 */
#include "bank_activity/people/people_list.h"

#include "bank_activity/texts.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "shell/widgets/choose_object_ui.h"

using Row = activityMasterMyApprenticeItemUI;

void Row::describe(ClassTable<Row>& table) {
  table.field("place_lab", &Row::place_lab_)
      .field("nickname_lab", &Row::nickname_lab_)
      .field("tip_lab", &Row::tip_lab_)
      .field("type_lab", &Row::type_lab_)
      .field("level_lab", &Row::level_lab_)
      .field("gold_lab", &Row::gold_lab_)
      .field("reason_lab", &Row::reason_lab_)
      .field("lastLogin_lab", &Row::lastLogin_lab_)
      .field("heart_obj", &Row::heart_obj_)
      .field("like_btn", &Row::like_btn_)
      .field("edit_btn", &Row::edit_btn_)
      .field("send_btn", &Row::send_btn_)
      .field("info_btn", &Row::info_btn_)
      .field("dismiss_btn", &Row::dismiss_btn_);
}

void Row::draw() {
  constexpr float aboveTheNote = 15;
  place_lab_->setText(data.place);
  nickname_lab_->setText(data.nickname);
  // Without a note the nickname sits at 0; with one it moves up by 15 to leave room below.
  nickname_lab_->node().setY(data.note.empty() ? 0 : aboveTheNote);
  tip_lab_->setText(data.note);
  type_lab_->setText(data.type);
  level_lab_->setText(data.level);
  // The amount goes into one of two labels and the other is emptied, since a reused row may still
  // hold the text of the person before.
  gold_lab_->setText(data.isReason ? "" : data.amount);
  reason_lab_->setText(data.isReason ? data.amount : "");
  lastLogin_lab_->setText(data.lastLogin);
  offer(*like_btn_, data.onLike);
  offer(*edit_btn_, data.onEdit);
  offer(*send_btn_, data.onSend);
  offer(*info_btn_, data.onInfo);
  offer(*dismiss_btn_, data.onDismiss);
  // This has to follow the offer for like_btn_, whose visibility it overrides: the button shows
  // whenever there is a heart state. The heart itself shows only for true, so "not liked" and "no
  // heart at all" differ.
  like_btn_->node().setShown(data.heart.has_value());
  heart_obj_->setShown(data.heart.value_or(false));
}

void Row::offer(Button& button, const Person::Action& action) {
  button.node().setShown(action != nullptr);
  // Rows are drawn many times, but the handler is bound once. It refers to the action inside this
  // row's `data`, so it finds whatever the last draw put there. For that reason `action` must be a
  // member of `data` and not a temporary.
  if (button.click) return;
  button.click.code = [this, &action] {
    // The action is copied before the call, because it may redraw the list and so overwrite the
    // original while it runs.
    if (const Person::Action act = action) act(*this);
  };
}

void PeopleList::describe(ClassTable<PeopleList>& table) {
  table.field("item_obj", &PeopleList::item_obj_)
      .field("empty_obj", &PeopleList::empty_obj_)
      .field("empty_lab", &PeopleList::empty_lab_)
      .field("amountHead_lab", &PeopleList::amountHead_lab_)
      .field("sort_btn", &PeopleList::sort_btn_);
}

void PeopleList::created() {
  sort_btn_->click.code = [this] { clickSort(); };
}

void PeopleList::show(Settings settings) {
  settings_ = std::move(settings);
  empty_lab_->setText(masterTexts().message(settings_.emptyKey));
  amountHead_lab_->setText(masterTexts().message(settings_.amountKey));
  draw();
}

int PeopleList::option() const {
  const int stored = engine().settings().whole(settings_.storedKey);
  // A stored index that does not fit this list falls back to the first option: 3 with two sort
  // keys gives 0. There must be at least one key, as draw looks up the result without a further
  // test.
  return stored >= 0 && stored < std::ssize(settings_.sortKeys) ? stored : 0;
}

void PeopleList::draw() {
  sort_btn_->label->setText(masterTexts().message(settings_.sortKeys[option()]));
  // The persons are fetched anew at each draw, so calling draw is enough to show changed data.
  const std::vector<Person> people = settings_.people(option());
  empty_obj_->setShown(people.empty());
  rows_.fill(*item_obj_, people.size(), [&](Row& row, int i) {
    row.node().setName("person_" + std::to_string(i));
    row.data = people[i];
    row.draw();
  });
}

void PeopleList::clickSort() {
  ChooseObjectUI::Texts choices;
  for (const std::string& key : settings_.sortKeys) choices.push_back(masterTexts().message(key));
  const auto take = [this](int chosen) {
    // Stored before drawing, because draw reads the choice back through option().
    engine().settings().set(settings_.storedKey, chosen);
    draw();
  };
  chooseWindow().OpenChooseWindow(*this, choices, take, option());
}
