/*
 * Turns the master's record into one of two ranked lists: the player's apprentices, or the mentor
 * with all of his, where the player's own row is shown apart. Each opening switches the window to
 * its half and gives PeopleList a function that sorts, numbers and converts the records for the
 * chosen option. That function captures the record it was opened with, so newer data appears only
 * after another opening call.
 */
#include "bank_activity/master/master_lists.h"

#include "bank_activity/master/reward_track.h"
#include "bank_activity/texts.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "shell/media/avatar_view.h"

namespace {

// The index of "sortLeast_msg" in sortKeys; the two must be changed together. Any other option
// sorts the most first.
constexpr int leastFirst = 1;
const std::vector<std::string> sortKeys{"sortMost_msg", "sortLeast_msg"};

// Why nothing of this apprentice counts; empty if it does.
std::string obstacleOf(const JSON::Value& apprentice, int neededLevel) {
  const bool hasPhone = !apprentice["tel"].text().empty();
  // Reaching the level is enough: with 30 needed, level 30 counts and 29 does not.
  const bool hasLevel = apprentice["level"].i() >= neededLevel;
  if (hasPhone && hasLevel) return "";
  const char* key = hasPhone   ? "apprenticesNo30Levle_msg"
                    : hasLevel ? "apprenticesNoBind_msg"
                               : "apprenticesNoBindAndNo30Levle_msg";
  return formatText(masterTexts().message(key), neededLevel);
}

Person personOf(const JSON::Value& apprentice, int neededLevel) {
  const std::string obstacle = obstacleOf(apprentice, neededLevel);
  const std::string contribution = masterTexts().format("earnThreshold1_format", capped(apprentice["contribution"]));
  return {.gid = apprentice["gid"].text(),
          .nickname = apprentice["nickname"].text(),
          .level = formatNumber(apprentice["level"].i(), "N0"),
          .amount = obstacle.empty() ? contribution : obstacle,
          .lastLogin = GetLastLoginTime(apprentice["lastLoginTime"].i()),
          .isReason = !obstacle.empty()};
}

}  // namespace

void MasterLists::describe(ClassTable<MasterLists>& table) {
  table.base<WindowBase>()
      .field("list", &MasterLists::list_)
      .field("apprentice_obj", &MasterLists::apprentice_obj_)
      .field("brothers_obj", &MasterLists::brothers_obj_)
      .field("mentorAvatar", &MasterLists::mentorAvatar_)
      .field("myAvatar", &MasterLists::myAvatar_)
      .field("title", &MasterLists::title_)
      .field("mentorNickname_lab", &MasterLists::mentorNickname_lab_)
      .field("lastLoginTime_lab", &MasterLists::lastLoginTime_lab_)
      .field("num_lab", &MasterLists::num_lab_)
      .field("myNickname_lab", &MasterLists::myNickname_lab_)
      .field("contribution_lab", &MasterLists::contribution_lab_)
      .field("lastLoginTime2_lab", &MasterLists::lastLoginTime2_lab_);
}

void MasterLists::present(const char* titleKey, bool ofBrothers) {
  apprentice_obj_->setShown(!ofBrothers);
  brothers_obj_->setShown(ofBrothers);
  title_->setText(masterTexts().message(titleKey));
  // A newer record only refills a window that is already open.
  if (!isShowing()) Open();
}

void MasterLists::openMyApprentices(const JSON& data) {
  present("myApprentices_msg", false);
  const auto people = [this, data](int option) {
    std::vector<Person> apprentices = peopleOf(data, "apprentices", option);
    // Each handler captures its own copy of the gid, since it is called long after this loop has
    // ended.
    for (Person& one : apprentices) one.onDismiss = [this, gid = one.gid](auto&) { onDismiss(gid); };
    return apprentices;
  };
  list_->show({sortKeys, "apprenticeSorttingIdx" + user().gid, "noApprentice_msg", "contribution_msg", people});
}

void MasterLists::openMyBrothers(const JSON& data) {
  const JSON::Value& mentor = data["mentor"];
  // Without a mentor it returns before present, so a window that shows the apprentices stays as it
  // is.
  if (mentor.empty()) return;
  present("myBrothers_msg", true);
  mentorNickname_lab_->setText(mentor["nickname"].text());
  lastLoginTime_lab_->setText(GetLastLoginTime(mentor["lastLoginTime"].i()));
  mentorAvatar_->setPlayer(mentor["gid"].text());
  myAvatar_->setPlayer(user().gid);
  const auto people = [this, data](int option) {
    const std::vector<Person> brothers = peopleOf(data, "brothers", option);
    // Done at each sorting, because the player's place changes with the order.
    showOwnRow(brothers);
    return brothers;
  };
  list_->show({sortKeys, "brothersSorttingIdx" + user().gid, "noBrothers_msg", "contribution_msg", people});
}

std::vector<Person> MasterLists::peopleOf(const JSON& data, const char* key, int option) {
  std::vector<JSON> records;
  for (const auto& [name, record] : data[key]) records.push_back(record.json());
  // Stable, so equal contributions keep the record's order: 50, 80, 50 becomes 80, 50, 50 with the
  // first 50 still ahead of the other.
  std::ranges::stable_sort(records, [option](const JSON& a, const JSON& b) {
    const std::int64_t first = a["contribution"].l(), second = b["contribution"].l();
    return option == leastFirst ? first < second : first > second;
  });
  std::vector<Person> people;
  for (const JSON& record : records) {
    Person& one = people.emplace_back(personOf(record, data["rule"]["level"].i()));
    // The size already includes this person, so places start at 1. They follow the chosen order:
    // with the least first, the smallest contribution has place 1.
    one.place = std::to_string(people.size());
    one.onInfo = [this, gid = one.gid](auto&) { onInfo(gid); };
  }
  return people;
}

void MasterLists::showOwnRow(const std::vector<Person>& brothers) {
  const auto found = std::ranges::find(brothers, user().gid, &Person::gid);
  // A player who is missing from the list still gets a row with the nickname; the other texts are
  // Person's defaults.
  const Person own = found == brothers.end() ? Person{.nickname = user().userdata.nickname} : *found;
  num_lab_->setText(own.place);
  myNickname_lab_->setText(own.nickname);
  contribution_lab_->setText(own.amount);
  lastLoginTime2_lab_->setText(own.lastLogin);
}
