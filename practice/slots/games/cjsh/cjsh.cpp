/*
 * Draws rounds in which a second plate of gold flags lies over the symbols and raises the line
 * wins. For each spin, draw takes the gold first and the symbols after it; spinOf joins both into
 * one record, with linesOf working out what the gold adds. The gold strips are read once, on
 * construction, while the choice of strip for each reel is made anew in draw.
 */
#include "practice/slots/games/cjsh/cjsh.h"

#include "practice/slots/kit/pay_tables.h"
#include "practice/slots/kit/spin_by_spin.h"

namespace practice {

CJSH::CJSH(World& world) : ColumnGame(world, "1012") {
  for (const auto& strip : own()["gReels"]) goldStrips_.push_back(numbersOf(strip.value.json()));
}

JSON CJSH::theme(int /*room*/) const {
  const JSON theme = themeOf(settings());
  theme.Add("gReels", goldStrips_);
  return theme;
}

JSON CJSH::draw(const Spin& spin) {
  const Numbers paidStrips = numbersOf(own()["goldOfReel"].json());
  // A copy for this round, changed as reels lock, so the next round starts again from the
  // settings.
  Numbers freeStrips = numbersOf(own()["freeGoldOfReel"].json());
  const auto drawSpin = [&](bool free) {
    const ColumnRules::Plate gold = rules().drawOn(goldStrips_, free ? freeStrips : paidStrips, spin.random);
    for (int reel = 0; free && reel < rules().reels(); ++reel) {
      // mapOf writes reel after reel, so with 3 rows reel 2 has the characters 6 to 8; this needs
      // flags of one character. A lock counts from the next free game, as this one's gold is
      // already drawn.
      const std::string rows = mapOf(gold.symbols).substr(reel * rules().rows(), rules().rows());
      if (rows.find('0') == std::string::npos) freeStrips[reel] = own()["lockedStrip"].i();
    }
    return spinOf(rules().draw(free, spin.random), gold);
  };
  return {{"spinResult", drawSpinBySpin(drawSpin)}};
}

JSON CJSH::spinOf(const ColumnRules::Plate& plate, const ColumnRules::Plate& gold) const {
  const JSON stops{{"strips", plate.stops}, {"gStrip", gold.stops}, {"gReels", mapOf(gold.symbols)}}, prizes;
  const JSON spin{{"plate", stops}, {"prizes", prizes}};
  if (const JSON lines = linesOf(plate.symbols, gold.symbols)) prizes.Add("line", lines);
  if (const JSON whole = rules().allPlateOf(plate.symbols)) prizes.Add("allplate", whole);
  addScatters(spin, rules(), plate.symbols);
  return spin;
}

JSON CJSH::linesOf(const Numbers& symbols, const Numbers& gold) const {
  std::vector<Numbers> list;
  int win = 0;
  for (const LineRules::Prize& prize : rules().lines().leftPrizesOf(symbols)) {
    int times = 1;
    // A flag of 0 leaves the factor alone and 1 doubles it: two gold cells within prize.count give
    // 4, so a multiple of 10 becomes 40.
    for (int reel = 0; reel < prize.count; ++reel) times *= 1 + gold[rules().lines().routes()[prize.line][reel]];
    list.push_back({prize.line, prize.symbol, prize.count, prize.multiple * times, times});
    win += prize.multiple * times;
  }
  return list.empty() ? nullptr : JSON{{"win", amountOf(win, 0)}, {"prizes", list}};
}

std::string CJSH::mapOf(const Numbers& gold) const {
  std::string map;
  for (const auto& reel : rules().reelsOf(gold)) {
    for (const auto& flag : reel.value) map += flag.value.str();
  }
  return map;
}

void CJSH::completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const {
  lastInfo.Set("gStrip", spinResult["plate"]["gStrip"]);
}

}  // namespace practice
