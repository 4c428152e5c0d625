/*
 * Writes the names and prizes of the hands for the current bet and lights the place of a won hand.
 * `ChangeBetLevel` has to run at each change of the bet, since it also keeps the level by which
 * `light` picks the lamp of a royal flush.
 */
#include "slot_games/pk5/pay_board.h"

#include "engine/text/format.h"
#include "engine/text/label.h"
#include "slot/bar/bar_bet.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_data.h"
#include "slot/kit/poker/poker_scene.h"

namespace {

// A place outside the list, such as -1, hides all of them.
void showOnly(const std::vector<Ref<Node>>& nodes, int shown) {
  for (int place = 0; place < std::ssize(nodes); ++place) nodes[place]->setShown(place == shown);
}

void write(Label& label, double amount) { label.setText(winText(amount)); }

}  // namespace

void PK5_HoldCard::describe(ClassTable<PK5_HoldCard>& table) {
  table.field("names", &PK5_HoldCard::names_)
      .field("prizes", &PK5_HoldCard::prizes_)
      .field("royalPrizes", &PK5_HoldCard::royalPrizes_)
      .field("lights", &PK5_HoldCard::lights_)
      .field("royalLights", &PK5_HoldCard::royalLights_)
      .field("betLevleLight", &PK5_HoldCard::betLevleLight_);
}

// The pay table has a row for each level, but below the royal flush the first one counts for all.
void PK5_HoldCard::ChangeBetLevel(const PokerScene& game) {
  const PokerData& cards = game.cards();
  const SlotButtonController& bar = game.bar();
  level_ = bar.betLevel();
  showOnly(betLevleLight_, level_);
  for (int place = 0; place < std::ssize(names_); ++place) names_[place]->setText(cards.nameOf(poker::OnePair + place));
  for (int place = 0; place < std::ssize(prizes_); ++place) {
    // A total bet of 5 and an entry of 4 give 20.
    write(*prizes_[place], bar.totalbet() * cards.payRow(0).at(place));
  }
  for (int level = 0; level < std::ssize(royalPrizes_); ++level) {
    // The royal flush is the last entry of each row. It is multiplied by the line bet of its own
    // level, so these amounts do not depend on the level played.
    write(*royalPrizes_[level], bar.bet->lineBet(level) * cards.payRow(level).back());
  }
}

void PK5_HoldCard::light(int type) {
  // The lists start at one pair, so a lower type gives a negative place and nothing is lit.
  showOnly(lights_, type - poker::OnePair);
  showOnly(royalLights_, type == poker::TopHand ? level_ : -1);
}
