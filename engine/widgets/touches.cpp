/*
 * Once a frame, handOut drops the touches that had already ended, hands the queued events on in
 * order, then looks for long presses and for the area under the mouse. A press creates a touch on
 * the topmost area, which gets its moves and its release unless a scroll view takes over. Keys and
 * text go to the focused input; without one, first presses of keys are kept as bits until the
 * fixed step ends.
 */
#include "engine/widgets/touches.h"

#include "engine/base/log.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/widgets/input.h"
#include "engine/widgets/scroll_view.h"

namespace {

// How far a finger trembles, in pixels of the design: where nothing scrolls even a careless tap counts.
constexpr float trembling = 40, tremblingOnLists = 12;
constexpr double longPress = 0.5;

// What a handler throws ends that handler alone.
template <class Act> void guarded(Act act) {
  try {
    act();
  } catch (const std::exception& error) {
    logError("what followed a touch or key has failed: ", error.what());
  }
}

}  // namespace

std::optional<Key> keyNamed(std::string_view name) {
  static const std::unordered_map<std::string_view, Key> keys{
      {"Escape", Key::Back},  {"AC Back", Key::Back},        {"Return", Key::Return}, {"Keypad Enter", Key::Return},
      {"Space", Key::Space},  {"Backspace", Key::Backspace}, {"Delete", Key::Delete}, {"Left", Key::Left},
      {"Right", Key::Right},  {"Up", Key::Up},               {"Down", Key::Down},     {"Home", Key::Home},
      {"End", Key::End},      {"A", Key::A},                 {"C", Key::C},           {"V", Key::V},
      {"X", Key::X}};
  const auto found = keys.find(name);
  return found == keys.end() ? std::nullopt : std::optional(found->second);
}

TouchArea* Touches::areaAt(Vec2 point) const {
  const auto& entries = engine().screen().order().entries();
  // Going backwards through the drawing order meets the topmost region first. The first that
  // covers the point decides: if it is no touch area the answer is null, and nothing below it is
  // tried.
  for (auto entry = entries.rbegin(); entry != entries.rend(); ++entry) {
    if (!entry->widget && entry->region->covers(point)) return dynamic_cast<TouchArea*>(entry->region);
  }
  return nullptr;
}

std::optional<Rect> Touches::typingPlace() const {
  const Input* input = focus();
  return input ? std::optional(input->typingPlace()) : std::nullopt;
}

Input* Touches::focus() const { return focus_.get(); }

void Touches::setFocus(Input* input) {
  if (focus_ == input) return;
  // The focus changes before either input is told, so both already find the new one when they ask.
  const Ref<Input> before = std::exchange(focus_, input);
  if (before) before->focusMoved();
  if (input) input->focusMoved();
}

// ---- handing out

void Touches::handOut() {
  // Taken before the erasing below, so that touches which ended in the last frame still count.
  lastCount_ = count();
  std::erase_if(touches_, [](const Touch& touch) { return !touch.isDown; });
  // The queue is emptied before the first event is handled, so whatever a handler reports waits
  // for the next frame.
  for (const auto& event : std::exchange(events_, {})) {
    guarded([&] { std::visit([this](const auto& one) { take(one); }, event); });
  }
  guarded([this] { findLongPresses(); });
  guarded([this] { findHovered(); });
}

void Touches::endFixedStep() {
  pressed_ = false;
  pressedKeys_ = 0;
}

void Touches::take(const Moved& event) {
  if (event.kind == Moved::ReleaseAll) {
    for (Touch& touch : touches_) {
      // Marked as dragged so that its end makes no click. Each touch has its own guard, so one
      // failing handler doesn't leave the others down.
      touch.dragged = true;
      guarded([&] { end(touch); });
    }
    return;
  }
  const Vec2 at = engine().screen().toDesign(event.pixel);
  if (event.finger == mouse) mouse_ = at;
  const auto found = std::find_if(touches_.begin(), touches_.end(),
                                  [&](const Touch& touch) { return touch.finger == event.finger; });
  const bool isDown = found != touches_.end() && found->isDown;
  // A release first moves the touch to its final place, because the end asks which area lies
  // there. A press by a finger that is still down ends its old touch the same way, and the old
  // entry goes before a new one is made.
  if (isDown) move(*found, at);
  if (isDown && event.kind != Moved::Move) end(*found);
  if (event.kind != Moved::Press) return;
  if (found != touches_.end()) touches_.erase(found);
  begin(event.finger, at);
}

void Touches::begin(int finger, Vec2 at) {
  pressed_ = true;
  TouchArea* area = areaAt(at);
  touches_.push_back({.finger = finger, .at = at, .from = at, .since = engine().clock().realTime(), .area = area});
  // The focus is taken away before the new area hears of the touch, so a focus that the area sets
  // in answer is kept.
  if (focus_ && area != focus_.get()) setFocus(nullptr);
  if (!area) return;
  ScrollView* list = area->scrollView();
  touches_.back().dragged = list && list->halt();
  area->begin(touches_.back());
}

void Touches::move(Touch& touch, Vec2 at) {
  if (touch.at == at) return;
  touch.at = at;
  const Vec2 way = at - touch.from;
  const float length = Vec3(way).length();
  // The way counts from where the touch began. After 20 pixels a list that can follow takes over;
  // without one the touch can still click until it has gone more than 40.
  if (length > trembling) touch.dragged = true;
  if (touch.area && !touch.scrolls && length > tremblingOnLists) scroll(touch, touch.area->scrolledBy(way));
  if (touch.area) touch.area->move(touch);
}

// From here on the list follows the finger, and what it began on is let go.
void Touches::scroll(Touch& touch, ScrollView* list) {
  if (!list) return;
  // Set before the list hears of the touch, since a scroll view ignores moves of a touch that
  // doesn't scroll.
  touch.scrolls = touch.dragged = true;
  if (touch.area == list) return;
  touch.area->end(touch, false);
  touch.area = list;
  list->begin(touch);
}

void Touches::end(Touch& touch) {
  if (!touch.isDown) return;
  touch.isDown = false;
  // Besides being neither dragged nor held, a click needs its own area to be topmost under the
  // finger at the end.
  if (touch.area) touch.area->end(touch, !touch.dragged && !touch.held && areaAt(touch.at) == touch.area.get());
}

void Touches::take(const Wheeled& event) {
  const TouchArea* area = areaAt(engine().screen().toDesign(event.pixel));
  ScrollView* list = area ? area->scrollView() : nullptr;
  while (list && !list->canMove()) list = list->outer();
  if (list) list->roll(event.notches);
}

void Touches::take(const KeyPress& event) {
  if (focus_) focus_->handle(event);
  else if (!event.repeated) pressedKeys_ |= 1u << static_cast<int>(event.key);
}

void Touches::take(const Typed& event) {
  if (!focus_) return;
  if (event.unfinished) focus_->compose(event.text);
  else focus_->type(event.text);
}

void Touches::findLongPresses() {
  const double now = engine().clock().realTime();
  for (Touch& touch : touches_) {
    if (!touch.isDown || touch.dragged || touch.held || now - touch.since < longPress) continue;
    if (!touch.area || !touch.area->isActive() || !touch.area->longPress) continue;
    // Set before the listeners run, so a touch gives one long press and no click, even if a
    // listener throws.
    touch.held = true;
    touch.area->longPress();
  }
}

void Touches::findHovered() {
  // Looked up each frame and not just on moves, so an area that appears under a resting mouse is
  // found too.
  TouchArea* area = mouse_ ? areaAt(*mouse_) : nullptr;
  if (hovered_ == area) return;
  const Ref<TouchArea> left = std::exchange(hovered_, area);
  if (left) left->hover(false);
  if (hovered_) hovered_->hover(true);
}
