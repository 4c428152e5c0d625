/*
 * Plays the dealing and turning of a round's cards as a chain of animations and callbacks.
 * showCardFace lists the turns, and now_ walks through them: beginTurn leads to startModelPlay,
 * the squeeze, onCheckCardDone and checkNextCard, which begins the next turn or ends the show.
 * Points, announcements and labels all read the current turn, so turns_ and now_ must be set
 * before any of them runs.
 */
#include "table_games/cards/card_reveal.h"

#include "engine/motion/tweens.h"
#include "table_games/cards/card_hand.h"
#include "table_games/cards/card_scene.h"
#include "table_games/cards/card_squeeze.h"
#include "table_games/cards/card_table.h"

using LabelState = CardTable::LabelState;

namespace {

constexpr std::array<int, 2> sides{CardAreas::Player, CardAreas::Banker};
constexpr double stageTime = 0.3;

}  // namespace

void CardReveal::describe(ClassTable<CardReveal>& table) {
  table.field("playerHand", &CardReveal::playerHand_)
      .field("bankerHand", &CardReveal::bankerHand_)
      .field("squeeze", &CardReveal::squeeze_)
      .field("shoe", &CardReveal::shoe_)
      .field("discards", &CardReveal::discards_)
      .field("burnt", &CardReveal::burnt_)
      .field("veil", &CardReveal::veil_)
      .field("playerSeat", &CardReveal::playerSeat_)
      .field("bankerSeat", &CardReveal::bankerSeat_)
      .field("aside", &CardReveal::aside_)
      .operation("playCardFlapAudio", &CardReveal::playCardFlapAudio)
      .operation("movePlayerCardIn", &CardReveal::movePlayerCardIn)
      .operation("moveBankerCardIn", &CardReveal::moveBankerCardIn)
      .operation("playCheckTargetOS", &CardReveal::playCheckTargetOS)
      .operation("onPlayTargetOS", &CardReveal::onPlayTargetOS)
      .operation("onPlayNowCount", &CardReveal::onPlayNowCount)
      .operation("checkPairCard", &CardReveal::checkPairCard);
}

CardHand& CardReveal::hand(int side) const { return side == CardAreas::Banker ? *bankerHand_ : *playerHand_; }
// The smallest hand that the game allows is what each side gets before any third card.
int CardReveal::firstCards() const { return scene().session().reader.game.fewestCards; }

void CardReveal::cleanTable(bool keepTwoCardOnTable) {
  for (const int side : sides) hand(side).showBacks(keepTwoCardOnTable ? firstCards() : 0);
}

void CardReveal::stop() {
  ShowStep::stop();
  // Without this the timer of a card already lifted would open the squeeze after the stop.
  lifted_.cancel();
  squeeze_->stop();
  burnt_->hide();
  // Zero seconds, so the seats and the veil don't glide back.
  setStage(false, 0);
}

// ---- dealing

void CardReveal::playLicensing(int round, Next onlicensingDone) {
  for (const int side : sides) hand(side).sweep(*discards_);
  burnt_->show();
  play(round == 0 ? "throwSixCards" : "throwOneCard", [this, onlicensingDone] { doLicensing(onlicensingDone); });
}

void CardReveal::doLicensing(const Next& done) {
  burnt_->hide();
  // The lambda copies done, since the reference need not live until the animation ends.
  play("licensing", [this, done] {
    // Lays the backs anew, so the hands are in order whatever the animation has left.
    cleanTable(true);
    done();
  });
}

void CardReveal::movePlayerCardIn(int place) { moveCardIn(CardAreas::Player, place); }
void CardReveal::moveBankerCardIn(int place) { moveCardIn(CardAreas::Banker, place); }

void CardReveal::moveCardIn(int side, int place) {
  playCardFlapAudio();
  hand(side).deal(place, *shoe_);
}

// ---- turning

void CardReveal::showCardFace(const CardDeal& deal, Next onCheckingDone) {
  deal_ = deal;
  onCheckingDone_ = std::move(onCheckingDone);
  turns_.clear();
  // First cards come side by side, third cards last. With two first cards and two full hands the
  // order is player 0, 1, banker 0, 1, player 2, banker 2. A hand without a third card gets no
  // turn for it.
  for (const int side : sides) {
    for (int place = 0; place < firstCards(); ++place) turns_.push_back({side, place});
  }
  for (const int side : sides) {
    if (std::ssize(deal.of(side)) > 2) turns_.push_back({side, 2});
  }
  now_ = 0;
  // Only the first cards lie there as backs; a third card stays hidden until checkDrawThirdCard
  // brings it in.
  cleanTable(true);
  setStage(true, stageTime);
  beginTurn();
}

void CardReveal::beginTurn() {
  // Only a side's first card has the opening animation. Its second goes straight to the squeeze,
  // and a place beyond the first cards must be drawn before that.
  if (turn().place == 0) play("startCheckTargetPoker", [this] { startModelPlay(); });
  else if (turn().place < firstCards()) startModelPlay();
  else checkDrawThirdCard();
}

void CardReveal::playCheckTargetOS() {
  if (firstCards() > 1) announce("begins");
  targetCards(turn().side);
  const bool isBanker = turn().side == CardAreas::Banker;
  scene().table().setStateLabelSprite(isBanker ? LabelState::BANKER_CHECK : LabelState::PLAYER_CHECK);
}

void CardReveal::checkDrawThirdCard() {
  announce("draws");
  targetCards(turn().side);
  const bool isBanker = turn().side == CardAreas::Banker;
  scene().table().setStateLabelSprite(isBanker ? LabelState::BANKER_THIRD : LabelState::PLAYER_THIRD);
  hand(turn().side).centreScore();
  moveCardIn(turn().side, turn().place);
  play("drawThird", [this] { startModelPlay(); });
}

void CardReveal::startModelPlay() {
  hand(turn().side).lift(turn().place, squeeze_->node());
  // Waits as long as the lift takes, so the squeeze opens when the card has arrived. The handle is
  // kept for stop.
  lifted_ = after(CardHand::liftTime, [this] {
    const int card = deal_.of(turn().side).at(static_cast<std::size_t>(turn().place));
    squeeze_->initPokerFace(card, [this] { onCheckCardDone(); });
  });
}

void CardReveal::onCheckCardDone() {
  const int card = deal_.of(turn().side).at(static_cast<std::size_t>(turn().place));
  hand(turn().side).turnUp(turn().place, card, points());
  playCardFlapAudio();
  // With two first cards, place 0 goes straight on, while places 1 and 2 play the animation first.
  // In a game of one card, place 0 plays it too.
  if (turn().place + 1 < firstCards()) checkNextCard();  // half a hand is not announced
  else play("checkingCardDone", [this] { checkNextCard(); });
}

void CardReveal::checkNextCard() {
  if (now_ + 1 < turns_.size()) {
    // now_ moves only when another turn exists, so turn() stays valid after the last one.
    ++now_;
    return beginTurn();
  }
  targetCards(std::nullopt);
  setStage(false, stageTime);
  scene().table().setStateLabelSprite(LabelState::EMPTY);
  // Comes last, when the light, the seats and the label are already set back, so the receiver
  // finds the table ready.
  onCheckingDone_();
}

// ---- what is said and shown meanwhile

int CardReveal::points() const {
  // Counts only the cards turned so far: at place 1 the first two, even if a third is to come. The
  // hand must have that many, which holds because turns_ lists a third place only for a hand of
  // three.
  const auto count = static_cast<std::size_t>(turn().place) + 1;
  return scene().session().reader.points(std::span(deal_.of(turn().side)).first(count));
}

void CardReveal::announce(const char* what) const { playSound(std::string(CardAreas::key(turn().side)) + "_" + what); }

void CardReveal::onPlayTargetOS() {
  if (turn().place > 0) scene().table().setStateLabelSprite(LabelState::EMPTY);
  announce("has");
}

void CardReveal::onPlayNowCount() { playSound("count_" + std::to_string(points())); }

void CardReveal::checkPairCard() {
  // The pair is the server's word and is not worked out from the cards. Place 1 completes it, so a
  // third card doesn't announce it again.
  const bool hasPair = turn().side == CardAreas::Banker ? deal_.result.bankerPair : deal_.result.playerPair;
  if (turn().place == 1 && hasPair) announce("pair");
}

void CardReveal::targetCards(std::optional<int> side) {
  // Without a side the test is false for both hands, which lights them again.
  for (const int one : sides) hand(one).setDimmed(side && side != one);
}

// The table darkens, and both hands make room.
void CardReveal::setStage(bool isSet, double seconds) {
  // The seats' home is position zero. An aside_ of (80, 10) sends the banker to (80, 10) and the
  // player to (−80, 10), so one value moves them apart.
  const Vec3 way = isSet ? aside_ : Vec3{};
  TweenAlpha::begin(*veil_, isSet ? 1 : 0, seconds);
  TweenPosition::begin(*bankerSeat_, way, seconds);
  TweenPosition::begin(*playerSeat_, {-way.x, way.y, 0}, seconds);
}
