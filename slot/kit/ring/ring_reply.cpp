/*
 * Turns the bonus part of a reply into a flat list of light runs with running totals, and decides
 * what each run shows. Every record starts from the total that the one before left, so they have
 * to be read in order.
 */
#include "slot/kit/ring/ring_reply.h"

#include "slot/kit/reply/plate_reply.h"

#include <algorithm>
#include <span>

namespace {

void addFurtherRuns(const JSON::Value& pairs, double totalBet, std::vector<MaryData>& rounds) {
  for (int place = 0; pairs.isArray() && place < pairs.count() / 2; ++place) {
    // The copy brings the inner symbols, the exits left and the total so far. With a total bet of
    // 2 and a total of 10, the pairs [5, 3, 7, 1] give totals of 16 and 18. An odd last value is
    // dropped.
    MaryData run = rounds.back();
    run.dragonCurTime = place;
    run.id = pairs[2 * place].i();
    run.win = pairs[2 * place + 1].d() * totalBet;
    run.flush_win = 0;
    run.total_win += run.win;
    rounds.push_back(std::move(run));
  }
}

std::optional<RingResult> judgeEqualSymbols(const MaryData& round) {
  const std::span reels(round.reels);
  const auto areEqual = [&](std::span<const int> some) {
    // A round compares with the first symbol of the span, a further run with its cell's id.
    return std::ranges::count(some, round.inDragon() ? round.id : some.front()) == std::ssize(some);
  };
  if (areEqual(reels)) return RingResult::Four;
  if (areEqual(reels.first(3))) return RingResult::LeftThree;
  if (areEqual(reels.last(3))) return RingResult::RightThree;
  return std::nullopt;
}

}  // namespace

std::optional<std::vector<MaryData>> readRingRounds(const JSON::Value& bonus, const GameSettings& game, double totalBet,
                                                    double lastWin) {
  std::vector<MaryData> rounds;
  int exits = bonus["times"].i();
  for (const auto& [name, entry] : bonus["prizes"]) {
    // Entries after the last exit are ignored, and without exits the list stays empty.
    if (exits <= 0) break;
    const double flush = entry[game.ring.furtherRuns ? 4 : 3].d();
    MaryData round{.id = entry[1].i(), .win = entry[2].d() * totalBet, .flush_win = flush * totalBet};
    for (const auto& symbol : entry[0]) round.reels.push_back(symbol.value.i());
    // judge takes the first and last three of these symbols, so another count refuses the bonus.
    if (std::ssize(round.reels) != innerReelCount) return std::nullopt;
    logUnknown(round.reels, game);
    round.lastTotalWin = lastWin;
    round.total_win = lastWin + round.now_win();
    round.times = exits -= round.isExit();
    rounds.push_back(std::move(round));
    // Has to follow the push, since further runs are built on the last record. The next round then
    // starts from the total of the last of them.
    if (game.ring.furtherRuns) addFurtherRuns(entry[5], totalBet, rounds);
    lastWin = rounds.back().total_win;
  }
  return rounds;
}

RingResult judge(const MaryData& round, bool showsThrees) {
  const auto matches = std::ranges::count(round.reels, round.id);
  if (matches == innerReelCount) return RingResult::All;
  // Four equal symbols that match the cell have already returned as All, so Four here means
  // another symbol.
  if (const auto equal = judgeEqualSymbols(round); equal && showsThrees) return *equal;
  if (matches > 0) return RingResult::Some;
  // Where threes aren't shown, the win decides, not the symbols.
  if (round.flush_win > 0 && !showsThrees) return RingResult::Four;
  return round.isExit() ? RingResult::Exit : RingResult::Miss;
}

std::vector<int> wildRunsOf(const SlotData& plate, const std::vector<std::vector<int>>& routes, int wild) {
  constexpr std::size_t shortestRun = 3;
  std::vector<int> marks(plate.reels.size(), -1);
  for (const SlotData::Prize& prize : plate.prize_list) {
    // A negative line has no route to look up.
    if (prize.line < 0) continue;
    const std::span route(routes[prize.line]);
    // Windows of three overlap, so four wilds in a row are marked by two of them. Adding on the
    // left avoids an unsigned underflow on routes shorter than three.
    for (std::size_t first = 0; first + shortestRun <= route.size(); ++first) {
      const auto run = route.subspan(first, shortestRun);
      if (!std::ranges::all_of(run, [&](int cell) { return plate.reels[cell] == wild; })) continue;
      for (const int cell : run) marks[cell] = wild;
    }
  }
  return marks;
}
