/*
 * Draws playing cards and turns them over. PokerFace turns a card code into pictures, PokerExample
 * fills a fixed row of faces once at its start, and PokerCard puts a face on a body whose clips
 * open, close and hop. PokerCard remembers whether it is open, so that closing twice plays one
 * clip.
 */
#include "slot/kit/poker/poker_card.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tweens.h"
#include "slot/kit/poker/hand.h"

void PokerFace::describe(ClassTable<PokerFace>& table) {
  table.field("index", &PokerFace::index_)
      .field("joker", &PokerFace::joker_)
      .field("rank", &PokerFace::rank_)
      .field("suit", &PokerFace::suit_)
      .field("figure", &PokerFace::figure_)
      .field("black", &PokerFace::black_)
      .field("red", &PokerFace::red_);
}

void PokerFace::show(int card) {
  joker_->setShown(card == poker::joker);
  index_->setShown(card != poker::joker);
  // The joker's code 52 would give suit 4, which does not exist, so the index pieces are left as
  // they were while hidden.
  if (card == poker::joker) return;
  // Code 24 gives rank 24 % 13 + 1 = 12 and suit 24 / 13 = 1, a red queen with a court picture.
  // The ace, rank 1, shows its suit as figure.
  const std::string rank = std::to_string(poker::rankOf(card)), suit = std::to_string(poker::suitOf(card));
  rank_->setPicture("poker_rank_" + rank);
  // In the order ♠ ♥ ♣ ♦ the even suits are black.
  rank_->setColour(poker::suitOf(card) % 2 == 0 ? black_ : red_);
  suit_->setPicture("poker_suit_" + suit);
  figure_->setPicture(poker::rankOf(card) >= poker::jack ? "poker_court_" + rank : "poker_suit_" + suit);
}

void PokerExample::describe(ClassTable<PokerExample>& table) {
  table.field("cards", &PokerExample::cards_).field("faces", &PokerExample::faces_);
}

void PokerExample::started() {
  // The shorter list sets the limit, so surplus cards or faces are passed over.
  for (std::size_t place = 0; place < std::min(cards_.size(), faces_.size()); ++place) {
    faces_[place]->show(cards_[place]);
  }
}

void PokerCard::describe(ClassTable<PokerCard>& table) {
  table.field("face", &PokerCard::face_)
      .field("body", &PokerCard::body_)
      .field("holdPoker", &PokerCard::holdPoker_)
      .field("shade", &PokerCard::shade_)
      .field("frame", &PokerCard::frame_);
}

void PokerCard::play(const char* clip, double speed) {
  // Each clip gets its own speed, so none inherits that of the clip before.
  body_->setSpeed(speed);
  body_->play(clip);
}

void PokerCard::open(int card, double speed) {
  isOpen_ = true;
  face_->show(card);
  play("open", speed);
}

void PokerCard::close(double speed) {
  if (std::exchange(isOpen_, false)) play("close", speed);
}

void PokerCard::reset() {
  // Cleared by hand, as no "close" clip plays; a later close() then does nothing.
  isOpen_ = false;
  unmark();
  play("down", 1);
}

void PokerCard::hop() { play("hop", 1); }
void PokerCard::setHeld(bool held) { holdPoker_->setShown(held); }
void PokerCard::setDark(bool dark) { shade_->setShown(dark); }

void PokerCard::frame(Colour colour, bool blinks) {
  frame_->setColour(colour);
  frame_->node().show();
  // A blink from an earlier frame ends here, before a new one may start.
  steadyFrame();
  if (blinks) frame_->node().get<TweenAlpha>()->play();
}

void PokerCard::steadyFrame() {
  Tween& blink = *frame_->node().get<TweenAlpha>();
  blink.stop();
  blink.restart();
}

void PokerCard::unmark() {
  setHeld(false);
  setDark(false);
  frame_->node().hide();
}
