/*
 * Shows the five cards on the table and takes the player's holds. A round calls start twice:
 * isFirst chooses the deal, which opens all cards and ends with dealt, and later the draw, which
 * turns over what was replaced. Between them SetHoldCards changes the holds until lockHolds ends
 * that. The hand itself lives in PokerData; the table keeps only the cards it shows and a copy of
 * the locked holds.
 */
#include "slot/kit/poker/poker_table.h"

#include "lobby/top_bar/top_ui.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/poker/poker_card.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot/kit/scene/slot_sounds.h"

using poker::handSize;

void PokerTable::describe(ClassTable<PokerTable>& table) {
  table.field("cards", &PokerTable::cards_)
      .field("dealGap", &PokerTable::dealGap_)
      .field("two", &PokerTable::two_)
      .field("holdNotes", &PokerTable::holdNotes_)
      .field("holdColour", &PokerTable::holdColour_)
      .operation("SetHoldCards", &PokerTable::SetHoldCards);
}

PokerData::Hand& PokerTable::hand() const { return dynamic_cast<PokerData&>(scene_->data()).currentData; }
// Clips are played at this speed and waits divided by it, so they stay in step: with two_ at 2, a
// turn takes 0.12 s. It must not be zero.
double PokerTable::speed() const { return scene_->bar().GodSpeed() ? two_ : 1; }

void PokerTable::show(const std::vector<int>&) {
  // Stops a deal or draw under way, which would otherwise go on opening cards after the reset.
  stopRoutines();
  takesHolds_ = false;
  for (const auto& card : cards_) card->reset();
}

void PokerTable::start(const SpinData&) { run(hand().isFirst ? deal() : openReplaced(), Follow::GameTime); }

void PokerTable::open(int place) {
  // Kept so that openReplaced can compare it with the hand after the draw.
  plate_[place] = hand().reels[place];
  cards_.at(place)->open(plate_[place], speed());
  scene_->sounds().playStop(scene_->bar().GodSpeed() ? "poker_open_fast" : "poker_open");
}

// ---- the deal

Routine PokerTable::deal() {
  co_await seconds(PokerCard::turnSeconds / speed());  // the last hand may still be leaving
  canStop();
  for (int place = 0; place < handSize; ++place) {
    open(place);
    // After the last card the wait is a full turn, so the hold marks appear only once it lies
    // open.
    const double gap = place + 1 < handSize ? dealGap_ : PokerCard::turnSeconds;
    co_await seconds(gap / speed());
  }
  for (int place = 0; place < handSize; ++place) showHold(place);
  // Must be set before dealt(), whose listener asks whether holds are taken and would otherwise
  // not draw.
  takesHolds_ = true;
  atRest();
  dealt();
}

void PokerTable::showHold(int place) {
  PokerCard& card = *cards_.at(place);
  // Clears the old mark first, so the same call serves for setting a hold and for letting go.
  card.unmark();
  card.setHeld(hand().holdArr[place]);
  if (hand().holdArr[place]) card.frame(holdColour_, false);
}

bool PokerTable::isPlayedByHand() const {
  return scene_->bar().getNowPlayType() == PlayType::NORMAL && !scene_->bar().isReplay;
}

void PokerTable::SetHoldCards(int index) {
  // Holds can change only between deal and draw, and not in auto-play or a replay, where the
  // suggested ones stand.
  if (!takesHolds_ || !isPlayedByHand() || index < 0 || index >= handSize) return;
  bool& isHeld = hand().holdArr[index];
  isHeld = !isHeld;
  showHold(index);
  if (holdNotes_) scene_->sounds().playStop("poker_note_" + std::to_string(index));
  else scene_->sounds().playStop(isHeld ? "poker_hold" : "poker_let_go");
}

std::string PokerTable::lockHolds() {
  takesHolds_ = false;
  // A copy, because the draw's reply overwrites the hand's holds with the winning cards before
  // openReplaced needs them.
  holdArr_ = hand().holdArr;
  std::string holdStr;
  for (const bool isHeld : holdArr_) holdStr += isHeld ? '1' : '0';
  return holdStr;
}

// ---- the draw

// A held card that the server has replaced all the same turns over too: the table shows the hand that was paid.
Routine PokerTable::openReplaced() {
  std::vector<int> replaced;
  for (int place = 0; place < handSize; ++place) {
    // A card stays only if it was held and is the same in the new hand; one that was not held
    // turns over even if its code comes back.
    if (holdArr_[place] && plate_[place] == hand().reels[place]) continue;
    replaced.push_back(place);
    cards_.at(place)->close(speed());
  }
  // All replaced cards close together, then open one by one: three at normal speed take 0.24 + 3 ×
  // 0.24 = 0.96 s. With none replaced there is no wait.
  const double turn = PokerCard::turnSeconds / speed(), closing = replaced.empty() ? 0 : turn;
  co_await seconds(closing);
  for (const int place : replaced) {
    open(place);
    co_await seconds(turn);
  }
  // Removes the hold marks, so that frameHand can mark the winners alone.
  for (const auto& card : cards_) card->unmark();
  const SpinParser& data = scene_->data();
  if (data.haveJpPrize && !scene_->bar().isReplay) topUI().startJpGame(data.jpPrize.JPZero, data.jpPrize.JPOne);
  atRest();
}

void PokerTable::frameHand(Colour colour, bool blinks) {
  for (int place = 0; place < handSize; ++place) {
    // After the draw holdArr means the winning cards, so the rest go dark.
    if (hand().holdArr[place]) cards_.at(place)->frame(colour, blinks);
    else cards_.at(place)->setDark(true);
  }
}

void PokerTable::steadyFrames() {
  for (const auto& card : cards_) card->steadyFrame();
}

Routine PokerTable::wave() {
  constexpr double gap = 0.06;
  for (int place = 0; place < handSize; ++place) {
    // Cards outside the hand are skipped without a pause, so the wave has no gaps.
    if (!hand().holdArr[place]) continue;
    cards_.at(place)->hop();
    co_await seconds(gap / speed());
  }
}

void PokerTable::darken() {
  for (const auto& card : cards_) card->setDark(true);
}

void PokerTable::CardsLiveAni() {
  for (const auto& card : cards_) {
    card->unmark();
    // Does nothing for cards already face down. deal() begins with a wait of one turn, so this
    // clip can end first.
    card->close(speed());
  }
}
