/*
 * Turns the server's multiples into money and prizes on a plate that has already been read. The
 * line, left and way readers set `mainWin` afresh, while the scatter and whole-plate readers add
 * to it, so one of the first three must run before those two. All of them add to `addWin`, which
 * therefore has to start at what the round had won before this plate. Free spins are only counted
 * here, and their plates stay empty.
 */
#include "slot/kit/reply/prize_reply.h"

#include "engine/base/log.h"
#include "engine/text/format.h"

#include <algorithm>
#include <array>
#include <optional>

namespace {

std::optional<SlotData::Prize> readLinePrize(const JSON::Value& entry, const std::vector<std::vector<int>>& routes,
                                             double lineBet, const std::vector<int>& symbols) {
  const int direction = entry[0].i(), line = entry[1].i(), count = entry[3].i();
  if (line < 0 || line >= std::ssize(routes)) return std::nullopt;
  const std::vector<int>& route = routes[line];
  // Keeps the run within the route, since the iterators below are moved by `count`.
  if (count < 1 || count > std::ssize(route)) return std::nullopt;

  const double win = entry[4].d() * lineBet;
  // The record keeps the count less one: a run of 3 is stored as 2. Both wins start equal, as no
  // multiplier is applied here.
  SlotData::Prize prize{.direction = direction,
                        .line = line,
                        .count = count - 1,
                        .item = entry[2].i(),
                        .pos = std::vector<int>(symbols.size(), -1),
                        .base_win = win,
                        .final_win = win};
  // Any direction but 0 takes the end of the route: a count of 3 on 5 cells lights the last three.
  // Route cells index `symbols` directly, so they must lie on the plate.
  const auto first = direction == 0 ? route.begin() : route.end() - count;
  std::for_each(first, first + count, [&](int cell) { prize.pos[cell] = symbols[cell]; });
  return prize;
}

}  // namespace

// The pair [3, 2] at a line bet of 0.5 on 20 lines is 3 × 0.5 + 2 × 0.5 × 20 = 21.5.
double readAmount(const JSON::Value& pair, Stake stake) {
  return pair[0].d() * stake.lineBet + pair[1].d() * stake.lineBet * stake.lines;
}

void readLinePrizes(const JSON::Value& main, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into) {
  // The win comes from the reply's own total and not from the sum of the prizes, so a prize left
  // out below costs no money.
  into.mainWin = readAmount(main["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& entry : main["prizes"]) {
    auto prize = readLinePrize(entry.value, routes, stake.lineBet, into.reels);
    if (prize) into.prize_list.push_back(std::move(*prize));
    else logWarning("a prize is not shown, since its line or count is unknown: ", entry.value.ToString());
  }
}

void readLeftPrizes(const JSON::Value& line, const std::vector<std::vector<int>>& routes, Stake stake, SlotData& into) {
  into.mainWin = readAmount(line["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& [name, entry] : line["prizes"]) {
    // Puts the direction 0 in front, which gives the entry the layout that `readLinePrize`
    // expects.
    const JSON whole = JSON::Parse({0, entry[0].i(), entry[1].i(), entry[2].i(), entry[3].i()});
    auto prize = readLinePrize(whole, routes, stake.lineBet, into.reels);
    // `times` is only recorded, never multiplied in, since the win has it already. Anything below
    // 1 becomes 1.
    if (prize) into.prize_list.emplace_back(std::move(*prize)).times = std::max(entry[4].i(), 1);
    else logWarning("a prize is not shown, since its line or count is unknown: ", entry.ToString());
  }
}

// Multiplies the matching cells of each reel: hits of 2, 1 and 3 followed by a reel without any
// give count 3 and 2 × 1 × 3 = 6 ways. If the first reel has none, count and ways stay 0 and no
// cell is lit.
SlotData::Prize findWay(const GameSettings& game, const std::vector<int>& symbols, int item) {
  SlotData::Prize prize{.item = item, .pos = std::vector<int>(symbols.size(), -1)};
  for (int reel = 0; reel < game.reels; ++reel) {
    int hits = 0;
    bool hasWild = false;
    for (int cell = reel; cell < game.cells(); cell += game.reels) {
      if (symbols[cell] != item && symbols[cell] != game.wild) continue;
      prize.pos[cell] = symbols[cell];
      ++hits;
      hasWild = hasWild || symbols[cell] == game.wild;
    }
    // Later reels can't pay once one is missed, so their cells stay -1.
    if (hits == 0) break;
    ++prize.count;
    // `ways` starts at 0 to mean none; the `max` lets the first reel multiply from 1.
    prize.ways = std::max(prize.ways, 1) * hits;
    prize.wildReels += hasWild;
  }
  return prize;
}

void readWayPrizes(const JSON::Value& line, const GameSettings& game, Stake stake, SlotData& into) {
  into.mainWin = readAmount(line["win"], stake);
  into.addWin += into.mainWin;
  for (const auto& [name, entry] : line["prizes"]) {
    SlotData::Prize prize = findWay(game, into.reels, entry[0].i());
    prize.base_win = prize.final_win = entry[1].d() * stake.lineBet;
    // The reply's own count and ways replace those found, but the lit cells are still those of
    // `findWay`.
    if (entry.count() > 2) {
      prize.count = entry[2].i();
      prize.ways = entry[3].i();
    }
    if (prize.ways > 0 && std::ranges::max(prize.pos) >= 0) into.prize_list.push_back(std::move(prize));
    else logWarning("a prize is not shown, since it has no ways on the plate: ", entry.ToString());
  }
}

void sortPrizesByWin(const GameSettings& game, SlotData& plate) {
  std::ranges::sort(plate.prize_list, {}, [&](const SlotData::Prize& prize) {
    // False sorts before true, which puts the scatter first, and the negated win puts larger ones
    // ahead. Prizes equal in all three may come in any order.
    return std::tuple(prize.item != game.scatter, -prize.base_win, prize.item);
  });
}

void readScatterPrize(const JSON::Value& scatter, int symbol, Stake stake, SlotData& into) {
  // Set before the test, because `ClearData` leaves `scatterWin` alone and an earlier spin's
  // amount would otherwise stay.
  into.scatterWin = readAmount(scatter["win"], stake);
  if (!scatter.exist()) return;
  const auto isLit = [](int symbol) { return symbol >= 0; };  // others may stand beside those that pay
  into.mainWin += into.scatterWin;
  into.addWin += into.scatterWin;
  into.prize_list.push_back({.direction = -1,
                             .count = static_cast<int>(std::ranges::count_if(into.scatter_pos, isLit)),
                             .item = symbol,
                             .pos = into.scatter_pos,
                             .base_win = into.scatterWin,
                             .final_win = into.addWin});
}

void readAllPlatePrize(const JSON::Value& allplate, const GameSettings& game, Stake stake, SlotData& into) {
  if (!allplate.exist()) return;
  const double win = readAmount(allplate["win"], stake);
  // Added before the symbol is checked, so an unknown one loses its picture but not its money.
  into.mainWin += win;
  into.addWin += win;
  const int symbol = allplate["id"].i();
  const bool known = game.paytable.contains(symbol) || (symbol >= 0 && symbol < std::ssize(game.allPlate));
  if (!known) return logWarning("a whole plate of the unknown ", symbol, " is not shown");
  into.ap_list.push_back({.type = allPlatePrize,
                          .direction = -1,
                          .count = -1,
                          .item = symbol,
                          .pos = into.reels,
                          .base_win = win,
                          .final_win = win});
  into.prize_list.push_back(into.ap_list.back());
}

// Spins won during a set are told at once or only when the set is over, as the game chooses. With
// 8 won, 13 results and 5 more won in the third, spins 3 to 8 show a total of 8 with 5 pending,
// and spin 9 shows 13.
std::vector<SpinData> countFreeSpins(const JSON::Value& free, const GameSettings& game) {
  const bool addsGames = game.moreFree != GameSettings::MoreFree::Never;
  const int results = free["results"].count();
  int won = std::clamp(free["times"].i(), 0, results), told = won;
  std::vector<SpinData> spins;
  for (int place = 0; place < won; ++place) {
    // The spins told so far are over, so the pending ones join the total.
    if (place == told) told = won;
    // Limited to the results that are left, so `won` never passes `results` and each spin has its
    // result.
    const int added = addsGames ? std::clamp(free["results"][place]["free"].i(), 0, results - won) : 0;
    won += added;
    if (game.moreFree == GameSettings::MoreFree::AtOnce) told = won;
    spins.push_back({.slotdata = SlotData(game.rows, game.reels),
                     .total_times = told,
                     .now_times = place + 1,
                     .addedTimes = added,
                     .pendingTimes = won - told});
  }
  return spins;
}

SlotData::JpPrize readJackpot(const JSON::Value& jpPrize, bool isReplay) {
  const auto amount = [&](const char* key) { return toWhole<std::int64_t>(jpPrize[key].d()); };
  const int type = jpPrize["type"].i();
  if (isReplay) return {.type = type, .bonus = amount("win")};
  const std::array pots{amount("jp0"), amount("jp1"), amount("jp2")};
  const bool known = type >= 0 && type < std::ssize(pots);
  // A win of 1200 on a pot of 1000 leaves a bonus of 200. An unknown type has no pot to subtract,
  // so its bonus is 0.
  const auto bonus = known ? toWhole<std::int64_t>(static_cast<double>(amount("win")) - pots[type]) : 0;
  return {type, pots[0], pots[1], pots[2], bonus};
}
