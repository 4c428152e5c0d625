// The window over the master's page that lists the player's apprentices, or the master with all of his.
#pragma once

#include "bank_activity/people/people_list.h"
#include "engine/base/event.h"
#include "shell/windows/window_base.h"

class AvatarView;

class MasterLists : public WindowBase {
public:
  static void describe(ClassTable<MasterLists>& table);

  // Both take the master's record, and may be called again with a newer one.
  void openMyApprentices(const JSON& data);
  void openMyBrothers(const JSON& data);

  Hook<void(const std::string& gid)> onInfo, onDismiss;

private:
  std::vector<Person> peopleOf(const JSON& data, const char* key, int option);
  void showOwnRow(const std::vector<Person>& brothers);
  void present(const char* titleKey, bool ofBrothers);

  Ref<PeopleList> list_;
  Ref<Node> apprentice_obj_, brothers_obj_;
  Ref<AvatarView> mentorAvatar_, myAvatar_;
  Ref<Label> title_, mentorNickname_lab_, lastLoginTime_lab_, num_lab_, myNickname_lab_, contribution_lab_,
      lastLoginTime2_lab_;
};
