/*
 * Puts JSON player records onto the seat views and keeps gold and win displays up to date. A
 * seat's `gid` is the state the methods share: `InitData` sets it, `releaseData` empties it, and
 * it decides which later updates reach the seat. `initPlayerData` starts from empty seats and so
 * can be called again with a new list. Win records find their seat by gid, while other players'
 * gold goes by seat number and is then checked against the gid.
 */
#include "table_games/party_animal/ui/pa_seats.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "shell/media/avatar_view.h"
#include "table_games/kit/table_texts.h"

// ---- a seat

void paPlayerItemUI::describe(ClassTable<paPlayerItemUI>& table) {
  table.field("taken", &paPlayerItemUI::taken_)
      .field("free", &paPlayerItemUI::free_)
      .field("coinAni", &paPlayerItemUI::coinAni_)
      .field("frame", &paPlayerItemUI::frame_)
      .field("avatar", &paPlayerItemUI::avatar_)
      .field("nickname_lab", &paPlayerItemUI::nickname_lab_)
      .field("asset_lab", &paPlayerItemUI::asset_lab_)
      .field("pay_lab", &paPlayerItemUI::pay_lab_)
      .field("winColour", &paPlayerItemUI::winColour_)
      .field("loseColour", &paPlayerItemUI::loseColour_);
}

// Leaves the win display as it is, so a seat that changes hands has to go through `releaseData`
// first, as `initPlayerData` does.
void paPlayerItemUI::InitData(const JSON::Value& player, bool isOwn) {
  gid = player["gid"].str();
  taken_->show();
  free_->hide();
  frame_->setPicture(isOwn ? "roulette8003_map_bet_table_player_borad_slef"
                           : "roulette8003_map_bet_table_player_borad_gray");
  nickname_lab_->setText(player["nickname"].text());
  // Only a player whose flags begin with '1' has his gid passed to the avatar view; for others it
  // gets an empty one.
  avatar_->setPlayer(player["flags"].str().starts_with('1') ? gid : "");
  showGold(player["gold"].d());
}

// The gid must be emptied before `clearWin`, which shows the free mark only on a seat without one.
// In the other order a released seat would stay without its mark.
void paPlayerItemUI::releaseData() {
  gid.clear();
  clearWin();
  taken_->hide();
}

void paPlayerItemUI::showGold(double gold) { asset_lab_->setText(tableMoney(gold)); }

// The net decides the look: bet 100 and win 250 give 150, with plus sign, winning colour and
// coins. Bet 100 and win 100 give 0, still with plus sign and winning colour but without coins.
// Bet 100 and win 0 give -100 in the losing colour.
void paPlayerItemUI::SetPlayerWinInfo(double totalBet, double totalWin, double gold) {
  const double net = totalWin - totalBet;
  coinAni_->setShown(net > 0);
  pay_lab_->setText(net >= 0 ? "+ " + tableMoney(net) : tableMoney(net));
  pay_lab_->setColour(net >= 0 ? winColour_ : loseColour_);
  // `clearWin` hides the label's parent, not the label, so it is the parent that has to come back.
  pay_lab_->node().parent()->show();
  showGold(gold);
}

void paPlayerItemUI::clearWin() {
  coinAni_->hide();
  pay_lab_->node().parent()->hide();
  free_->setShown(gid.empty());
}

// ---- all of them

void paPlayerUi::describe(ClassTable<paPlayerUi>& table) {
  table.field("itemUIs", &paPlayerUi::itemUIs_).operation("clickSeat", &paPlayerUi::clickSeat);
}

// Null for a negative number or one past the last seat, so callers can pass a number straight from
// a record and need only test the pointer.
paPlayerItemUI* paPlayerUi::seatAt(int number) const {
  return number >= 0 && number < std::ssize(itemUIs_) ? itemUIs_[static_cast<std::size_t>(number)].get() : nullptr;
}

// Free seats have an empty gid as well, so an empty search would match the first of them; the test
// for it gives null instead.
paPlayerItemUI* paPlayerUi::seatOf(const std::string& gid) const {
  const auto found = std::ranges::find_if(itemUIs_, [&](const auto& seat) { return seat->gid == gid; });
  return found == itemUIs_.end() || gid.empty() ? nullptr : found->get();
}

void paPlayerUi::initPlayerData(const JSON& seatPlayers, const std::string& ownGid) {
  ownGid_ = ownGid;
  for (const auto& seat : itemUIs_) seat->releaseData();
  for (const auto& [place, player] : seatPlayers) {
    if (auto* seat = seatAt(player["seatNO"].i())) seat->InitData(player, player["gid"].str() == ownGid);
  }
}

// Without a seat of his own the player is not found by `ownGid_`, and nothing happens.
void paPlayerUi::OnChangeAsset(double ownGold) {
  if (auto* seat = seatOf(ownGid_)) seat->showGold(ownGold);
}

void paPlayerUi::OnOtherAssetChange(const JSON& players) {
  for (const auto& [place, player] : players) {
    auto* seat = seatAt(player["seatNO"].i());
    // The record counts only if its player still sits on that seat. The own seat is left out, as
    // its gold comes through `OnChangeAsset`.
    if (seat && seat->gid == player["gid"].str() && seat->gid != ownGid_) seat->showGold(player["gold"].d());
  }
}

void paPlayerUi::SetPlayerWinInfo(const JSON& players) {
  for (const auto& [place, player] : players) {
    auto* seat = seatOf(player["gid"].str());
    if (seat) seat->SetPlayerWinInfo(player["totalBet"].d(), player["winInfo"]["totalWin"].d(), player["gold"].d());
  }
}

void paPlayerUi::HideWaitPlayer() {
  for (const auto& seat : itemUIs_) seat->CloseWaitObj();
}

void paPlayerUi::ClearWin() {
  for (const auto& seat : itemUIs_) seat->clearWin();
}

void paPlayerUi::clickSeat(int seat) {
  if (isChangeable_ && seatAt(seat) && seatAt(seat)->gid.empty()) clickSeatEvent(seat);
}
