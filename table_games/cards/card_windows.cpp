/*
 * Fills the windows of a card table from the scene that their node belongs to. The limits are
 * rewritten each time they come into view, the info window switches the top buttons off and on
 * around its stay, and the last-round window is filled by its caller's data and then opened. What
 * is shown depends on the areas of the current game, so rows for areas it lacks are hidden or left
 * out.
 */
#include "table_games/cards/card_windows.h"

#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_texts.h"
#include "table_games/kit/table_texts.h"

namespace {

void write(const Node& row, const std::string& name, const std::string& value) {
  row.find("name_lab")->get<Label>()->setText(name);
  row.find("value_lab")->get<Label>()->setText(value);
}

void showAmount(const Node& row, int area, Amount amount) {
  write(row, cardAreaName(row, area), tableMoney(static_cast<double>(amount)));
}

}  // namespace

// ---- limits

void CardLimits::describe(ClassTable<CardLimits>& table) {
  table.field("rows", &CardLimits::rows_).field("grid", &CardLimits::grid_);
}

void CardLimits::shown() {
  constexpr std::pair<int, int> couples[] = {{CardAreas::Player, CardAreas::Banker},
                                             {CardAreas::Tie, CardAreas::Tie},
                                             {CardAreas::PlayerPairs, CardAreas::BankerPairs}};
  const std::vector<BetLimits::Range> ranges = CardScene::of(node()).offer().areas;
  // Counts the rows filled so far. Rows are handed out from the top without gaps, whichever
  // couples are merged or skipped.
  std::size_t used = 0;
  const auto add = [&](const std::string& name, const BetLimits::Range& range) {
    // The checked access throws if the layout has too few rows, which also covers the unchecked
    // one below.
    write(*rows_.at(used), name, cardTexts().format("betRange_format", range.min, range.max));
    rows_[used++]->show();
  };
  for (const auto& row : rows_) row->hide();
  for (const auto& [one, other] : couples) {
    // Skips a couple that the offer does not reach, such as the pairs in a game without them. An
    // empty offer leaves all rows hidden.
    if (std::max(one, other) >= std::ssize(ranges)) continue;
    const BetLimits::Range& first = ranges[static_cast<std::size_t>(one)];
    const BetLimits::Range& second = ranges[static_cast<std::size_t>(other)];
    const std::string name = cardAreaName(node(), one), otherName = cardAreaName(node(), other);
    // If both sides have 10 to 1000 they get one row with both names; if the banker has 20 to 1000
    // they get two. The tie is coupled with itself and so always takes one row.
    const bool isShared = one != other && first == second;
    add(isShared ? name + " / " + otherName : name, first);
    if (one != other && !isShared) add(otherName, second);
  }
  grid_->layOut();
}

// ---- info

void CardInfoWindow::Open() {
  WindowBase::Open();
  CardScene::of(node()).setTopBtnEnable(false);
}

void CardInfoWindow::Close() {
  // Asked before the base class closes the window, while it still counts as showing. Closing a
  // window that is not open leaves the buttons alone.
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
  // Everything is reset first, so that a round without a deal shows card backs and no words from
  // the round shown before.
  winner_lab_->setText("");
  pairs_lab_->setText("");
  lastPlayerHand_->showBacks(reader.game.fewestCards);
  lastBankerHand_->showBacks(reader.game.fewestCards);
  if (!deal) return;

  const int banker = reader.points(deal->banker), player = reader.points(deal->player);
  lastPlayerHand_->showFaces(deal->player, player);
  lastBankerHand_->showFaces(deal->banker, banker);
  winner_lab_->setText(texts().format("winner_format", banker, player, cardAreaName(node(), deal->result.winner)));
  // Games whose areas do not go as far as the banker's pair have no pairs, and their label stays
  // empty.
  if (reader.game.areas <= CardAreas::BankerPairs) return;
  // Gives 0 for no pair, 1 for the banker's, 2 for the player's and 3 for both, so two pairs read
  // the text "pairs3".
  const int pairs = (deal->result.bankerPair ? 1 : 0) + (deal->result.playerPair ? 2 : 0);
  pairs_lab_->setText(texts().message("pairs" + std::to_string(pairs)));
}

void CardLastRound::showStakes(const Bet& bet) {
  // The first row is for whichever side was bet on. Without a stake on either side it falls to the
  // banker with an amount of 0.
  const bool isOnPlayer = stakeOn(bet, CardAreas::Banker) < 1 && stakeOn(bet, CardAreas::Player) >= 1;
  const std::array<int, 4> areas{isOnPlayer ? CardAreas::Player : CardAreas::Banker, CardAreas::Tie,
                                 CardAreas::PlayerPairs, CardAreas::BankerPairs};
  // Stops at the shorter list, so a layout with fewer rows is not overrun.
  for (std::size_t place = 0; place < std::min(areas.size(), stakes_.size()); ++place) {
    Node& stake = *stakes_[place];
    const int area = areas[place];
    stake.setShown(area < CardScene::of(node()).session().reader.game.areas);
    if (stake.isShown()) showAmount(stake, area, stakeOn(bet, area));
  }
}
