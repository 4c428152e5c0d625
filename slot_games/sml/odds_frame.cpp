/*
 * Moves a position to and fro between three places, rests it on a chosen one and lays a node over
 * it. FrameSwing is the motion alone, paced by its ticker. SML_DynamicFrame advances two of them
 * in step(), board and gamble, but places the node by one. Init() must come first, since the
 * methods that start a swing read settings_. StartMove() stores the level, and the swing goes on
 * until CanStop() hands it over as the goal.
 */
#include "slot_games/sml/odds_frame.h"

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "slot_games/sml/board_settings.h"

#include <algorithm>

void FrameSwing::start(const std::vector<double>& table) {
  startSteady(table.front(), table);
  state_ = State::Start;
}

void FrameSwing::startSteady(double interval, const std::vector<double>& table) {
  table_ = table;
  ticker_.setInterval(interval);
  state_ = State::Move;
  finalIDX_.reset();
  rateIDX_ = 0;
}

void FrameSwing::stopOn(int target) {
  if (!finalIDX_) finalIDX_ = std::clamp(target, 0, 2);
}

void FrameSwing::advance(double seconds) {
  if (!isMoving()) return;
  for (int steps = ticker_.advance(seconds); steps > 0 && isMoving(); --steps) swing();
}

bool FrameSwing::isBeforeTarget() const { return finalIDX_ == position + (goesUp_ ? 1 : -1); }

// Slowing down reads the table backwards. With 6 entries, the swing that finds the target next
// takes entry 5, and 5 more swings reach entry 0 and halt: 4 of them make a full round, the fifth
// lands on the target. A length that breaks the rule in the header could rest it elsewhere.
void FrameSwing::swing() {
  if (position != 1) goesUp_ = position == 0;
  position += goesUp_ ? 1 : -1;
  // Turned again at the ends, so that isBeforeTarget() looks along the coming swing.
  if (position != 1) goesUp_ = position == 0;
  if (state_ != State::Stop && isBeforeTarget()) {
    state_ = State::Stop;
    rateIDX_ = table_.size();
  }

  if (state_ == State::Start) {
    ticker_.setInterval(table_[rateIDX_++]);
    if (rateIDX_ == table_.size()) state_ = State::Move;
  } else if (state_ == State::Stop) {
    ticker_.setInterval(table_[--rateIDX_]);
    if (rateIDX_ == 0) halt();
  }
}

// ---- on the screen

void SML_DynamicFrame::describe(ClassTable<SML_DynamicFrame>& table) {
  table.field("obj", &SML_DynamicFrame::obj_)
      .field("pos", &SML_DynamicFrame::pos_)
      .field("gamblePos", &SML_DynamicFrame::gamblePos_);
}

void SML_DynamicFrame::Init(const BoardSettings& settings) {
  settings_ = &settings;
  GambleEnd();
  board_.halt();
  board_.position = engine().random().whole(0, 3);
}

void SML_DynamicFrame::BarShine() { board_.startSteady(settings_->frameBarRate, settings_->frameRate); }

void SML_DynamicFrame::StartMove(int level) {
  level_ = level;
  board_.start(settings_->frameRate);
}

void SML_DynamicFrame::GambleStartMove() {
  isGamble_ = true;
  gamble_.startSteady(settings_->gambleWaitClickRate, settings_->gambleRunRate);
}

void SML_DynamicFrame::GambleEnd() {
  isGamble_ = false;
  gamble_.halt();
}

void SML_DynamicFrame::step() {
  constexpr float aside = 0.5f;
  board_.advance(engine().clock().frameTime());
  gamble_.advance(engine().clock().frameTime());
  const Node& place = isGamble_ ? *gamblePos_.at(gamble_.position) : *pos_.at(board_.position);
  obj_->setPosition(place.position());
  obj_->setSize(place.size());
  for (const Ref<Node>& column : pos_) column->setAlpha(column.get() == &place ? 1 : aside);
}
