#include "slot/bar/slot_button_bet_chooser.h"

#include "engine/motion/tween.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/grid.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/slot_button_controller.h"

namespace {

// The decimals of the room's money, without groups.
std::string entryFormat() {
  const std::string& format = common().getSlotGameValueFormat();
  return format == "N1" || format == "N2" || format == "N3" ? "F" + format.substr(1) : "F0";
}

// By bet level, of the first activity that runs in this room and has any.
std::vector<int> runningTips(const std::string& gameID) {
  const Slot::InfoData* game = slot().getGameData(gameID);
  const auto room = static_cast<std::size_t>(user().room);
  if (!game || room >= game->activityID.size()) return {};
  const int now = global().QOR->timestamp();
  for (const Slot::ActivityData& activity : game->activityID[room]) {
    if (activity.start <= now && now + 1 < activity.expire && !activity.betTipFlag.empty()) return activity.betTipFlag;
  }
  return {};
}

}  // namespace

void SlotButtonBetChooser::describe(ClassTable<SlotButtonBetChooser>& table) {
  using Self = SlotButtonBetChooser;
  table.field("choose_obj", &Self::choose_obj_)
      .field("box", &Self::box_)
      .field("choose_tween", &Self::choose_tween_)
      .field("grid", &Self::grid_)
      .field("betBg_btn", &Self::betBg_btn_)
      .field("betValue_lab", &Self::betValue_lab_)
      .field("betTip_obj", &Self::betTip_obj_)
      .field("chooseSpr_str", &Self::chooseSpr_str_)
      .field("noChooseSpr_str", &Self::noChooseSpr_str_)
      .field("chooseColour", &Self::chooseColour_)
      .field("noChooseColour", &Self::noChooseColour_)
      .field("margin", &Self::margin_)
      .operation("closeBetWindow", &Self::closeBetWindow)
      .operation("tweenEndEvent", &Self::tweenEndEvent)
      .operation("clickChooseBet", &Self::clickChooseBet)
      .operation("ClickAddBet", &Self::ClickAddBet)
      .operation("ClickLessBet", &Self::ClickLessBet);
}

void SlotButtonBetChooser::Install() {
  close();
  if (!choose_obj_) return;
  const BarBet& bet = *bar().bet;
  int level = 0;
  for (const Ref<Button>& entry : betBg_btn_) entry->node().setShown(level++ < bet.levelCount());
  level = 0;
  for (const Ref<Label>& label : betValue_lab_) label->setText(formatNumber(bet.total(level++), entryFormat()));
  grid_->layOut();
  box_->setSize({box_->size().x, grid_->node().size().y + 2 * margin_});
}

void SlotButtonBetChooser::openBetWindow() {
  if (isOpen_ || !choose_obj_) return;
  isOpen_ = true;
  markChosen();
  lookUpTips();
  choose_obj_->show();
  choose_tween_->play();
  choose_tween_->restart();
}

void SlotButtonBetChooser::closeBetWindow() {
  if (std::exchange(isOpen_, false)) choose_tween_->reverse();
}

void SlotButtonBetChooser::tweenEndEvent() {
  if (!isOpen_) close();
}

void SlotButtonBetChooser::close() {
  isOpen_ = false;
  if (choose_obj_) choose_obj_->hide();
}

void SlotButtonBetChooser::markChosen() {
  const auto chosen = static_cast<std::size_t>(bar().betLevel());
  for (std::size_t i = 0; i < std::min(betBg_btn_.size(), betValue_lab_.size()); ++i) {
    betBg_btn_[i]->setPicture(Button::Normal, i == chosen ? chooseSpr_str_ : noChooseSpr_str_);
    betValue_lab_[i]->setColour(i == chosen ? chooseColour_ : noChooseColour_);
  }
}

void SlotButtonBetChooser::lookUpTips() {
  const std::vector<int> tips = runningTips(bar().game.game_id);
  for (std::size_t i = 0; i < betTip_obj_.size(); ++i) betTip_obj_[i]->setShown(i < tips.size() && tips[i] == 1);
}

void SlotButtonBetChooser::clickChooseBet(int level) {
  if (!isOpen_) return;
  if (level != bar().betLevel()) bar().SetBet(level);
  markChosen();
  closeBetWindow();
}

void SlotButtonBetChooser::ClickAddBet() {
  const int level = bar().betLevel() + 1;
  if (level >= bar().bet->levelCount()) return;
  bar().game.OnAddBetDo(level);
  bar().SetBet(level);
}

void SlotButtonBetChooser::ClickLessBet() {
  const int level = bar().betLevel() - 1;
  if (level < 0) return;
  bar().game.OnLessBetDo(level);
  bar().SetBet(level);
}
