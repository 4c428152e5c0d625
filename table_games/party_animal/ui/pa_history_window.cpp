/*
 * Fetches and shows the pages of the history window. Init keeps the scene and opens the window,
 * then showPage puts up the loading mark and asks the session for a list; the reply goes to
 * fill(), which makes rows, icons or counts of it. nowPage_ ties a reply to the page that is still
 * wanted. Names and counts both rest on paResult::read, which yields nothing for a record that
 * does not fit.
 */
#include "table_games/party_animal/ui/pa_history_window.h"

#include "engine/text/label.h"
#include "table_games/kit/table_texts.h"
#include "table_games/party_animal/pa_texts.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/ui/pa_results.h"

using Row = paUiTableHistoryRoundItemUI;
using History = paUiTableHistoryUI;
using namespace pa;

namespace {

std::string nameOf(const paResult& result) {
  // Indexed by kind, so the order must follow that of paResult's kinds; read() lets none above
  // GrandSlam through. A doubled result is named by its kind and sign, without its colour and
  // animal.
  constexpr const char* specials[] = {"", "double", "betDouble", "threeDragons", "fourWinds", "grandSlam"};
  const TextTable texts = paTexts();
  const bool isPlain = result.kind == paResult::Plain;
  const auto numbered = [&](const char* name, int number) { return texts.message(name + std::to_string(number)); };
  return texts.format("historyItem", isPlain ? numbered("color_", result.colour) : "",
                      isPlain ? numbered("animal_", result.animal) : texts.message(specials[result.kind]),
                      numbered("state_", result.sign));
}

}  // namespace

void Row::describe(ClassTable<Row>& table) {
  table.field("icon", &Row::icon_)
      .field("itemLab", &Row::itemLab_)
      .field("betLab", &Row::betLab_)
      .field("winLab", &Row::winLab_)
      .field("payLab", &Row::payLab_)
      .field("MDLab", &Row::MDLab_)
      .field("timeLab", &Row::timeLab_);
}

// Rows come from a pool, so every label is set anew. If the result cannot be read the name is left
// empty, but the amounts and the time are still shown.
void Row::Init(const JSON::Value& round, const partyAnimalSceneManager& scene) {
  const auto result = paResult::read(round[0]);
  icon_->Init(round[0]);
  itemLab_->setText(result ? nameOf(*result) : "");
  betLab_->setText(tableMoney(round[1].d()));
  winLab_->setText(tableMoney(round[2].d()));
  payLab_->setText(tableMoney(round[3].d()));
  MDLab_->setText(scene.timestampe2date(round[4].i(), "MM / dd"));
  timeLab_->setText(scene.timestampe2date(round[4].i(), "HH : mm : ss"));
}

void History::describe(ClassTable<History>& table) {
  table.base<WindowBase>()
      .field("pageObj", &History::pageObj_)
      .field("tip", &History::tip_)
      .field("loading_obj", &History::loading_obj_)
      .field("notHaveHistory", &History::notHaveHistory_)
      .field("item_obj", &History::item_obj_)
      .field("historiesObj", &History::historiesObj_)
      .field("timeLab", &History::timeLab_)
      .field("normalLabColor", &History::normalLabColor_)
      .field("maxColor", &History::maxColor_)
      .operation("showPage", &History::showPage);
}

void History::Init(partyAnimalSceneManager& scene) {
  // Otherwise a second call would throw a player who is on another page back to the results.
  if (isShowing()) return;
  scene_ = &scene;
  Open();
  showPage(Results);
}

void History::showPage(int page) {
  nowPage_ = page;
  for (int place = 0; const auto& mark : tip_) mark->setShown(place++ == page);
  for (const auto& each : pageObj_) each->hide();
  loading_obj_->show();
  const auto take = [this, page](const JSON& reply) {
    // A reply can come after the player has moved on: one for Results (1) that arrives while
    // Statistics (2) is wanted is dropped.
    if (page == nowPage_) fill(page, reply["list"]);
  };
  PartyAnimal& session = scene_->session();
  if (page == OwnRounds) session.getPlayerTableHistory(take);
  else session.getHistories("window" + std::to_string(page), session.player.tableID, take);
}

void History::fill(int page, const JSON::Value& list) {
  loading_obj_->hide();
  pageObj_.at(static_cast<std::size_t>(page))->show();
  const auto count = static_cast<std::size_t>(list.count());
  notHaveHistory_->setShown(count == 0);
  if (page == OwnRounds) pool_.fill(*item_obj_, count, [&](Row& row, int place) { row.Init(list[place], *scene_); });
  if (page == Results) {
    historiesPool_.fill(*historiesObj_, count, [&](auto& icon, int place) { icon.Init(list[place]); });
  }
  if (page == Statistics) ParseTime(list);
}

// The most frequent of the animals, and of the signs, stand out.
void History::ParseTime(const JSON::Value& list) {
  // Counts areas, not rounds: one grand slam adds 1 to each animal area and to one sign. Records
  // that cannot be read add nothing.
  std::array<int, areaCount> totalTime{};
  for (const auto& [place, record] : list) {
    const auto result = paResult::read(record);
    for (int area = 0; result && area < areaCount; ++area) {
      totalTime[static_cast<std::size_t>(area)] += result->covers(area);
    }
  }
  // The sign areas follow the animal areas and have a maximum of their own. Each readable result
  // brings a sign, so their counts would easily outdo those of the animals.
  const auto signs = totalTime.begin() + areaOf(rollRow, 0);
  for (auto count = totalTime.begin(); const auto& label : timeLab_) {
    const int most =
        count < signs ? *std::max_element(totalTime.begin(), signs) : *std::max_element(signs, totalTime.end());
    label->setText(texts().format("time", *count));
    // Ties share the colour: of the counts 7, 7 and 3, both sevens stand out. The iterator moves
    // on here, in step with the labels.
    label->setColour(*count++ >= most ? maxColor_ : normalLabColor_);
  }
}
