/*
 * Builds the list of bets, opens and closes it, and steps the bet by buttons. Install() makes an
 * entry for each level, openBetWindow() marks them and scrolls to the chosen one, and a click goes
 * through clickChooseBet() to the bar's SetBet(). Closing takes two steps: closeBetWindow() starts
 * the reverse motion, and tweenEndEvent() hides the window at its end. In between isOpen_ is
 * already false although the window can still be seen.
 */
#include "slot/bar/slot_button_bet_chooser.h"

#include "engine/motion/tween.h"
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
  // "N2" becomes "F2"; anything but N1 to N3 gives "F0", without decimals.
  return format == "N1" || format == "N2" || format == "N3" ? "F" + format.substr(1) : "F0";
}

// By bet level, of the first activity that runs in this room and has any.
std::vector<int> runningTips(const std::string& gameID) {
  const Slot::InfoData* game = slot().getGameData(gameID);
  const auto room = static_cast<std::size_t>(user().room);
  if (!game || room >= game->activityID.size()) return {};
  const int now = global().QOR->timestamp();
  for (const Slot::ActivityData& activity : game->activityID[room]) {
    // An activity stops counting one unit early: with an expiry of 100 it still holds at 98, but
    // no longer at 99. The first match wins, and one without flags is passed over.
    if (activity.start <= now && now + 1 < activity.expire && !activity.betTipFlag.empty()) return activity.betTipFlag;
  }
  return {};
}

}  // namespace

void SlotButtonBetChooser::describe(ClassTable<SlotButtonBetChooser>& table) {
  using Self = SlotButtonBetChooser;
  table.field("choose_obj", &Self::choose_obj_)
      .field("box", &Self::box_)
      .field("entry", &Self::entry_)
      .field("choose_tween", &Self::choose_tween_)
      .field("list", &Self::list_)
      .field("margin", &Self::margin_)
      .field("mostSeen", &Self::mostSeen_)
      .operation("closeBetWindow", &Self::closeBetWindow)
      .operation("tweenEndEvent", &Self::tweenEndEvent)
      .operation("ClickAddBet", &Self::ClickAddBet)
      .operation("ClickLessBet", &Self::ClickLessBet);
}

void SlotButtonBetChooser::Install() {
  close();
  if (!choose_obj_) return;
  const BarBet& bet = *bar().bet;
  Node& list = list_->node();
  // With entries 40 high, 12 levels and mostSeen_ at 8 the list is 320 high; a margin of 10 makes
  // the box 340.
  list.setSize({list.size().x, entry_->size().y * std::min(bet.levelCount(), mostSeen_)});
  box_->setSize({box_->size().x, list.size().y + 2 * margin_});
  entries_.clear();
  pool_.fill(*entry_, static_cast<std::size_t>(bet.levelCount()), [&](BetEntry& entry, int level) {
    entry.show(level, formatNumber(bet.total(level), entryFormat()), [=, this] { clickChooseBet(level); });
    entries_.emplace_back(entry);
  });
}

void SlotButtonBetChooser::openBetWindow() {
  if (isOpen_ || !choose_obj_) return;
  isOpen_ = true;
  markEntries();
  choose_obj_->show();
  if (const int chosen = bar().betLevel(); chosen < std::ssize(entries_)) {
    list_->setOffset(list_->range().clamp(list_->centreOf(entries_[chosen]->node())));
  }
  choose_tween_->play();
  choose_tween_->restart();
}

void SlotButtonBetChooser::closeBetWindow() {
  if (std::exchange(isOpen_, false)) choose_tween_->reverse();
}

void SlotButtonBetChooser::tweenEndEvent() {
  // Reopening during the closing motion sets isOpen_ again, so a motion that ends after that
  // leaves the window on the screen.
  if (!isOpen_) close();
}

void SlotButtonBetChooser::close() {
  isOpen_ = false;
  if (choose_obj_) choose_obj_->hide();
}

void SlotButtonBetChooser::markEntries() {
  const std::vector<int> tips = runningTips(bar().game.game_id);
  for (int level = 0; level < std::ssize(entries_); ++level) {
    // There may be fewer flags than levels; the levels beyond them get no star.
    entries_[level]->mark(level == bar().betLevel(), level < std::ssize(tips) && tips[level] == 1);
  }
}

void SlotButtonBetChooser::clickChooseBet(int level) {
  // The entries can still be seen while the window closes; a click on them then must not change
  // the bet.
  if (!isOpen_) return;
  if (level != bar().betLevel()) bar().SetBet(level);
  markEntries();
  closeBetWindow();
}

void SlotButtonBetChooser::ClickAddBet() {
  const int level = bar().betLevel() + 1;
  if (level >= bar().bet->levelCount()) return;
  // The game hears of the new level before the bar takes it, here and in ClickLessBet().
  bar().game.OnAddBetDo(level);
  bar().SetBet(level);
}

void SlotButtonBetChooser::ClickLessBet() {
  const int level = bar().betLevel() - 1;
  if (level < 0) return;
  bar().game.OnLessBetDo(level);
  bar().SetBet(level);
}
