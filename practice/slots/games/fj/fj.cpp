/*
 * Plays rounds in which a landed board can turn whole reels into one symbol. draw hands drawSpin
 * to drawSpinBySpin. drawSpin pays the lines of the plate as it fell, lets changed rework it if a
 * board shows, and then pays the lines again under a second key. The reels and the whole-plate
 * prize are taken from the plate as it stands after that.
 */
#include "practice/slots/games/fj/fj.h"

#include <algorithm>

#include "engine/time/random.h"
#include "practice/slots/kit/spin_by_spin.h"
#include "practice/slots/kit/weights.h"

namespace practice {

namespace {

constexpr int bangs = 4;

}  // namespace

FJ::FJ(World& world) : ColumnGame(world, "1007"), board_(own()["boardIDX"].i()) {}

JSON FJ::draw(const Spin& spin) {
  return {{"spinResult", drawSpinBySpin([&](bool free) { return drawSpin(free, spin.random); })}};
}

JSON FJ::drawSpin(bool free, Random& random) const {
  auto [stops, symbols] = rules().draw(free, random);
  const JSON plate{{"strips", stops}}, prizes, bang(0);
  const JSON spin{{"plate", plate}, {"prizes", prizes}};
  for (int count = 0; count < bangs; ++count) bang.Add(anyOf(own()["bef"], random));
  plate.Add("bang", bang);
  // Counted before any change, so that symbols turned into others neither win nor lose free games.
  if (const int games = rules().freeGamesOf(symbols); games > 0) spin.Add("free", games);
  addLines(prizes, "line", symbols);

  if (std::ranges::count(symbols, board_) > 0) {
    const int bef = anyOf(own()[free ? "freeBef" : "bef"], random);
    const int aft = anyOf(own()[free ? "freeAft" : "aft"], random);
    plate.Add("bef", bef);
    plate.Add("aft", aft);
    symbols = changed(symbols, bef, aft, free);
    addLines(prizes, "line2", symbols);
  }
  plate.Add("reels", rules().reelsOf(symbols));
  if (const JSON whole = rules().allPlateOf(symbols)) prizes.Add("allplate", whole);
  return spin;
}

FJ::Numbers FJ::changed(Numbers symbols, int bef, int aft, bool free) const {
  std::vector<bool> changes(rules().reels());
  for (std::size_t cell = 0; cell < symbols.size(); ++cell) {
    const int symbol = symbols[cell];
    if (symbol == bef || symbol == board_ || (free && symbol == aft)) changes[cell % changes.size()] = true;
  }
  // A second pass, as a board low on a reel must also change the cells above it. With five reels
  // and three rows, a board in cell 7 marks reel 2, and cells 2, 7 and 12 become aft.
  for (std::size_t cell = 0; cell < symbols.size(); ++cell) {
    if (changes[cell % changes.size()]) symbols[cell] = aft;
  }
  return symbols;
}

void FJ::addLines(const JSON& prizes, const char* key, const Numbers& symbols) const {
  if (const JSON lines = leftLinesOf(rules(), symbols)) prizes.Add(key, lines);
}

}  // namespace practice
