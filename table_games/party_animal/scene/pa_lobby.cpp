/*
 * Fills the room list and the paged table list, and hands clicks on them to hooks that the scene
 * sets. A room click is judged here against the VIP level kept by the last InitRooms; a table
 * click goes from the item up to the list and carries the table's id. initLobbyTable must run
 * before the page buttons or a status push have pages to work on, and it can run again for another
 * room.
 */
#include "table_games/party_animal/scene/pa_lobby.h"

#include "engine/text/label.h"
#include "engine/widgets/centring.h"
#include "shell/common/common_manager.h"
#include "shell/widgets/page_btn_manager.h"
#include "shell/windows/window_manager.h"
#include "table_games/kit/table_door.h"
#include "table_games/party_animal/pa_texts.h"

namespace {

constexpr int tablesOnPage = 4, namedRooms = 3;

// Amounts up to 999 are written out in full; 1500 becomes 1.5 with a K.
std::string inThousands(Amount amount) {
  return amount > 999 ? formatText("{0} K", static_cast<double>(amount) / 1000) : std::to_string(amount);
}

}  // namespace

// ---- rooms

void paLobbyRoomUI::describe(ClassTable<paLobbyRoomUI>& table) {
  table.field("items", &paLobbyRoomUI::items_).operation("clickRoom", &paLobbyRoomUI::clickRoom);
}

// The rooms and the level are kept because clickRoom judges by them later, so this has to run
// again when either changes.
void paLobbyRoomUI::InitRooms(const std::vector<PartyAnimal::roomInfo>& rooms, int playerVIP) {
  rooms_ = rooms;
  playerVIP_ = playerVIP;
  for (std::size_t place = 0; place < items_.size(); ++place) {
    Node& item = *items_[place];
    item.setShown(place < rooms.size());
    if (!item.isShown()) continue;
    const auto& room = rooms[place];
    const auto write = [&](const char* name, const std::string& text) { item.find(name)->get<Label>()->setText(text); };
    write("bet_lab", paTexts().format("bet_format", inThousands(room.minBet), inThousands(room.maxBet)));
    write("rule_lab", paTexts().format("rule_format", common().returnVipName(room.limitVIP, false)));
    // A locked room still takes clicks: clickRoom answers them with the level that is needed.
    item.find("lock")->setShown(playerVIP < room.limitVIP);
  }
}

void paLobbyRoomUI::clickRoom(int index) {
  if (index < 0 || index >= std::ssize(rooms_)) return;
  const int needed = rooms_[static_cast<std::size_t>(index)].limitVIP;
  if (playerVIP_ >= needed) onClickRoomEvent(index);
  else WindowManager::Alert(paTexts().format("upgradeVip", common().returnVipName(needed, false)));
}

// ---- tables

std::string paTableName(int room, const std::string& tableID) {
  // Only rooms 0 to 2 have names, so room 5 is named like room 2. Ids count from 0 and names from
  // 1: id "2" gives 03.
  return paTexts().format(formatText("room{0:00}", std::clamp(room, 0, namedRooms - 1)),
                          formatText("{0:00}", std::atoll(tableID.c_str()) + 1));
}

void paLobbyTableItemUI::describe(ClassTable<paLobbyTableItemUI>& table) {
  table.field("tableName_lab", &paLobbyTableItemUI::tableName_lab_)
      .field("player_lab", &paLobbyTableItemUI::player_lab_)
      .field("guests", &paLobbyTableItemUI::guests_)
      .field("door", &paLobbyTableItemUI::door_)
      .operation("clickItem", &paLobbyTableItemUI::clickItem)
      .operation("ClickHistory", &paLobbyTableItemUI::ClickHistory);
}

void paLobbyTableItemUI::initTableData(int room, const TableInfo& table) {
  macNo_ = table.id;
  node().setName("table_" + macNo_);
  tableName_lab_->setText(paTableName(room, macNo_));
  // macNo_ must be set by now, since updateTableInfo passes over a table with another id.
  updateTableInfo(table);
}

void paLobbyTableItemUI::updateTableInfo(const TableInfo& table) {
  if (table.id != macNo_) return;
  player_lab_->setText(paTexts().format("player_value", table.curPlayer, table.maxPlayer));
  // With three players the first three guests are opaque and the rest stay at 0.2, whoever sits
  // where.
  for (int seat = 0; const auto& guest : guests_) guest->setAlpha(seat++ < table.curPlayer ? 1 : 0.2f);
  door_->show(table.curPlayer < table.maxPlayer ? 0 : TableSession::TableFull, table);
}

void paLobbyTableItemUI::clickItem() { node().getInParents<paLobbyTableUI>()->onClickItem(macNo_); }
void paLobbyTableItemUI::ClickHistory() { node().getInParents<paLobbyTableUI>()->onClickHistory(macNo_); }

void paLobbyTableUI::describe(ClassTable<paLobbyTableUI>& table) {
  table.field("item_obj", &paLobbyTableUI::item_obj_)
      .field("center", &paLobbyTableUI::center_)
      .field("centerManager", &paLobbyTableUI::centerManager_)
      .operation("RandomMac", &paLobbyTableUI::RandomMac);
}

void paLobbyTableUI::initLobbyTable(const PartyAnimal& session) {
  // Rounds up: 9 tables give (9 + 3) / 4 = 3 pages, 8 give 2.
  const int pageCount = (session.tablesInRoom + tablesOnPage - 1) / tablesOnPage;
  pages_.clear();
  pool_.fill(*item_obj_, static_cast<std::size_t>(pageCount), [&](paMacManager& page, int number) {
    for (int place = number * tablesOnPage; const auto& item : page.tableItemUI) {
      item->node().setShown(place < session.tablesInRoom);
      // Page 2 begins at place 8: with 9 tables its first item is filled and the others are only
      // hidden, so no table past the room's count is read.
      if (place < session.tablesInRoom) item->initTableData(session.roomNO, session.tables[place]);
      ++place;
    }
    pages_.push_back(page);
  });
  centerManager_->InitPageBtn(pageCount, 0, true, true, center_.get(), [this](int page, const auto& done) {
    center_->centre(pages_.at(static_cast<std::size_t>(page))->node());
    done();
  });
}

void paLobbyTableUI::onReceiveTableStatus(const TableInfo& table) {
  for (const auto& page : pages_) {
    for (const auto& item : page->tableItemUI) item->updateTableInfo(table);
  }
}
