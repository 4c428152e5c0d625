/*
 * Plays the steps of a round through the parts that draw them, and sets out cards and chips that
 * lie still. Each step gets a callback that fires this class's hook, through which the caller
 * starts the next. `result_` links the steps: `performanceCheckCard` stores it, and the chips and
 * the pay board read it later, so that step has to come first.
 */
#include "table_games/cards/card_show.h"

#include "engine/drawing/sprite.h"
#include "table_games/cards/card_area.h"
#include "table_games/cards/card_boards.h"
#include "table_games/cards/card_chips.h"
#include "table_games/cards/card_reveal.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"

void CardShow::describe(ClassTable<CardShow>& table) {
  table.field("reveal", &CardShow::reveal_)
      .field("winBoard", &CardShow::winBoard_)
      .field("chipShow", &CardShow::chipShow_)
      .field("payBoard", &CardShow::payBoard_)
      .field("shoeCards", &CardShow::shoeCards_);
}

CardScene& CardShow::scene() const { return CardScene::of(node()); }

// ---- the steps

void CardShow::playLicensing(int round) {
  reveal_->playLicensing(round, [this] { onlicensingDone(); });
}

void CardShow::performanceCheckCard(const CardRecord& result) {
  // Copied because the callbacks run after this call has returned. The deal must be present, as it
  // is read without a check.
  result_ = result;
  reveal_->showCardFace(*result_.deal, [this] {
    winBoard_->showWinData(*result_.deal, [this] { onWinBoardClose(); });
  });
}

void CardShow::startGoldPerformance() {
  chipShow_->startGoldPerformance(result_, [this] {
    // The winning areas are cleared before the answer, which may already start the next step.
    scene().table().showWinners({});
    onGoldPerformanceDone();
  });
}

void CardShow::showPayData() {
  payBoard_->showPayData(result_.totalWin, [this] { onStartRunTotalWin(); }, [this] { onPayBoardClose(); });
}

void CardShow::stop() {
  // Which step runs isn't recorded, so all four parts are stopped.
  reveal_->stop();
  winBoard_->stop();
  chipShow_->stop();
  payBoard_->stop();
  scene().table().showWinners({});
}

// ---- cards

void CardShow::cleanTable(bool keepTwoCardOnTable) { reveal_->cleanTable(keepTwoCardOnTable); }

void CardShow::setBoxPokerCount(int remaining) {
  constexpr float maxCard = 312;
  // 156 cards left fill half of the shoe, and -1 gives a fill just below 0.
  shoeCards_->setFill(static_cast<float>(remaining) / maxCard);
}

// ---- chips

void CardShow::setMyGold(const BetSlip& slip) {
  for (const auto& area : scene().table().areas()) area->showOwn(slip.amount(area->number()), slip.limits().chips);
}

void CardShow::setOtherGold(const CardTableBets& bets) {
  const std::vector<Amount> chips = scene().offer().chips;
  for (const auto& area : scene().table().areas()) {
    // `bets` is indexed by area number, so it needs an entry for each area on the table.
    area->showOthers(bets.at(static_cast<std::size_t>(area->number())).bettors, chips);
  }
}

void CardShow::resetTableGold() {
  for (const auto& area : scene().table().areas()) {
    area->restChips();
    area->showOwn(0, {});
    area->showOthers({}, {});
  }
}
