/*
 * Turns three dials and draws the arrow, the animals and the strip from their angles. StartRoultte
 * and RollAni set the targets and mayBrake lets the arrow slow down; step() advances the dials,
 * releases the other two by the arrow's progress and calls the hooks as they land. OnScale starts
 * a timer that brings one animal forward until ResetPos ends it. Nodes are placed after the hooks,
 * so what a hook changes here shows in the same frame.
 */
#include "table_games/party_animal/table/pa_wheel.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/motion/tween.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

#include <numbers>

using namespace pa;
using State = SpinDial::State;

namespace {

constexpr double slotAngle = 360.0 / wheelSlots, signAngle = 360.0 / rollTypes;
constexpr double canStopRouFloatTime = 0.3;  // of the arrow's braking: then the wheel may brake too
constexpr double growTime = 0.5, moveTime = 0.7;

// Rounds to a step and wraps into 0 to count - 1, negative angles included: with 15 degrees and 24
// slots, -30 gives -2 and then 22, and 359 gives 24 and then 0.
int nearest(double angle, double step, int count) {
  return (static_cast<int>(std::lround(angle / step)) % count + count) % count;
}

float eased(double share) {
  share = std::clamp(share, 0.0, 1.0);
  return static_cast<float>(share * share * (3 - 2 * share));
}

Timeline& poseOf(const Node& animal) { return *animal.getInDescendants<Timeline>(); }

}  // namespace

void paWheel::describe(ClassTable<paWheel>& table) {
  table.field("ground", &paWheel::ground_)
      .field("disc", &paWheel::disc_)
      .field("arrow", &paWheel::arrow_obj_)
      .field("itemAnim", &paWheel::itemAnim_)
      .field("signs", &paWheel::signs_)
      .field("radius", &paWheel::radius_);
}

void paWheel::created() {
  for (int slot = 0; const auto& animal : itemAnim_) {
    animal->findDescendant("body")->get<Sprite>()->setPicture("animal_" + std::to_string(cellOfItem(slot++ % animals)));
  }
}

void paWheel::InitRou(bool keep) {
  const auto place = [keep](SpinDial& dial, double step, int count) {
    dial.rest(step * (keep ? nearest(dial.angle(), step, count) : engine().random().whole(0, count)));
  };
  place(arrow_, slotAngle, wheelSlots);
  place(wheel_, slotAngle, wheelSlots);
  place(strip_, signAngle, rollTypes);
  bounce().stop();
  bounce().restart();
  ResetPos();
}

// Tickets and slots count with the clock from the top.
void paWheel::StartRoultte(const paGameData::Prize& prize, bool isFirst) {
  // The wheel's target allows for the arrow's: for ticket 5 and item 8 the arrow goes to -75 and
  // the wheel to 45, and the 120 degrees between them are slot 8 in itemUnderArrow().
  arrow_.spin(-slotAngle * prize.StopColorPos, isFirst);
  wheel_.spin(slotAngle * (prize.itemOffsetPos - prize.StopColorPos), isFirst);
}

Tween& paWheel::bounce() const { return *signs_.front()->parent()->get<Tween>(); }

// Call it while the arrow spins: at rest its braked() is 1, and the next step would release the
// strip at once.
void paWheel::RollAni(int rollType) { strip_.spin(signAngle * rollType, true); }

int paWheel::ticketUnderArrow() const { return nearest(-arrow_.angle(), slotAngle, wheelSlots); }
int paWheel::itemUnderArrow() const {
  return nearest(wheel_.angle() - arrow_.angle(), slotAngle, wheelSlots) % animals;
}
int paWheel::rollType() const { return nearest(strip_.angle(), signAngle, rollTypes); }

void paWheel::OnScale(int slot) {
  winner_ = slot;
  winnerTime_ = 0;
  poseOf(*itemAnim_.at(static_cast<std::size_t>(slot))).play("cheer");
}

void paWheel::ResetPos() {
  winner_ = -1;
  for (const auto& animal : itemAnim_) {
    poseOf(*animal).play(engine().random().whole(0, 2) == 0 ? "bob" : "hop", engine().random().real());
  }
}

void paWheel::step() {
  turnDials(engine().clock().frameTime());
  moveWinner(engine().clock().frameTime());
  arrow_obj_->setAngle(static_cast<float>(arrow_.angle()));
  disc_->setAngle(static_cast<float>(wheel_.angle()));
  placeAnimals();
  placeStrip();
}

void paWheel::turnDials(double seconds) {
  const auto lands = [seconds](SpinDial& dial) {
    const bool turned = dial.state() != State::still;
    dial.advance(seconds);
    return turned && dial.state() == State::still;
  };
  // The three dials advance before any release or hook, so a dial released below can brake from
  // the next step on.
  const bool arrowLands = lands(arrow_), wheelLands = lands(wheel_), stripLands = lands(strip_);
  if (arrow_.braked() > 0) strip_.release();
  if (arrow_.braked() >= canStopRouFloatTime) wheel_.release();
  if (stripLands) bounce().play();
  if (arrowLands) OnArrFinish();
  if (wheelLands) OnRouFinish();
}

void paWheel::moveWinner(double seconds) {
  if (winner_ < 0) return;
  const double before = std::exchange(winnerTime_, winnerTime_ + seconds);
  // True in the one step that crosses the moment, however long the frame is; a long one can cross
  // both, in this order.
  const auto passes = [&](double moment) { return before < moment && winnerTime_ >= moment; };
  if (passes(growTime)) OnScaleOverMove();
  if (passes(growTime + moveTime)) OnPlayAnimalSound();
}

void paWheel::placeAnimals() {
  for (int slot = 0; const auto& animal : itemAnim_) {
    // With the wheel at 0, slot 0 is at the top, the back of the ellipse. There the sine is 1, the
    // scale 0.86 and the depth 52; at the front they are -1, 1.14 and 148.
    const double angle = (90 - slotAngle * slot + wheel_.angle()) * std::numbers::pi / 180;
    const auto back = static_cast<float>(std::sin(angle));
    const Vec2 place{radius_ * static_cast<float>(std::cos(angle)), radius_ * ground_->scale().y * back};
    const bool wins = slot++ == winner_;
    const float grown = wins ? eased(winnerTime_ / growTime) : 0;
    const float moved = wins ? eased((winnerTime_ - growTime) / moveTime) : 0;
    animal->setPosition(mix(place, Vec2{0, -30}, moved));
    animal->setScale(mix((1 - 0.14f * back) * (1 + 0.5f * grown), 2.6f, moved));
    // Even numbers, so that the second child, one higher, does not share a depth with another
    // animal's first.
    const int depth = wins ? 200 : 100 - static_cast<int>(back * 24) * 2;
    animal->child(0).setDepth(depth);
    animal->child(1).setDepth(depth + 1);
  }
}

void paWheel::placeStrip() {
  for (int sign = 0; const auto& picture : signs_) {
    // The remainder takes the short way round: with the strip at 359, sign 0 is 1 degree away and
    // not -359.
    const double away = std::remainder(signAngle * sign++ - strip_.angle(), 360) / signAngle;
    picture->setY(static_cast<float>(away) * picture->parent()->size().y);
  }
}
