/*
 * Ranks slot games by jackpot for one room and takes the player into the one he picks. A room's
 * tab leads to doClickRoom, which refills the pooled rows from gamesByJackpot; a row's click asks
 * first and then enters the game. The slide and the entering share isLoading_, so neither can
 * start during the other. onTweenFinish must be called at the end of a slide, or the panel stays
 * locked.
 */
#include "lobby/top_bar/jackpot_ranking.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "lobby/game_ids.h"
#include "lobby/jackpot_label.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr int medals = 3;

TextTable rankingTexts() { return global().tool.texts("common", "Top"); }

}  // namespace

std::vector<std::string> gamesByJackpot(int room) {
  std::vector<std::string> games;
  if (slot().lobbyFilters.empty()) return games;
  const auto pot = [room](const std::string& game) { return jackpot().shown(gameNumber(game), room); };
  for (const auto& entry : slot().lobbyFilters.front().lobbyPriority_list) {
    // A game whose pot in this room is zero is left out.
    if (isSlotGame(entry.gameID) && pot(entry.gameID)) games.push_back(entry.gameID);
  }
  // Equal pots keep the lobby's order: A 500, B 0, C 900 and D 500 give C, A, D.
  std::ranges::stable_sort(games, std::greater(), pot);
  return games;
}

void topJpSortingGameBtnItemUI::describe(ClassTable<topJpSortingGameBtnItemUI>& table) {
  table.field("logo_texture", &topJpSortingGameBtnItemUI::logo_texture_)
      .field("medal", &topJpSortingGameBtnItemUI::medal_)
      .field("place_lab", &topJpSortingGameBtnItemUI::place_lab_)
      .field("name_lab", &topJpSortingGameBtnItemUI::name_lab_)
      .field("jp_lab", &topJpSortingGameBtnItemUI::jp_lab_);
}

void topJpSortingGameBtnItemUI::Init(int place, int room, const std::string& gameID, std::function<void()> clickEvent) {
  node().setName("ranked_" + gameID);
  // The assignment replaces the handler, so a reused row doesn't keep the click of its former
  // game.
  node().get<TouchArea>()->click.code = std::move(clickEvent);
  // Place 0 gets medal_0 and the number 1; from place 3 on the rows share medal_3, so place 5
  // shows medal_3 and the number 6.
  medal_->setPicture(formatText("medal_{0}", std::min(place, medals)));
  place_lab_->setText(formatNumber(place + 1));
  logo_texture_->setPicture(formatText("dlg_img_logo_small_game{0}", gameID));
  const auto* game = slot().getGameData(gameID);
  name_lab_->setText(game ? game->name : "");
  jp_lab_->follow(gameNumber(gameID), room);
}

void topJpSortingUI::describe(ClassTable<topJpSortingUI>& table) {
  table.field("view_tween", &topJpSortingUI::view_tween_)
      .field("window", &topJpSortingUI::window_)
      .field("item_obj", &topJpSortingUI::item_obj_)
      .field("empty_lab", &topJpSortingUI::empty_lab_)
      .field("jpBtn_items", &topJpSortingUI::jpBtn_items_)
      .operation("OpenView", &topJpSortingUI::OpenView)
      .operation("ClickClose", &topJpSortingUI::ClickClose)
      .operation("onTweenFinish", &topJpSortingUI::onTweenFinish);
}

void topJpSortingUI::Install() {
  // A tab's position in the list is its room number.
  for (int room = 0; const auto& tab : jpBtn_items_) {
    tab->Init(room, common().returnRoomName(room), 0, [this](int chosen) { ClickRoom(chosen); });
    ++room;
  }
}

void topJpSortingUI::OpenView() {
  if (isOpen_) return ClickClose();
  // Filled anew at each opening, as the pots may have changed since. Below zero means that no room
  // was chosen yet.
  doClickRoom(targetRoom_ < 0 ? user().room : targetRoom_);
  setTweenOpen(true);
}

void topJpSortingUI::ClickRoom(int room) {
  if (room != targetRoom_) doClickRoom(room);
}

void topJpSortingUI::doClickRoom(int room) {
  targetRoom_ = room;
  for (const auto& tab : jpBtn_items_) tab->CheckActive(room);
  const auto games = gamesByJackpot(room);
  empty_lab_->setShown(games.empty());
  pool_.fill(*item_obj_, games.size(), [&](topJpSortingGameBtnItemUI& row, int place) {
    const std::string& game = games[static_cast<std::size_t>(place)];
    // The click holds its own copy of the ID, because the list of games ends with this method.
    row.Init(place, room, game, [this, game] { ClickGame(game); });
  });
}

void topJpSortingUI::setTweenOpen(bool open) {
  if (isLoading_ || open == isOpen_) return;
  isLoading_ = true;
  // Set when the slide starts, so it names the goal; onTweenFinish reads it to decide whether the
  // window stays.
  isOpen_ = open;
  // Needed for closing too: the window must be visible while it slides and is hidden only at the
  // end.
  window_->show();
  if (open) view_tween_->play();
  else view_tween_->reverse();
}

void topJpSortingUI::onTweenFinish() {
  window_->setShown(isOpen_);
  isLoading_ = false;
}

void topJpSortingUI::ClickGame(const std::string& gameID) {
  const auto* game = slot().getGameData(gameID);
  if (!game) return;
  // The room is copied when the question is asked, so a change of tab before the answer doesn't
  // alter the destination.
  WindowManager::Confirm(*this, rankingTexts().format("checkGo_msg", game->name), [this, gameID, room = targetRoom_](bool go) {
    if (go) GoTargetGame(gameID, room);
  });
}

void topJpSortingUI::GoTargetGame(const std::string& gameID, int room) {
  if (std::exchange(isLoading_, true)) return;
  common().GoTargetGame(*this, gameID, room, nullptr, [this](int code) {
    // Must be cleared before ClickClose, since setTweenOpen refuses while it is set. With a code
    // other than entered the panel stays out.
    isLoading_ = false;
    if (code == CommonManager::entered) ClickClose();
    if (code == CommonManager::thereAlready) WindowManager::Prompt(rankingTexts().message("sameGame_msg"), false);
  });
}
