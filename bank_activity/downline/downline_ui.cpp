/*
 * Shows the downline as a sortable list and takes hearts and notes for its rows. Opening first
 * lets agency() check its lists; then setList gives PeopleList a function that returns the people
 * for a chosen sorting. A click changes the row's data and the agency() model together and redraws
 * that row alone, without sorting again.
 */
#include "bank_activity/downline/downline_ui.h"

#include "bank_activity/people/line_entry.h"
#include "bank_activity/texts.h"
#include "engine/widgets/button.h"
#include "models/activities/agency.h"
#include "models/player/user.h"
#include "shell/root/global.h"

namespace {

struct SortingData {
  const char* key;
  SortKey type;
  bool mostFirst;
};
// The position is the option number: setList offers the keys in this order and looks the chosen
// one up here. Option 3, for example, sorts by gold with the least first.
constexpr SortingData sortings[] = {
    {"sortLevelHigh_msg", SortKey::Level, true},  {"sortLevelLow_msg", SortKey::Level, false},
    {"sortGoldHigh_msg", SortKey::Gold, true},    {"sortGoldLow_msg", SortKey::Gold, false},
    {"sortRecent_msg", SortKey::Absence, false},  {"sortAbsent_msg", SortKey::Absence, true},
};
// Picked by the numeric value of DownlineList, so the order must follow that enumeration.
constexpr const char* emptyMsg_key[] = {"noCustomer_msg", "noAgency_msg", "noDownline_msg"};  // by list

}  // namespace

void activitySingleMasterListUI::describe(ClassTable<activitySingleMasterListUI>& table) {
  using Self = activitySingleMasterListUI;
  table.base<WindowBase>()
      .field("list", &Self::list_)
      .field("editUI", &Self::editUI_)
      .field("chat_btn", &Self::chat_btn_)
      .operation("ClickChatWithMentor", &Self::ClickChatWithMentor);
}

void activitySingleMasterListUI::Open(DownlineList state) {
  if (isLoading()) return;
  agency().checkList(*this, loading([this, state] { setList(state); }));
}

void activitySingleMasterListUI::Close() {
  editUI_->Close();
  WindowBase::Close();
  agency().checkNeedUpdateEdit();
}

void activitySingleMasterListUI::setList(DownlineList state) {
  // The gid in the key keeps the sorting apart for each account: gid 77 gives
  // "JCgid77MasterSortingKey".
  PeopleList::Settings settings{.storedKey = formatText("JCgid{0}MasterSortingKey", user().gid),
                                .emptyKey = emptyMsg_key[static_cast<int>(state)],
                                .amountKey = "gold_msg"};
  for (const SortingData& sorting : sortings) settings.sortKeys.emplace_back(sorting.key);
  // Reads all_list when it is called, not when it is set up, so each sorting works on the model's
  // present records.
  settings.people = [this, state](int option) {
    const SortingData& sorting = sortings[option];
    std::vector<Person> people;
    for (const auto& record : sortedDownline(agency().all_list, state, sorting.type, sorting.mostFirst)) {
      people.push_back(personOf(record));
    }
    return people;
  };
  chat_btn_->node().setShown(!user().userdata.masterGID.empty());
  WindowBase::Open();
  list_->show(std::move(settings));
}

Person activitySingleMasterListUI::personOf(const activityMasterApprenticeData& record) {
  // The mentor stands in the same list but has no level, gold or login time to show. His heart is
  // set and gets no onLike, so it can't be switched off; his note can be edited.
  const bool isMentor = record.type == activityMasterApprenticeData::mentor;
  Person person{.gid = record.gid,
                .nickname = record.nickname,
                .note = record.tip,
                .type = texts().message(formatText("type{0}_msg", static_cast<int>(record.type))),
                .level = isMentor ? "--" : formatNumber(record.level, "N0"),
                .amount = isMentor ? "--" : formatNumber(record.gold, "N0"),
                .lastLogin = isMentor ? "--" : GetLastLoginTime(record.lastLoginTime),
                .heart = isMentor || record.heartEnabled};
  if (!isMentor) person.onLike = [this](Row& row) { clickLike(row); };
  person.onEdit = [this](Row& row) { clickEdit(row); };
  person.onSend = [](Row&) { global().NoFunctionAction(); };
  return person;
}

bool activitySingleMasterListUI::checkTakesMarks() {
  if (!agency().takesMarks()) alert("noArchive_msg");
  return agency().takesMarks();
}

void activitySingleMasterListUI::clickLike(Row& row) {
  if (!checkTakesMarks()) return;
  // Relies on heart holding a value, which personOf provides for each person.
  row.data.heart = !*row.data.heart;
  agency().setHeart(row.data.gid, *row.data.heart);
  row.draw();
}

void activitySingleMasterListUI::clickEdit(Row& row) {
  if (!checkTakesMarks()) return;
  editUI_->ask(row.data.note, [this, &row](const std::string& note) {
    editUI_->Close();
    // An unchanged note closes the entry but does not reach the model.
    if (note == row.data.note) return;
    row.data.note = note;
    agency().setIntroduce(row.data.gid, note);
    row.draw();
  });
}

void activitySingleMasterListUI::ClickChatWithMentor() { global().NoFunctionAction(); }
