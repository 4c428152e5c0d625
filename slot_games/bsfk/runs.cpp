/*
 * Turns a reply into one list of runs, the ordinary chain first and the bonus chain after it.
 * readRuns calls readChain for each, and that calls readBlast for every record. One bad plate or
 * cell voids the whole list; an empty bonus chain is fine, an empty ordinary one is not.
 */
#include "slot_games/bsfk/runs.h"

#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/reply/prize_reply.h"

#include <algorithm>

namespace bsfk {

namespace {

bool readBlast(const JSON::Value& record, Stake stake, Run& run) {
  // Without "o" the run is valid but has no blast, and its win stays 0.
  if (!record.has("o")) return true;
  const auto main = readCells(record["o"], record["o"].count(), cells);
  const auto other = readCells(record["x"], record["x"].count(), cells);
  if (!main || !other) return false;
  run.mainBlast = *main;
  run.otherBlast = *other;
  run.mainWin = readAmount(record["win"], stake);
  // The symbols are looked up in first_reels, so that and isBonus must be filled before this call.
  for (const int cell : run.mainBlast) run.bonusNum += !run.isBonus && isBonusItem(run.first_reels[cell]);
  for (const int cell : run.otherBlast) {
    run.haveAP = run.haveAP || run.first_reels[cell] == apIDX;
    run.haveBomb = run.haveBomb || (run.isBonus && run.first_reels[cell] == deadBombIDX);
  }
  return true;
}

bool readChain(const JSON::Value& records, bool isBonus, const JSON& spinResult, Stake stake, std::vector<Run>& runs) {
  for (int place = 0; place < records.count(); ++place) {
    // A record holds only the plate before its blast. The plate after it is that of the next
    // record, or the reply's "plate" for the last one.
    const JSON::Value& following = place + 1 < records.count() ? records[place + 1] : spinResult["plate"];
    const auto before = readCells(records[place]["reels"], cells, symbolKinds);
    const auto after = readCells(following["reels"], cells, symbolKinds);
    if (!before || !after) return false;
    // In the bonus chain a run is a refill only if the run before it won: wins of 5, 0 and 3 give
    // false, true and false.
    Run run{.first_reels = *before,
            .reels = *after,
            .isBonus = isBonus,
            .isRefill = place > 0 && (!isBonus || runs.back().mainWin > 0),
            .bonusLessNum = records[place]["life"].i()};
    if (!readBlast(records[place], stake, run)) return false;
    runs.push_back(std::move(run));
  }
  return true;
}

}  // namespace

Bomb SelectBomb(int symbol) {
  if (symbol == apIDX) return Bomb::Rainbow;
  // 23 and 24 are small, 25 to 27 medium, 28 to 30 large; 31 to 33 and 35 are plain.
  if (symbol < 23 || symbol > 30) return Bomb::Plain;
  return symbol <= 24 ? Bomb::Small : symbol <= 27 ? Bomb::Medium : Bomb::Large;
}

std::optional<std::vector<Run>> readRuns(const JSON& spinResult, Stake stake) {
  std::vector<Run> runs;
  if (!readChain(spinResult["runs"], false, spinResult, stake, runs) || runs.empty()) return std::nullopt;
  if (!readChain(spinResult["bonus"]["runs"], true, spinResult, stake, runs)) return std::nullopt;
  return runs;
}

}  // namespace bsfk
