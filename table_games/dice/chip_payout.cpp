/*
 * Keeps lying_ as the list of piles on the board: each laid pile is pulled from one of two pools
 * and entered there with its owner and heap, and the payout steps read it to tell winners from
 * losers. playPayAnimation stores the won areas and the callback, and then each step schedules the
 * next through session->watch, so install has to run before. Prizes are entered in lying_ too,
 * which is how they leave together with the winning bets.
 */
#include "table_games/dice/chip_payout.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "table_games/dice/pay_board.h"
#include "table_games/kit/chips.h"

namespace {

constexpr double playPayCoinWaitTime = 0.2, flightTime = 0.5, restTime = 0.15;

void putAt(Node& pile, Vec3 place) {
  // A pile from the pool may still have a flight or a fade running on it. Stopped first, these
  // can't overwrite the place and alpha set below.
  for (Component* component : pile.components()) {
    if (auto* tween = dynamic_cast<Tween*>(component)) tween->stop();
  }
  pile.setPosition(place);
  pile.setAlpha(1);
  pile.show();
}

}  // namespace

void ChipPile::describe(ClassTable<ChipPile>& table) {
  table.field("discs", &ChipPile::discs_).field("tag", &ChipPile::tag_).field("bet_lab", &ChipPile::bet_lab_);
}

void ChipPile::show(int level, int rank, const std::string& text) {
  for (int height = 0; const Ref<Sprite>& disc : discs_) {
    disc->node().setShown(height++ <= level);
    disc->setPicture(chipPicture(rank));
  }
  if (!tag_) return;
  tag_->setShown(!text.empty());
  bet_lab_->setText(text);
  constexpr float margin = 16;
  tag_->setSize({bet_lab_->textSize().x + margin, tag_->size().y});
}

void ChipPayout::describe(ClassTable<ChipPayout>& table) {
  table.field("payTableUI", &ChipPayout::payTableUI_)
      .field("ownCoin_obj", &ChipPayout::ownCoin_obj_)
      .field("otherCoin_obj", &ChipPayout::otherCoin_obj_)
      .field("bankerSide", &ChipPayout::bankerSide_)
      .field("playerSide", &ChipPayout::playerSide_)
      .field("othersSide", &ChipPayout::othersSide_)
      .field("winCoinFix_vec", &ChipPayout::winCoinFix_vec_)
      .field("chipInSound", &ChipPayout::chipInSound_)
      .field("chipBackSound", &ChipPayout::chipBackSound_);
}

void ChipPayout::install(DiceSession& own) {
  session = own;
  ownPool_ = EntityPool<ChipPile>(*ownCoin_obj_, 2, true);
  otherPool_ = EntityPool<ChipPile>(*otherCoin_obj_, 2, true);
}

// ---- chips on the board

const Node* ChipPayout::spotOf(Whose whose, const Heap& heap) const {
  // Null means that the heap is not to be laid. showOwnBet and initBetData test for it first,
  // because lay dereferences the result for a bet.
  const BetArea* area = board().area(heap.area);
  if (!area || heap.amount <= 0) return nullptr;
  if (whose == Whose::Own) return area->ownSpot.get();
  return heap.spot < std::ssize(area->otherSpots) ? area->otherSpots[std::size_t(heap.spot)].get() : nullptr;
}

Vec3 ChipPayout::placeOf(const Node& spot) const { return ownCoin_obj_->parent()->toLocal(spot.worldPosition()); }

ChipPile& ChipPayout::lay(Whose whose, const Heap& heap, bool isPrize) {
  const bool isOwn = whose == Whose::Own;
  ChipPile& pile = *(isOwn ? ownPool_ : otherPool_).Pull();
  const int level = levelOf(heap.amount, whose);
  // For the others' piles the level doubles as the rank, so their height and picture change
  // together.
  const int rank = isOwn ? ChipStack::ranksOf(heap.amount, session->slip.limits().chips, 1).front() : level;
  pile.show(level, rank, isOwn && !isPrize ? valueParse(heap.amount) : "");
  putAt(pile.node(), placeOf(isPrize ? *bankerSide_ : *spotOf(whose, heap)));
  lying_.push_back({pile, whose, heap});
  return pile;
}

void ChipPayout::removeAll(Whose whose) {
  (whose == Whose::Own ? ownPool_ : otherPool_).PushAll([](ChipPile& pile) { pile.node().hide(); });
  // The pool and lying_ are emptied together: an entry left here would refer to a pile that the
  // pool can hand out again.
  std::erase_if(lying_, [whose](const Lying& one) { return one.whose == whose; });
}

void ChipPayout::showOwnBet() {
  removeAll(Whose::Own);
  for (int area = 0; area < board().areaCount(); ++area) {
    const Heap heap{.area = area, .amount = session->slip.amount(area)};
    if (spotOf(Whose::Own, heap)) lay(Whose::Own, heap, false);
  }
}

void ChipPayout::initBetData(const JSON& tableBets) {
  removeAll(Whose::Others);
  for (const Heap& heap : readOthers(tableBets)) {
    if (spotOf(Whose::Others, heap)) lay(Whose::Others, heap, false);
  }
}

void ChipPayout::cleanTableCoin() {
  removeAll(Whose::Own);
  initBetData(nullptr);
}

// ---- the payout

bool ChipPayout::hasWon(const Lying& one) const { return std::ranges::count(winAreas_, one.heap.area) > 0; }

void ChipPayout::flyAway(const Lying& one, const Node& target, double seconds) {
  TweenPosition::begin(one.pile->node(), placeOf(target), seconds);
  TweenAlpha::begin(one.pile->node(), 0, seconds);
}

void ChipPayout::playPayAnimation(std::vector<int> winAreas, std::function<void()> onAfterPayShow) {
  winAreas_ = std::move(winAreas);
  onAfterPayShow_ = std::move(onAfterPayShow);
  board().showWinArea(winAreas_, false);
  session->watch.after(playPayCoinWaitTime, [this] { playMoveBetOutEvent(); });
}

void ChipPayout::playMoveBetOutEvent() {
  // With nothing to sweep, which includes an empty board, this step is left out along with its
  // sound and its wait.
  if (std::ranges::all_of(lying_, [this](const Lying& one) { return hasWon(one); })) return playMoveWinInEvent();
  for (const Lying& one : lying_) {
    if (!hasWon(one)) flyAway(one, *bankerSide_, flightTime);
  }
  playSE(chipBackSound_);
  session->watch.after(flightTime, [this] { playMoveWinInEvent(); });
}

void ChipPayout::playMoveWinInEvent() {
  // lay appends to lying_, so a loop over lying_ itself would be invalidated and would also meet
  // the new prizes. The copy holds the bets alone.
  std::vector<Lying> winners = lying_;
  std::erase_if(winners, [this](const Lying& one) { return !hasWon(one); });
  for (const Lying& bet : winners) {
    const Vec3 beside = bet.pile->node().position() + winCoinFix_vec_ * (bet.whose == Whose::Own ? 1 : 0.5f);
    TweenPosition::begin(lay(bet.whose, bet.heap, true).node(), beside, flightTime);
  }
  // Without winners the callback comes after 0.5 + 0.15 = 0.65 seconds. With winners it takes 0.8
  // to the next step and 0.5 more for the flight out.
  if (winners.empty()) return void(session->watch.after(flightTime + restTime, onAfterPayShow_));
  session->watch.after(flightTime, [this] { playSE(chipInSound_); });
  session->watch.after(flightTime + 2 * restTime, [this] { playMoveWinOutEvent(); });
}

void ChipPayout::playMoveWinOutEvent() {
  playSE(chipBackSound_);
  // A prize has the area of its bet, so hasWon sends both off. The losers are still listed, as
  // flyAway doesn't remove them, and are passed over here.
  for (const Lying& one : lying_) {
    if (hasWon(one)) flyAway(one, one.whose == Whose::Own ? *playerSide_ : *othersSide_, flightTime);
  }
  session->watch.after(flightTime, onAfterPayShow_);
}
