/*
 * Draws sets of three-by-three plates and pays them in four ways. drawPlates fills every cell by
 * weight and at times heats some plates, so that they show mostly one symbol. resultOf asks each
 * prize method in turn and adds up what they give, so a whole plate can also be paid for its
 * lines. Wins in line bets and in total bets are summed apart. A prize method returns null for no
 * win, and then its key is left out.
 */
#include "practice/slots/games/s8/sevens_rules.h"

#include <algorithm>
#include <set>

#include "engine/time/random.h"
#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

constexpr int side = 3, blueSeven = 1;

bool isSeven(int symbol) { return symbol <= blueSeven; }

// The one kind that all of these are, if there is one.
template <class Symbols> std::optional<int> kindOf(const Symbols& symbols) {
  if (std::ranges::count(symbols, symbols.front()) == std::ssize(symbols)) return symbols.front();
  // Comes after the test for equals, so three of symbol 0 stay 0, while 0, 1, 0 counts as blue
  // sevens.
  if (std::ranges::all_of(symbols, isSeven)) return blueSeven;
  return std::nullopt;
}

JSON columnsOf(const SevensRules::Plates& plates) {
  const JSON all(0);
  for (const SevensRules::Plate& plate : plates) {
    const JSON columns(0);
    for (int top = 0; top < side; ++top) {
      // Plates are stored row by row, so the first column is cells 0, 3 and 6.
      columns.Add(JSON::Parse({plate[top], plate[top + side], plate[top + 2 * side]}));
    }
    all.Add(columns);
  }
  return all;
}

}  // namespace

SevensRules::SevensRules(const JSON& settings) {
  const JSON::Value& own = settings["own"];
  for (const auto& line : own["line_route_str"]) lines_.push_back(numbersOf(JSON::Parse("[" + line.value.str() + "]")));
  // The pay for three alike. A symbol is the index into linePays_, so the order of the rows
  // matters.
  for (const auto& row : settings["paytable"]) linePays_.push_back(row.value[1][side - 1].i());
  wholePays_ = numbersOf(settings["allPlate"].json());
  sevensPays_ = numbersOf(own["any7"]["pays"].json());
  sevensFrom_ = own["any7"]["from"].i();
  differentPay_ = own["d9"].i();
  weights_ = numbersOf(own["weights"].json());
  hotOneIn_ = own["hot"]["oneIn"].i();
  hotWeights_ = numbersOf(own["hot"]["weights"].json());
  hotCounts_ = numbersOf(own["hot"]["plates"].json());
}

// ---- drawing

SevensRules::Plates SevensRules::drawPlates(Random& random) const {
  Plates plates;
  for (Plate& plate : plates) {
    for (int& cell : plate) cell = drawFrom(weights_, random);
  }
  if (random.whole(0, hotOneIn_) > 0) return plates;
  const int count = static_cast<int>(plates.size()), first = random.whole(0, count);
  // The draw is one less than the number of hot plates. With four plates, first 3 and a draw of 1,
  // plates 0 and 3 are heated, as the index wraps round.
  for (int hot = drawFrom(hotCounts_, random); hot >= 0; --hot) heat(plates[(first + hot) % count], random);
  return plates;
}

void SevensRules::heat(Plate& plate, Random& random) const {
  plate.fill(drawFrom(hotWeights_, random));
  // Half of the hot plates get one cell drawn again, which may bring the same symbol back. The
  // first cell is never chosen.
  if (random.whole(0, 2) == 0) plate[random.whole(1, static_cast<int>(plate.size()))] = drawFrom(weights_, random);
}

// ---- paying

JSON SevensRules::resultOf(const Plates& plates) const {
  const JSON prizes;
  int lineBets = 0, totalBets = 0;
  const auto add = [&](const char* key, const JSON& prize) {
    if (!prize) return;
    prizes.Add(key, prize);
    lineBets += prize["win"][0].i();
    totalBets += prize["win"][1].i();
  };
  add("line", linePrizes(plates));
  add("d9", differentPrize(plates));
  add("any7", sevensPrize(plates));
  add("all", wholePrizes(plates));
  const JSON plate{{"reels", columnsOf(plates)}};
  return {{"plate", plate}, {"prizes", prizes}, {"totalWin", amountOf(lineBets, totalBets)}};
}

JSON SevensRules::linePrizes(const Plates& plates) const {
  const JSON prizes(0);
  int win = 0;
  for (int place = 0; place < std::ssize(plates); ++place) {
    for (int line = 0; line < std::ssize(lines_); ++line) {
      std::array<int, side> symbols;
      // Needs lines of three cells, as symbols has room for no more.
      std::ranges::transform(lines_[line], symbols.begin(), [&](int cell) { return plates[place][cell]; });
      const std::optional<int> kind = kindOf(symbols);
      if (!kind) continue;
      prizes.Add(JSON::Parse({place, line, *kind, side, linePays_[*kind]}));
      win += linePays_[*kind];
    }
  }
  if (win == 0) return nullptr;
  return {{"prizes", prizes}, {"win", amountOf(win, 0)}};
}

JSON SevensRules::differentPrize(const Plates& plates) const {
  const JSON flags(0);
  int win = 0;
  for (const Plate& plate : plates) {
    // A set drops duplicates, so nine entries mean nine different symbols.
    const bool differs = std::set(plate.begin(), plate.end()).size() == plate.size();
    flags.Add(differs ? 1 : 0);
    if (differs) win += differentPay_;
  }
  if (win == 0) return nullptr;
  const JSON lineBets(0);
  lineBets.Add(win);
  return {{"win", lineBets}, {"flags", flags}};
}

JSON SevensRules::sevensPrize(const Plates& plates) const {
  int count = 0;
  for (const Plate& plate : plates) count += static_cast<int>(std::ranges::count_if(plate, isSeven));
  if (count < sevensFrom_) return nullptr;
  // More sevens than the table has steps for earn its last pay. If it starts at 8 and has 10 pays,
  // 9 sevens take the second and 20 the last.
  const int step = std::min(count - sevensFrom_, static_cast<int>(sevensPays_.size()) - 1);
  return {{"win", amountOf(0, sevensPays_[step])}, {"count", count}};
}

// Its "type" is 1 for two or three plates, and 2 for all four.
JSON SevensRules::wholePrizes(const Plates& plates) const {
  const JSON results(0);
  int win = 0, count = 0;
  for (const Plate& plate : plates) {
    const std::optional<int> kind = kindOf(plate);
    // Plates that are not whole keep an empty entry, so that each result stays at its plate's
    // index.
    results.Add(kind ? JSON{{"id", *kind}, {"win", amountOf(0, wholePays_[*kind])}} : JSON());
    if (!kind) continue;
    win += wholePays_[*kind];
    ++count;
  }
  if (count == 0) return nullptr;
  // Halving rounds down, so a single whole plate gives type 0.
  return {{"win", amountOf(0, win)}, {"type", count / 2}, {"results", results}};
}

}  // namespace practice
