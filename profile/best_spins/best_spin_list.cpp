#include "profile/best_spins/best_spin_list.h"

#include "engine/base/owned.h"
#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/root/replay_exit.h"
#include "shell/root/screens.h"
#include "shell/widgets/choose_object_ui.h"
#include "shell/windows/window_manager.h"

namespace {

constexpr std::array sorting_str{"TIME", "SCORE", "MULTIPLE"};

TextTable texts() { return global().tool.texts("common", "UserEgoUI"); }

std::string nameOfOrder(const char* key) { return texts().message(formatText("sort{0}_msg", key)); }

std::string nameOfGame(const EgoDataItem& record) {
  const GameInfo* game = slot().getGameData(record.gameID);
  return game ? game->name : "";
}

int storedOrder(const EgoData& data) {
  const auto found = std::ranges::find(sorting_str, data.sortType());
  return found == sorting_str.end() ? 0 : static_cast<int>(found - sorting_str.begin());
}

}  // namespace

// ---- a row

void egoItemUI::describe(ClassTable<egoItemUI>& table) {
  table.field("room_lab", &egoItemUI::room_lab_)
      .field("game_lab", &egoItemUI::game_lab_)
      .field("bet_lab", &egoItemUI::bet_lab_)
      .field("win_lab", &egoItemUI::win_lab_)
      .field("time_lab", &egoItemUI::time_lab_)
      .field("seat_lab", &egoItemUI::seat_lab_)
      .field("logo_spr", &egoItemUI::logo_spr_)
      .field("heart_spr", &egoItemUI::heart_spr_)
      .field("heart_btn", &egoItemUI::heart_btn_)
      .operation("ClickKeep", &egoItemUI::ClickKeep)
      .operation("ClickReplay", &egoItemUI::ClickReplay);
}

void egoItemUI::Init(int index, const EgoDataItem& record, bool isOther) {
  record_ = record;
  const std::string format = common().getGameValueFormat(record.gameID, record.roomNO);
  node().get<Sprite>()->setPicture(index % 2 == 0 ? "card" : "row");
  logo_spr_->setPicture(formatText("dlg_img_logo_small_game{0}", record.gameID));
  game_lab_->setText(nameOfGame(record));
  time_lab_->setText(timeText(record.timestamp, "yyyy/MM/dd"));
  room_lab_->setText(common().returnRoomName(record.roomNO));
  seat_lab_->setText(texts().format("ego_seat_format", record.macNO + 1));
  bet_lab_->setText("×" + formatNumber(record.bet, format));
  win_lab_->setText(formatNumber(record.winScore, format));
  heart_btn_->setUsable(!isOther);
  ForceSetFavorite(record.isFavorite);
}

void egoItemUI::ForceSetFavorite(bool isFavorite) {
  record_.isFavorite = isFavorite;
  heart_spr_->setPicture(isFavorite ? "heart_on" : "heart_off");
}

void egoItemUI::ClickKeep() {
  ForceSetFavorite(node().getInParents<BestSpinList>()->OnSetFavorite(record_.spinID, !record_.isFavorite));
}

void egoItemUI::ClickReplay() { node().getInParents<BestSpinList>()->OnClickReplay(record_); }

// ---- the list

void BestSpinList::describe(ClassTable<BestSpinList>& table) {
  table.field("page", &BestSpinList::page_)
      .field("counter_lab", &BestSpinList::counter_lab_)
      .field("sort_btn", &BestSpinList::sort_btn_);
}

void BestSpinList::created() {
  sort_btn_->click.code = [this] { ClickSetSort(); };
  sort_lab_ = sort_btn_->node().getInDescendants<Label>();
}

EgoData& BestSpinList::data() const { return isOther_ ? user().otherPlayerEgoData : user().egoData; }

void BestSpinList::SetEgo() {
  node().show();
  if (!user().egoIsUpdate) return UpdateEgo("");
  SetSort(sortIndex_);
}

void BestSpinList::SetEgo(const std::string& otherGID) {
  node().show();
  isOther_ = true;
  UpdateEgo(otherGID);
}

void BestSpinList::UpdateEgo(const std::string& otherGID) {
  hasRows_ = false;
  sortIndex_ = storedOrder(data());
  sort_lab_->setText(nameOfOrder(sorting_str[sortIndex_]));
  SetRemainingHeart(0, 0);
  page_->load([this, otherGID] {
    const auto take = page_->ifStillWanted([this, asked = user().egoIsUpdate.now()](const EgoData* arrived) {
      hasRows_ = arrived && !arrived->list.empty() && (isOther_ || !arrived->strategy.empty());
      if (!arrived) return page_->present(rows_, 0, [](egoItemUI&, int) {});
      if (!isOther_) user().egoIsUpdate.isAsOf(asked);
      SetSort(sortIndex_);
    });
    if (isOther_) user().getOtherPlayerEgoList(*this, otherGID, take);
    else user().getEgoList(*this, take);
  });
}

void BestSpinList::SetSort(int index) {
  sortIndex_ = index;
  sort_lab_->setText(nameOfOrder(sorting_str.at(index)));
  data().sort(sorting_str[index]);
  std::vector<EgoDataItem> shown;
  if (hasRows_) shown = data().list;
  std::erase_if(shown, [](const EgoDataItem& record) { return nameOfGame(record).empty(); });
  page_->present(rows_, shown.size(), [&](egoItemUI& row, int place) { row.Init(place, shown[place], isOther_); });
  SetRemainingHeart(data().curFavorite(), data().maxFavorite);
}

void BestSpinList::ClickSetSort() {
  if (!hasRows_) return;
  std::vector<std::string> names;
  std::ranges::transform(sorting_str, std::back_inserter(names), nameOfOrder);
  chooseWindow().OpenChooseWindow(*this, names, page_->ifStillWanted([this](int chosen) { SetSort(chosen); }),
                                  sortIndex_);
}

void BestSpinList::OnClose() {
  if (!node().isShown()) return;
  page_->close();
  node().hide();
  if (hasRows_ && !isOther_) user().setFavorite(*this, {});
}

// ---- hearts

void BestSpinList::SetRemainingHeart(int cur, int max) {
  counter_lab_->setText(formatText("{0}/{1}", cur, isOther_ ? std::max(max, 0) : max));
}

bool BestSpinList::OnSetFavorite(const std::string& spinID, bool wanted) {
  if (wanted && data().curFavorite() >= data().maxFavorite) {
    sayHeartsAreUsedUp();
    return false;
  }
  data().mark(spinID, wanted);
  SetRemainingHeart(data().curFavorite(), data().maxFavorite);
  return wanted;
}

void BestSpinList::sayHeartsAreUsedUp() {
  constexpr int highestVip = 5;
  const TextTable words = texts();
  if (user().vip() == highestVip) {
    WindowManager::Alert(
        *this, {.content = words.message("ego_replay_msg"), .button = {words.button("ok_btn"), Window::Usual}});
    return;
  }
  const auto answer = [](bool buys) {
    if (buys) topBar()->ClickBuy();
  };
  WindowManager::Confirm(*this, words.message("ego_replay_msg"), words.button("close_btn"), Window::Usual,
                         words.button("levleUp_btn"), Window::Main, answer, words.message("ego_replay_tip_msg"));
}

// ---- replays

void BestSpinList::OnClickReplay(const EgoDataItem& record) {
  constexpr int noReplay = 201;
  if (std::exchange(asksForReplay_, true)) return;
  const auto take = page_->ifStillWanted([this, record](int error, const JSON& replay) {
    if (error == 0) enter(record, replay);
    else if (error == noReplay) WindowManager::Alert(texts().message("errorReel_msg"));
    else if (error < 0) WindowManager::Alert(global().system_lan_json["tryAgain_msg"]);
  });
  user().getEgoReplay(*this, record.spinID, [this, take](int error, const JSON& replay) {
    asksForReplay_ = false;
    take(error, replay);
  });
}

void BestSpinList::enter(const EgoDataItem& record, const JSON& replay) {
  if (!replay.has("macNO")) replay.Add("macNO", record.macNO);
  common().GoTargetGame(*this, record.gameID, record.roomNO, replay, [this](int arrival) {
    if (arrival == CommonManager::refused) return;
    global().slotBtnController->get<ReplayExit>()->onReplayExitDoEvent =
        owned(*this, [this](bool isEntryGame) { replayEnds(isEntryGame); });
    replayBegins();
  });
}
