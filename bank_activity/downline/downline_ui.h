// The common window "singleMasterListUI": the player's downline, with a heart and a note for each.
//
// A heart changes the order only when the list is sorted again. Hearts and notes are saved when the window closes.
#pragma once

#include "bank_activity/people/people_list.h"
#include "models/activities/downline_record.h"
#include "shell/windows/window_base.h"

class LineEntry;

class activitySingleMasterListUI : public WindowBase {
public:
  static void describe(ClassTable<activitySingleMasterListUI>& table);

  void Open(DownlineList state);  // once the lists are there
  void ClickChatWithMentor();

  void Open() override { Open(DownlineList::Both); }
  void Close() override;

private:
  using Row = activityMasterMyApprenticeItemUI;
  void setList(DownlineList state);
  Person personOf(const activityMasterApprenticeData& record);
  bool checkTakesMarks();
  void clickLike(Row& row);
  void clickEdit(Row& row);

  Ref<PeopleList> list_;
  Ref<LineEntry> editUI_;
  Ref<Button> chat_btn_;
};
