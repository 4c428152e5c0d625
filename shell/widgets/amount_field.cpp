/*
 * Keeps an amount as the text of an Input and nowhere else. When the Input reports a change,
 * `rewrite` reads the text through `value`, writes it back with separators and then runs
 * `changed`.
 */
#include "shell/widgets/amount_field.h"

#include <charconv>

#include "engine/text/format.h"
#include "engine/widgets/input.h"

std::span<const char* const> choiceNames(AmountField::Unusable) {
  static constexpr const char* names[] = {"emptied", "left", "zero"};
  return names;
}

void AmountField::describe(ClassTable<AmountField>& table) {
  table.field("unusable", &AmountField::unusable)
      .field("changed", &AmountField::changed)
      .operation("clear", &AmountField::clear);
}

void AmountField::created() {
  input().changed.code = [this] { rewrite(); };
}

Input& AmountField::input() const { return *node().get<Input>(); }

std::int64_t AmountField::value() const {
  std::string digits = input().text();
  std::erase(digits, ',');
  std::int64_t amount = 0;
  const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), amount);
  // The whole text must be a number: "1,500" gives 1500, but "12a", an empty text or one too big
  // for 64 bits gives 0.
  if (error != std::errc() || end != digits.data() + digits.size()) return 0;
  // With a cap of 5000, 7200 becomes 5000 and -3 becomes 0.
  return std::max<std::int64_t>(std::min(amount, upbound_), 0);
}

void AmountField::setValue(std::int64_t amount) { input().setText(std::to_string(amount)); }

bool AmountField::isEmpty() const { return input().text().empty(); }

void AmountField::clear() { input().setText(""); }

void AmountField::setUpbound(std::int64_t upbound) {
  upbound_ = upbound;
  // Writing the value back applies the new cap; an empty field stays empty.
  if (!isEmpty()) setValue(value());
}

void AmountField::rewrite() {
  const std::int64_t amount = value();
  if (amount > 0 || unusable == Unusable::Zero) input().setText(formatNumber(amount, "N0"));
  else if (unusable == Unusable::Emptied) input().setText("");
  changed();
}
