#include "table_games/cards/card_windows.h"

#include "engine/text/label.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/kit/table_texts.h"

namespace {

void showAmount(const Node& row, int area, Amount amount) {
  row.find("name_lab")->get<Label>()->setText(cardAreaName(row, area));
  row.find("value_lab")->get<Label>()->setText(tableMoney(static_cast<double>(amount)));
}

}  // namespace

// ---- limits

void CardLimits::describe(ClassTable<CardLimits>& table) {
  table.field("bankerLimit", &CardLimits::bankerLimit_).field("tieLimit", &CardLimits::tieLimit_);
}

void CardLimits::shown() {
  const std::vector<BetLimits::Range> ranges = CardScene::of(node()).offer().areas;
  const auto most = [&](std::size_t area) { return area < ranges.size() ? ranges[area].max : 0; };
  showAmount(*bankerLimit_, CardAreas::Banker, most(CardAreas::Banker));
  showAmount(*tieLimit_, CardAreas::Tie, most(CardAreas::Tie));
}

// ---- info

void CardInfoWindow::Open() {
  WindowBase::Open();
  CardScene::of(node()).setTopBtnEnable(false);
}

void CardInfoWindow::Close() {
  if (isShowing()) CardScene::of(node()).refreshTopButtons();
  WindowBase::Close();
}

// ---- the last round

void CardLastRound::describe(ClassTable<CardLastRound>& table) {
  table.base<WindowBase>()
      .field("round_lab", &CardLastRound::round_lab_)
      .field("winner_lab", &CardLastRound::winner_lab_)
      .field("pairs_lab", &CardLastRound::pairs_lab_)
      .field("totalWin_lab", &CardLastRound::totalWin_lab_)
      .field("lastPlayerHand", &CardLastRound::lastPlayerHand_)
      .field("lastBankerHand", &CardLastRound::lastBankerHand_)
      .field("stakes", &CardLastRound::stakes_);
}

void CardLastRound::initData(const CardLastInfo& lastInfo) {
  round_lab_->setText(texts().format("title_format", lastInfo.roundNO));
  showDeal(lastInfo.deal);
  showStakes(lastInfo.bet);
  totalWin_lab_->setText(tableMoney(lastInfo.totalWin.value_or(0)));
  Open();
}

void CardLastRound::showDeal(const std::optional<CardDeal>& deal) {
  const CardReader& reader = CardScene::of(node()).session().reader;
  winner_lab_->setText("");
  pairs_lab_->setText("");
  lastPlayerHand_->showBacks(reader.game.fewestCards);
  lastBankerHand_->showBacks(reader.game.fewestCards);
  if (!deal) return;

  const int banker = reader.points(deal->banker), player = reader.points(deal->player);
  lastPlayerHand_->showFaces(deal->player, player);
  lastBankerHand_->showFaces(deal->banker, banker);
  winner_lab_->setText(texts().format("winner_format", banker, player, cardAreaName(node(), deal->result.winner)));
  if (reader.game.areas <= CardAreas::BankerPairs) return;
  const int pairs = (deal->result.bankerPair ? 1 : 0) + (deal->result.playerPair ? 2 : 0);
  pairs_lab_->setText(texts().message("pairs" + std::to_string(pairs)));
}

void CardLastRound::showStakes(const Bet& bet) {
  const bool isOnPlayer = stakeOn(bet, CardAreas::Banker) < 1 && stakeOn(bet, CardAreas::Player) >= 1;
  const std::array<int, 4> areas{isOnPlayer ? CardAreas::Player : CardAreas::Banker, CardAreas::Tie,
                                 CardAreas::PlayerPairs, CardAreas::BankerPairs};
  for (std::size_t place = 0; place < std::min(areas.size(), stakes_.size()); ++place) {
    Node& stake = *stakes_[place];
    const int area = areas[place];
    stake.setShown(area < CardScene::of(node()).session().reader.game.areas);
    if (stake.isShown()) showAmount(stake, area, stakeOn(bet, area));
  }
}
