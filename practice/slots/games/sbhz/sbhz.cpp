/*
 * Draws a round on three reels: one paid plate and, if a whole monkey stands on some reel, the
 * free spins it wins. The reels that the paid plate locks decide whether there are free games and
 * are handed on to them, so it is drawn first. Paid and free plates are priced by the same step,
 * and the list of spins, the paid one in front, is then summed into one result.
 */
#include "practice/slots/games/sbhz/sbhz.h"

#include <algorithm>

#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

constexpr int monkeyParts = 3, placeholder = 11;

}  // namespace

JSON SBHZ::theme(int /*room*/) const {
  const JSON theme = themeOf(settings());
  theme.Add("initReelIdx", settings()["stripOfCell"]);
  theme.Add("itemStrips", own()["itemStrips"]);
  return theme;
}

JSON SBHZ::draw(const Spin& spin) {
  Random& random = spin.random;
  const ColumnRules::Plate plate = drawPaid(random);
  const Numbers locked = wholeMonkeys(plate.symbols);
  const JSON paid = spinOf(plate);
  // The odds of the "hook" mark depend on whether a monkey is whole, so the plate must be searched
  // before this. A value of 1 sets the mark each time.
  const int hookOneIn = own()[locked.empty() ? "teaseOneIn" : "hookOneIn"].i();
  if (random.whole(0, hookOneIn) == 0) paid["plate"].json().Add("hook", 1);
  if (locked.empty()) return {{"spinResult", resultOfSpins({paid})}};

  int games = own()["freeCount"][drawFrom(numbersOf(own()["freeCountWeights"].json()), random)].i();
  const int type = random.whole(0, own()["itemStrips"].count());
  const int item = anyOf(own()["itemStrips"][type], random);
  // The index of the chosen strip counts as extra games: a drawn count of 8 with strip 2 gives 10.
  games += type;  // a server's numbers need not be those on the client's wheel
  // resultOfSpins takes "times" from this field of the first spin. Games added by later locks are
  // not in it; they stand in the "free" of the spin that won them.
  paid.Add("free", games);
  std::vector<JSON> spins = drawFree(games, item, locked, random);
  spins.insert(spins.begin(), paid);
  const JSON result = resultOfSpins(spins);
  result["free"].json().Add("item", item);
  result["free"].json().Add("type", type);
  return {{"spinResult", result}};
}

ColumnRules::Plate SBHZ::drawPaid(Random& random) const {
  // A refused plate is drawn again as a whole, so plates without a whole monkey keep their odds
  // among themselves.
  while (true) {
    const ColumnRules::Plate plate = rules().draw(false, random);
    if (wholeMonkeys(plate.symbols).empty() || random.whole(0, own()["wholeOneIn"].i()) == 0) return plate;
  }
}

std::vector<JSON> SBHZ::drawFree(int games, int item, Numbers locked, Random& random) const {
  std::vector<JSON> spins;
  // The limit grows inside the loop: with 5 games, one new lock in the third spin makes 6 spins.
  while (std::ssize(spins) < games) {
    ColumnRules::Plate plate = rules().draw(true, random);
    std::ranges::replace(plate.symbols, placeholder, item);
    // Locked reels are overwritten before the search below. Three equal wilds cannot read 0, 1, 2,
    // so a locked reel is not found and paid for a second time.
    for (int cell = 0; cell < std::ssize(plate.symbols); ++cell) {
      if (std::ranges::count(locked, cell % rules().reels()) > 0) plate.symbols[cell] = settings()["wild"].i();
    }
    spins.push_back(spinOf(plate));
    const Numbers added = wholeMonkeys(plate.symbols);
    if (!added.empty()) spins.back().Add("free", static_cast<int>(added.size()));
    games += static_cast<int>(added.size());
    // A new monkey is still shown as himself in this spin and turns to wilds from the next one on.
    locked.insert(locked.end(), added.begin(), added.end());
  }
  return spins;
}

SBHZ::Numbers SBHZ::wholeMonkeys(const Numbers& symbols) const {
  Numbers found;
  const int reels = rules().reels();
  for (int reel = 0; reel < reels; ++reel) {
    // Plates run row by row, so the cells of a reel lie `reels` apart: with three reels, reel 1
    // has cells 1, 4 and 7. The parts must stand in order from the top.
    if (symbols[reel] == 0 && symbols[reel + reels] == 1 && symbols[reel + 2 * reels] == 2) found.push_back(reel);
  }
  return found;
}

JSON SBHZ::spinOf(const ColumnRules::Plate& plate) const {
  const int wild = settings()["wild"].i();
  Numbers paying = plate.symbols;
  std::ranges::replace_if(paying, [](int symbol) { return symbol < monkeyParts; }, wild);
  const JSON prizes;
  if (const JSON lines = leftLinesOf(rules(), paying)) prizes.Add("line", lines);
  // allPlateOf goes by the smallest number on the plate, so one 0 among wilds makes it pay symbol
  // 0. This must follow the lines, which still need a wild in that cell.
  if (std::ranges::min(paying) == wild) paying.front() = 0;  // nothing but monkeys: they pay as themselves
  if (const JSON whole = rules().allPlateOf(paying)) prizes.Add("allplate", whole);
  return {{"plate", JSON{{"reels", rules().reelsOf(plate.symbols)}, {"strips", plate.stops}}}, {"prizes", prizes}};
}

}  // namespace practice
