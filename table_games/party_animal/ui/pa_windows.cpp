/*
 * Fills the lobby's view of a table's past results and the window of a missed round. In the lobby
 * view, opening and paging both go through `showTable`, which sets `targetIDX_`, shows the waiting
 * state and requests the histories. `getTableInfoCallback` draws that state as well as the reply.
 * `targetIDX_` also decides which reply still counts and which table is entered.
 */
#include "table_games/party_animal/ui/pa_windows.h"

#include "engine/text/label.h"
#include "table_games/kit/table_texts.h"
#include "table_games/party_animal/scene/pa_lobby.h"
#include "table_games/party_animal/scene/pa_scene.h"
#include "table_games/party_animal/ui/pa_results.h"

using Info = paUiLobbyTableInfoUI;

void Info::describe(ClassTable<Info>& table) {
  table.base<WindowBase>()
      .field("title", &Info::title_)
      .field("nonTriple_lab", &Info::nonTriple_lab_)
      .field("loading_obj", &Info::loading_obj_)
      .field("noData_obj", &Info::noData_obj_)
      .field("item_obj", &Info::item_obj_)
      .field("nextBtn", &Info::nextBtn_)
      .field("prevBtn", &Info::prevBtn_)
      .operation("ClickNextInfo", &Info::ClickNextInfo)
      .operation("ClickPreInfo", &Info::ClickPreInfo)
      .operation("clickEnter", &Info::clickEnter);
}

void Info::Init(partyAnimalSceneManager& scene, const std::string& tableID) {
  // While the window is open a further call changes neither scene nor table.
  if (isShowing()) return;
  scene_ = &scene;
  Open();
  showTable(std::atoi(tableID.c_str()));
}

void Info::showTable(int number) {
  PartyAnimal& session = scene_->session();
  // Tables count from 0, so with ten of them 9 is the last. A number beyond either end leaves the
  // display as it is.
  if (number < 0 || number >= session.tablesInRoom) return;
  targetIDX_ = number;
  title_->setText(paTableName(session.roomNO, std::to_string(number)));
  prevBtn_->setShown(number > 0);
  nextBtn_->setShown(number + 1 < session.tablesInRoom);
  // Null stands for a reply still to come and brings up the loading mark.
  getTableInfoCallback(nullptr);
  session.getHistories("lobby", std::to_string(number), [this, number](const JSON& reply) {
    // The player may have paged on meanwhile: if he goes from table 3 to 4 before the reply for 3
    // is in, 3 no longer equals `targetIDX_` and that reply is dropped.
    if (number == targetIDX_) getTableInfoCallback(reply);
  });
}

void Info::getTableInfoCallback(const JSON& reply) {
  const JSON::Value& list = reply["list"];
  const std::string since = reply ? std::to_string(reply["nonGrandSlamTimes"].l()) : texts().message("noData");
  nonTriple_lab_->setText(texts().format("nonTriple_format", since));
  loading_obj_->setShown(!reply);
  // An empty list means "no data" only once a reply is there; before that the table is still
  // loading.
  noData_obj_->setShown(reply && list.count() == 0);
  historiesPool_.fill(*item_obj_, static_cast<std::size_t>(list.count()),
                      [&](paHistoryItemUI& icon, int place) { icon.Init(list[place]); });
}

void Info::clickEnter() {
  Close();
  scene_->entryTable(std::to_string(targetIDX_));
}

void paUiReconnectWindowUI::describe(ClassTable<paUiReconnectWindowUI>& table) {
  table.base<WindowBase>()
      .field("bet_lab", &paUiReconnectWindowUI::bet_lab_)
      .field("win_lab", &paUiReconnectWindowUI::win_lab_)
      .field("hisItem", &paUiReconnectWindowUI::hisItem_);
}

void paUiReconnectWindowUI::fill(const JSON& lastInfo) {
  bet_lab_->setText(tableMoney(lastInfo["totalBet"].d()));
  win_lab_->setText(tableMoney(lastInfo["totalWin"].d()));
  hisItem_->Init(lastInfo["roulette"]["winRoulette"]);
}
