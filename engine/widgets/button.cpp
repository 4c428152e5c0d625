/*
 * Paints a sprite and a label from one state. Touches lead through `handlingChanged` to
 * `setState`; that, `setLook` and `created` end in `apply`, which works out colour and picture
 * afresh from `looks_`. `created` fills the normal look, on which the other states fall back.
 */
#include "engine/widgets/button.h"

#include "engine/drawing/giving_way.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/touches.h"

namespace {

// "button_gold" is pressed down as "button_gold_down", where somebody has drawn that.
std::string pressedDown(const Sprite& sprite, const std::string& picture) {
  const std::string down = picture + "_down";
  const auto drawn = engine().pictures().names(down, sprite.node().bundle(), sprite.atlas());
  return std::ranges::find(drawn, down) == drawn.end() ? "" : down;
}

}  // namespace

void Button::describe(ClassTable<Button>& table) {
  table.base<TouchArea>()
      .field("sprite", &Button::sprite)
      .field("label", &Button::label)
      .field("sound", &Button::sound)
      .field("normal", &Button::lookOf<Normal>, &Button::setLookOf<Normal>)
      .field("hover", &Button::lookOf<Hover>, &Button::setLookOf<Hover>)
      .field("pressed", &Button::lookOf<Pressed>, &Button::setLookOf<Pressed>)
      .field("disabled", &Button::lookOf<Disabled>, &Button::setLookOf<Disabled>)
      .operation("setState", &Button::setState)
      .operation("setUsable", &Button::setUsable);
}

void Button::created() {
  if (!sprite) sprite = node().get<Sprite>();
  // Read before the first `apply`, which overwrites the sprite's own colour.
  if (sprite && !looks_[Normal].colour) looks_[Normal].colour = sprite->colour();
  if (sprite && looks_[Normal].picture.empty()) looks_[Normal].picture = sprite->picture();
  apply();
}

void Button::setState(State state) {
  // Values outside the four would index past `looks_`. Leaving early for the same state also keeps
  // `press` and `release` in pairs.
  if (state_ == state || state < Normal || state > Disabled) return;
  if (state == Pressed) GivingWay::press(node());
  if (state_ == Pressed) GivingWay::release(node());
  state_ = state;
  apply();
  stateChanged(state);
}

void Button::setLook(State state, Look look) {
  looks_[state] = std::move(look);
  apply();
}

void Button::setUsable(bool usable) {
  setEnabled(usable);
  // The way out of Disabled, which `handlingChanged` never leaves.
  setState(usable ? Normal : Disabled);
}

Colour Button::colour(State state) const {
  static constexpr std::array brightness{1.0f, 1.0f, 0.8f, 0.5f};
  if (looks_[state].colour) return *looks_[state].colour;
  // A normal colour of 1, 0.5, 0 gives 0.8, 0.4, 0 when pressed; alpha stays.
  const float shade = brightness[state];
  return looks_[Normal].colour.value_or(Colour()) * Colour{shade, shade, shade, 1};
}

void Button::apply() {
  const Colour normal = colour(Normal);
  Colour now = colour(state_);
  std::string picture = looks_[state_].picture;
  if (state_ == Pressed && sprite && picture.empty()) {
    picture = pressedDown(*sprite, looks_[Normal].picture);
    // A picture drawn for the pressed state shows the press itself, so the default darkening is
    // left out.
    if (!picture.empty() && !looks_[Pressed].colour) now = normal;
  }
  if (picture.empty()) picture = looks_[Normal].picture;
  if (sprite) {
    sprite->setColour(now);
    if (!picture.empty()) sprite->setPicture(picture);
  }
  if (!label) return;
  // A colour other than the last tint was set from outside and becomes the label's own. Without
  // this check each tint would build on the one before.
  if (label->colour() != tinted_) labelColour_ = label->colour();
  // A channel that is 0 in the normal colour leaves the label's as it is, instead of dividing by
  // 0.
  const auto share = [](float part, float of) { return of > 0 ? part / of : 1; };
  tinted_ = labelColour_ * Colour{share(now.r, normal.r), share(now.g, normal.g), share(now.b, normal.b),
                                  share(now.a, normal.a)};
  label->setColour(tinted_);
}

void Button::touchMoved(const Touch& touch) {
  left_ = !covers(touch.at);
  handlingChanged();
}

void Button::touchClicked(const Touch&) {
  if (sound) engine().sounds().playControl(sound);
}

void Button::handlingChanged() {
  // Forgotten once the press ends, or the next one would start as if the finger had slid off.
  if (!isPressed()) left_ = false;
  if (state_ != Disabled) setState(isPressed() && !left_ ? Pressed : isHovered() ? Hover : Normal);
}
