#include "table_games/cards/card_show.h"

#include "engine/drawing/sprite.h"
#include "table_games/cards/card_area.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_table.h"

void CardShow::describe(ClassTable<CardShow>& table) {
  table.field("playerHand", &CardShow::playerHand_)
      .field("bankerHand", &CardShow::bankerHand_)
      .field("shoeCards", &CardShow::shoeCards_);
}

CardScene& CardShow::scene() const { return CardScene::of(node()); }

// ---- the steps

void CardShow::answer(std::function<void()> act) {
  constexpr double instant = 0.001;  // the next frame
  stop();
  answer_ = after(instant, std::move(act));
}

void CardShow::playLicensing(int /*round*/) {
  cleanTable(true);
  answer([this] { onlicensingDone(); });
}

void CardShow::performanceCheckCard(const CardRecord& result) {
  result_ = result;
  for (const int side : {CardAreas::Player, CardAreas::Banker}) {
    showCardFaceOnTable(side, static_cast<int>(result_.deal->of(side).size()));
  }
  answer([this] { onWinBoardClose(); });
}

void CardShow::startGoldPerformance() {
  answer([this] { onGoldPerformanceDone(); });
}

void CardShow::showPayData() {
  answer([this] {
    onStartRunTotalWin();
    answer([this] { onPayBoardClose(); });
  });
}

// ---- cards

void CardShow::cleanTable(bool keepTwoCardOnTable) {
  const int count = keepTwoCardOnTable ? scene().session().reader.game.fewestCards : 0;
  playerHand_->showBacks(count);
  bankerHand_->showBacks(count);
}

void CardShow::showCardFaceOnTable(int side, int count) {
  const auto cards = std::span(result_.deal->of(side)).first(static_cast<std::size_t>(count));
  (side == CardAreas::Banker ? bankerHand_ : playerHand_)->showFaces(cards, scene().session().reader.points(cards));
}

void CardShow::setBoxPokerCount(int remaining) {
  constexpr float maxCard = 312;
  shoeCards_->setFill(static_cast<float>(remaining) / maxCard);
}

// ---- chips

void CardShow::setMyGold(const BetSlip& slip) {
  for (const auto& area : scene().table().areas()) area->showOwn(slip.amount(area->number()), slip.limits().chips);
}

void CardShow::setOtherGold(const CardTableBets& bets) {
  const std::vector<Amount> chips = scene().offer().chips;
  for (const auto& area : scene().table().areas()) {
    area->showOthers(bets.at(static_cast<std::size_t>(area->number())).bettors, chips);
  }
}

void CardShow::resetTableGold() {
  for (const auto& area : scene().table().areas()) {
    area->showOwn(0, {});
    area->showOthers({}, {});
  }
}
