/*
 * Plays short scripts on a BetSlip and compares the last verdict, the amounts on the table and the
 * stored last bet with what a row expects. play() turns the words into calls on the slip, and
 * shown() turns the outcome into text, so a row needs only strings and numbers. Each row gets a
 * new slip with the rules and limits of one of three games, while all rows share one engine and
 * its settings.
 */
#include "table_games/kit/bet_slip.h"

#include <gmock/gmock.h>

#include <sstream>

#include "engine/device/settings.h"
#include "engine/engine.h"

namespace {

using enum BetRules::Check;
using enum BetSlip::Refusal;

struct Game {
  BetRules rules;
  BetLimits limits;
};

// Tie, banker, player and the two pairs.
const Game cards{{.chipChecks = {AreaMaximum, Exclusion, Gold},
                  .wholeChecks = {Gold},
                  .sendChecks = {AreaRange, TotalMinimum, TotalMaximum},
                  .exclusive = std::pair(1, 2),
                  .clamps = true},
                 {.chips = {5, 10, 50, 100},
                  .areas = {{10, 100}, {100, 500}, {100, 500}, {10, 50}, {10, 50}},
                  .minTotal = 100,
                  .maxTotal = 700}};

// The order within a list decides which refusal is given when a bet breaks several rules. With 400
// gold, doubling three stakes of 100 to 600 is NoGold and not AboveTotal, because wholeChecks has
// Gold before TotalMaximum.
const Game dice{{.chipChecks = {Exclusion, AreaRange, TotalMaximum, Gold},
                 .wholeChecks = {AreaRange, Gold, TotalMaximum},
                 .sendChecks = {TotalMinimum, TotalMaximum, AreaRange, Gold},
                 .exclusive = std::pair(0, 1)},
                {.chips = {5, 10, 50, 100}, .areas = std::vector<BetLimits::Range>(50, {10, 300}), .maxTotal = 500}};

// The lambda changes a copy, so that the game itself can be const. It reads dice during the
// initialisation of globals, so dice has to stay above it.
const Game wheel = [] {
  Game game = dice;
  game.rules.addsUp = true;
  return game;
}();

// Plays words such as "100 on 1" and gives the verdict of the last that has one.
BetSlip::Verdict play(BetSlip& slip, const std::string& words, double gold) {
  // Words without a verdict of their own, such as send or round, leave the earlier one in place.
  BetSlip::Verdict verdict;
  // accept and withdraw answer the first bet that send() returned, not what lies on the slip by
  // then, so a script needs a send before them.
  std::vector<Bet> sent;
  std::istringstream in(words);
  for (std::string word; in >> word;) {
    // The chip stays chosen, so "100 on 1 on 1" lays 100 twice.
    if (word == "on") {
      int area = 0;
      in >> area;
      verdict = slip.add(area, gold);
    } else if (word == "repeat") verdict = slip.repeat(gold);
    else if (word == "double") verdict = slip.doubleUp(gold);
    else if (word == "check") verdict = slip.checkSend(gold);
    else if (word == "clear") slip.clear();
    else if (word == "send") sent.push_back(slip.send());
    else if (word == "accept") slip.accept(sent.front());
    else if (word == "withdraw") slip.withdraw(sent.front());
    else if (word == "recall") slip.recall();
    else if (word == "round") slip.newRound();
    else if (word.starts_with("load")) slip.load(BetForm::pairs().read(JSON::Parse(word.substr(4))));
    else {
      // The slip wants an index, so 100 becomes 3. A value that is not in the list becomes the
      // size of the list, here 4, which is how "7 on 1" tries a chip that does not exist.
      const auto& chips = slip.limits().chips;
      slip.chooseChip(static_cast<int>(std::ranges::find(chips, std::stol(word)) - chips.begin()));
    }
  }
  return verdict;
}

// What the table shows, in the order in which the areas were first used.
std::string shown(const BetSlip& slip) {
  Bet bet = slip.placed();
  // placed() gives the areas and their order, amount() the sums. An emptied area stays in the list
  // with 0, as in [[0,0],[1,100]].
  for (Stake& stake : bet) stake.amount = slip.amount(stake.area);
  return BetForm::pairs().write(bet).ToString();
}

struct Case {
  const Game& game;
  const char* words;
  BetSlip::Refusal refusal;
  const char* shown;
  const char* stored = "";       // at the start
  const char* storedAfter = "";  // if that changes
  double gold = 1000;
};

// A refused chip changes nothing: four chips of 100 and one of 50 make 450 on area 1, and another
// 100 would pass its 500. At cards 60 doubled to 120 is cut to the 100 of area 0, while at dice
// 200 doubled to 400 passes 300 and the whole bet is refused. At the wheel 10 sent and 50 laid
// later show 60, yet the next round stores only the accepted 10.
const Case cases[] = {
    // One chip.
    {cards, "100 on 1 on 1 on 1 on 1 50 on 1 100 on 1", AboveArea, "[[1,450]]"},
    {cards, "100 on 2 on 2 on 1", Excluded, "[[2,200]]"},
    {cards, "7 on 1", Nothing, "[]"},
    {cards, "10 on 5", Nothing, "[]"},
    {cards, "10 on -1", Nothing, "[]"},
    {dice, "50 on 5 on 5 on 5 on 5 on 5 on 5", None, "[[5,300]]"},
    {dice, "50 on 5 on 5 on 5 on 5 on 5 on 5 on 5", AboveArea, "[[5,300]]"},
    {dice, "5 on 5", BelowArea, "[]"},
    {dice, "100 on 0 on 1", Excluded, "[[0,100]]"},
    {dice, "100 on 0 clear on 1 on 0", Excluded, "[[0,0],[1,100]]"},
    {dice, "100 on 0 5 on 1", Excluded, "[[0,100]]"},  // before the minimum, in this game's order
    {dice, "100 on 2 on 3 on 4 on 5 on 6 on 7", AboveTotal, "[[2,100],[3,100],[4,100],[5,100],[6,100]]"},
    {dice, "100 on 4 50 on 5", NoGold, "[[4,100]]", "", "", 120},
    // Whole bets are clamped at cards and refused at dice.
    {cards, "50 on 0 10 on 0 double", None, "[[0,100]]"},
    {cards, "repeat", None, "[[1,500],[3,50]]", "[[1,900],[3,80]]"},
    {cards, "repeat", None, "[[1,200],[2,0]]", "[[1,200],[2,300]]"},
    {cards, "100 on 2 repeat", NoGold, "[[2,100]]", "[[1,300]]", "", 250},
    {dice, "100 on 3 on 3 double", AboveArea, "[[3,200]]"},
    {dice, "100 on 3 on 4 on 5 double", NoGold, "[[3,100],[4,100],[5,100]]", "", "", 400},
    {dice, "100 on 3 on 4 on 5 double", AboveTotal, "[[3,100],[4,100],[5,100]]"},
    {dice, "50 on 12 repeat", None, "[[12,0],[0,100]]", "[[0,100],[12,0]]"},
    {dice, "double", Nothing, "[]"},
    {dice, "10 on 2 repeat", Nothing, "[[2,10]]"},
    {dice, "repeat", Nothing, "[]", "[[0,100"},
    {dice, "repeat", None, "[[3,0],[4,10]]", "[[77,10],[3,-5],[4,10]]"},
    // Before sending.
    {cards, "100 on 1 5 on 0 check", BelowArea, "[[1,100],[0,5]]"},
    {cards, "10 on 0 check", BelowTotal, "[[0,10]]"},
    {cards, "100 on 1 check", None, "[[1,100]]"},
    {dice, "check", BelowTotal, "[]"},
    // One bet a round.
    {dice, "10 on 4 send on 5", Busy, "[[4,10]]"},
    {dice, "10 on 4 clear on 2 send accept", None, "[[4,0],[2,10]]", "", "[[4,0],[2,10]]"},
    {dice, "10 on 4 send withdraw", None, "[[4,0]]"},
    {dice, "10 on 4 send accept round", None, "[[4,0]]", "", "[[4,10]]"},
    {dice, "10 on 4 send load[[4,10]] accept", None, "[[4,10]]", "", "[[4,10]]"},
    {dice, "10 on 4 send accept on 5", Busy, "[[4,10]]", "", "[[4,10]]"},
    {dice, "10 on 4 send round on 5", None, "[[4,0],[5,10]]"},
    {dice, "10 on 4 send recall on 5", None, "[[4,10],[5,10]]"},
    {dice, "10 on 4 load[[7,50]]", None, "[[4,0],[7,50]]"},
    // Bets that add up: only the copy that was sent counts as accepted.
    {wheel, "10 on 4 send 50 on 4 accept", None, "[[4,60]]"},
    {wheel, "10 on 4 send 50 on 4 accept round", None, "[[4,0]]", "", "[[4,10]]"},
    {wheel, "10 on 4 send 50 on 4 withdraw", None, "[[4,50]]"},
    {wheel, "100 on 4 send on 5", NoGold, "[[4,100]]", "", "", 150},
    {wheel, "load[[4,250]] 100 on 4", AboveArea, "[[4,250]]"},
};

TEST(BetSlip, PlaysByTheRulesOfItsGame) {
  const Engine engine;
  for (const Case& one : cases) {
    SCOPED_TRACE(one.words);
    // The settings outlast a row, so this also replaces what the row before it stored.
    engine.settings().set("LAST", one.stored);
    BetSlip slip(one.game.rules);
    slip.useStore("LAST");
    slip.setLimits(one.game.limits);
    EXPECT_EQ(play(slip, one.words, one.gold).refusal, one.refusal);
    EXPECT_EQ(shown(slip), one.shown);
    EXPECT_EQ(engine.settings().text("LAST"), *one.storedAfter ? one.storedAfter : one.stored);
  }
}

}  // namespace
