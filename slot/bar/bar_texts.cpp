/*
 * Fills the labels for messages, pay equations and the machine number. A prize is looked up in the
 * catalogue by `pay`, turned into money by `win`, and put into words by `setEquation`. Labels that
 * a layout lacks are skipped.
 */
#include "slot/bar/bar_texts.h"

#include "engine/text/label.h"
#include "models/slots/slot.h"
#include "slot/bar/slot_button_controller.h"

void BarTexts::describe(ClassTable<BarTexts>& table) {
  table.field("msg_lab", &BarTexts::msg_lab_)
      .field("equation_lab", &BarTexts::equation_lab_)
      .field("macnum_lab", &BarTexts::macnum_lab_);
}

void BarTexts::created() {
  // Remembered before a game can set its own font, so that `setEquationFont` can return to it.
  if (equation_lab_) normalFont_ = equation_lab_->font();
}

void BarTexts::setMessage(const std::string& text) {
  if (msg_lab_) msg_lab_->setText(text);
}

void BarTexts::setEquation(const std::string& text) {
  if (!equation_lab_) return;
  equation_lab_->setText(text);
  // An empty equation brings the message back.
  if (msg_lab_) msg_lab_->node().setShown(text.empty());
}

void BarTexts::setEquationFont(std::optional<Typeface> font) {
  if (equation_lab_) equation_lab_->setFont(font.value_or(normalFont_));
}

void BarTexts::setEquationSymbols(AtlasPtr pictures) {
  if (equation_lab_) equation_lab_->setPictures(std::move(pictures));
}

void BarTexts::setMachine(int machine) {
  // Machines are counted from 0 but shown from 1: machine 0 reads "001".
  if (macnum_lab_) macnum_lab_->setText(formatNumber(machine + 1, "000"));
}

int BarTexts::pay(const Prize& prize) const {
  constexpr int columns = 5;
  const Slot::InfoData* game = slot().getGameData(bar().game.game_id);
  if (!game || prize.count < 0 || prize.count >= columns) return 0;
  const Slot::PayTable& table = prize.main ? game->paytable : game->fgPaytable;
  const auto symbol = static_cast<std::size_t>(prize.symbol), count = static_cast<std::size_t>(prize.count);
  // A negative symbol becomes a huge unsigned number and fails the first test, so it pays 0.
  return symbol < table.size() && count < table[symbol].size() ? table[symbol][count] : 0;
}

double BarTexts::win(const Prize& prize) const {
  // Without a percentage the prize pays once. At 300, a line bet of 2 and a pay of 10 give 60.
  return prize.percent.value_or(100) / 100 * bar().lineBet() * pay(prize);
}

void BarTexts::setEquation(const Prize& prize) {
  const TextTable& texts = bar().msg_json;
  const std::string bet = bar().lineBet_str(), sum = formatNumber(win(prize), bar().game.equationFormat);
  // The default line of -1 becomes 0 here and selects the texts that name no line.
  const int line = prize.line + 1;
  if (!prize.percent) {
    return setEquation(line > 0 ? texts.format("equation_lab_002", line, bet, pay(prize), sum)
                                : texts.format("equation_lab_000", bet, pay(prize), sum));
  }
  // The equation shows the percentage as a factor: 300 reads as 3.
  const int times = toWhole<int>(*prize.percent / 100);
  setEquation(line > 0 ? texts.format("equation_lab_003", line, bet, pay(prize), times, sum)
                       : texts.format("equation_lab_001", bet, pay(prize), times, sum));
}
