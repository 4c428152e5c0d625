/*
 * Turns a chosen level into amounts for the bar, the game and the running spin. `load` fills the
 * table of line bets, `choose` moves within it, and `commit` copies the choice for the spin that
 * begins. Changing the level while a spin runs thus leaves the amounts of that spin alone.
 */
#include "slot/bar/bar_bet.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "models/player/user.h"
#include "models/slots/slot.h"
#include "shell/common/common_manager.h"
#include "slot/bar/slot_button_controller.h"

namespace {

// The key holds the player but no game, so a level stored in one game may lie outside the table of
// another.
std::string storedLevel() { return "LastBetLevel" + user().gid; }

}  // namespace

void BarBet::describe(ClassTable<BarBet>& table) { table.field("totalbet_lab", &BarBet::totalbet_lab_); }

void BarBet::load() {
  const Slot::InfoData* game = slot().getGameData(bar().game.game_id);
  const auto room = static_cast<std::size_t>(user().room);
  // An unknown game or a room beyond its table gives no levels. `choose` then ignores whatever it
  // is given, and line bets are 0.
  lineBets_ = game && room < game->lineBets.size() ? game->lineBets[room] : std::vector<double>();
  lines_ = game ? game->lines : 0;

  const int stored = engine().settings().whole(storedLevel());
  // Not saved, so a fallback doesn't replace the stored level. With 5 levels, a stored 7 and a
  // former level 9, it chooses 4.
  choose(has(stored) ? stored : std::min(level_, levelCount() - 1), false);
  commit();
}

void BarBet::choose(int level, bool save) {
  if (!has(level)) return;
  level_ = level;
  if (save) engine().settings().set(storedLevel(), level);
  if (totalbet_lab_) totalbet_lab_->setText(money(total(level)));
  bar().game.OnSetBetDo();
  bar().SetMsgLab(bar().msg_json.format("linebet_format", lineBetText()));
}

void BarBet::chooseRecorded(double recorded) {
  if (lineBets_.empty() || bar().game.specialSpin) return;
  // Amounts that were calculated in different ways may differ in their last digits, so 0.0333
  // matches 0.03333.
  const auto isRecorded = [recorded](double one) { return std::abs(one - recorded) < 0.0005; };
  auto found = std::ranges::find_if(lineBets_, isRecorded);
  if (found == lineBets_.end()) {
    found = lineBets_.begin();
    *found = recorded;
  }
  choose(static_cast<int>(found - lineBets_.begin()), false);
  commit();
}

double BarBet::lineBet(int level) const { return has(level) ? lineBets_[static_cast<std::size_t>(level)] : 0; }

// A line bet may have two decimals more than the room's money shows.
std::string BarBet::lineBetText() const {
  const std::string& format = common().getSlotGameValueFormat();
  // The second character of the format is read as the number of decimals: "F2" gives 2 and the
  // pattern "0.####". A format of one character gives "0.##".
  const int decimals = format.size() > 1 ? std::clamp(format[1] - '0', 0, 9) : 0;
  return formatNumber(lineBet(level_), "0." + std::string(static_cast<std::size_t>(decimals + 2), '#'));
}

double BarBet::unitValue() const { return bar().game.specialSpin ? std::trunc(lineBet(0)) : 1; }
double BarBet::spinLineBet() const { return bar().game.specialSpin ? unitValue() : lineBet(spinLevel_); }
double BarBet::spinTotal() const { return bar().game.specialSpin ? specialSpinTotalBet : total(spinLevel_); }
