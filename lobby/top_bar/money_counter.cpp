/*
 * Shows one amount and rolls it from one number to another. The kept value is raw; draw converts
 * it for the user's state and remembers the result, which rewrite can then format again. A roll
 * changes neither number, so the owner must still keep and draw the final value.
 */
#include "lobby/top_bar/money_counter.h"

#include "engine/text/format.h"
#include "models/player/money.h"
#include "models/player/user.h"
#include "shell/common/common_manager.h"
#include "shell/numbers/tween_run_num.h"

using Position = UserService::USERSTATE;

void MoneyCounter::describe(ClassTable<MoneyCounter>& table) {
  table.field("amount", &MoneyCounter::amount_).field("rollsAsAtTables", &MoneyCounter::rollsAsAtTables_);
}

// The label sits on the same node as the rolling number, so both write the same text.
void MoneyCounter::created() { label_ = amount_->node().get<Label>(); }

void MoneyCounter::draw() {
  show_ = shownMoney(value_, user().getUserState());
  rewrite(moneyFormat(user().getUserState()));
}

void MoneyCounter::rewrite(const std::string& format) { label_->setText(formatNumber(show_, format)); }

std::string MoneyCounter::text() const { return label_->text(); }

void MoneyCounter::roll(double start, double end, float time, std::function<void()> next) {
  const Position position = user().getUserState();
  const bool isAtTable = position == Position::OTHER_LOBBY || position == Position::OTHER_PLAYING;
  std::string format = common().checkLobbyIsFloat(0) ? "N2" : "N0";
  // At a machine the state's own format wins over the lobby's two or no decimals; at a table it
  // does so only with rollsAsAtTables_.
  if (user().isAtMachine() || (isAtTable && rollsAsAtTables_)) format = moneyFormat(position);
  amount_->StartValue(shownMoney(start, position), shownMoney(end, position), time, format, std::move(next));
}

void MoneyCounter::stop() { amount_->StopValue(); }

bool MoneyCounter::isRolling() const { return amount_->isRun(); }

Listening MoneyCounter::listen(const Tracked& owner, std::function<void(const std::string&)> hear) {
  return amount_->onValueChange.add(owner, std::move(hear));
}
