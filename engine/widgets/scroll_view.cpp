#include "engine/widgets/scroll_view.h"

#include "engine/drawing/panel.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/centring.h"
#include "engine/widgets/touches.h"

namespace {

constexpr float glideTime = 0.5f;       // after this time a glide has lost two thirds of its speed
constexpr float springRate = 12;        // the higher, the harder
constexpr float stretch = 0.55f;        // share of a finger's way that the spring gives in to at first
constexpr float slowest = 10;           // pixels a second; below it everything stands
constexpr float fastest = 8000;
constexpr float catchable = 100;        // a finger stops a glide faster than this, and does nothing else
constexpr double sampled = 0.1;         // seconds that tell the speed of a finger
constexpr float notchLength = 90;       // of a mouse wheel

// What the finger has pulled beyond the end, and what the content follows of it. The window's length is never reached.
float followed(float pulled, float window) { return pulled * stretch * window / (pulled * stretch + window); }
float pulledFor(float shown, float window) {
  const float share = std::min(shown / window, 0.99f);
  return share * window / (1 - share) / stretch;
}

// The bounds of a node; a long text reaches over them.
Rect ownRoom(const Node& node) {
  const Rect bounds = node.bounds();
  auto* label = node.get<Label>();
  const float more = label ? std::max(0.0f, label->textSize().y - bounds.height) : 0;
  const float below = more == 0 ? 0 : more * (1 - static_cast<float>(label->verticalAlign()) / 2);
  return {bounds.x, bounds.y - below, bounds.width, bounds.height + more};
}

// The room that a node takes up, in pixels of its parent. A node without a size is as large as its shown children.
std::optional<Rect> extent(const Node& node) {
  std::optional<Rect> own;
  if (node.size() != Vec2{}) own = ownRoom(node);
  for (int i = 0; node.size() == Vec2{} && i < node.childCount(); ++i) {
    const auto child = node.child(i).isShown() ? extent(node.child(i)) : std::nullopt;
    if (!child) continue;
    if (!own) own = child;
    const float left = std::min(own->x, child->x), right = std::max(own->right(), child->right());
    const float bottom = std::min(own->y, child->y), top = std::max(own->top(), child->top());
    own = Rect{left, bottom, right - left, top - bottom};
  }
  if (!own) return own;
  return boundsOf(*own, Placement::of(node.position(), node.rotation(), node.scale()));
}

}  // namespace

std::span<const char* const> choiceNames(ScrollView::Direction) {
  static constexpr const char* names[] = {"vertical", "horizontal"};
  return names;
}

void ScrollView::describe(ClassTable<ScrollView>& table) {
  table.base<TouchArea>()
      .field("direction", &ScrollView::direction)
      .field("content", &ScrollView::content)
      .operation("toStart", &ScrollView::toStart);
}

void ScrollView::created() {
  if (!content && node().childCount() > 0) content = node().child(0);
}

// ---- where the content lies

Centring* ScrollView::centring() const { return content ? content->get<Centring>() : nullptr; }

// At rest nothing lies under the soft edges of the panel.
Rect ScrollView::window() const {
  const Panel* panel = node().get<Panel>();
  const Vec2 soft = panel && panel->clips() ? panel->softness() : Vec2{};
  return Rect::around(node().bounds().centre(), node().size() - soft * 2);
}

// Along its direction everything counts from the start: from the left, or from the top.
ScrollView::Measures ScrollView::measure() const {
  const Rect window = this->window();
  const Rect inside = (content ? extent(*content) : std::nullopt).value_or(window);
  if (direction == Direction::Horizontal) return {window.width, inside.x - window.x, inside.width};
  return {window.height, window.top() - inside.top(), inside.height};
}

ScrollView::Range ScrollView::range() const {
  if (const Centring* pages = centring(); pages && pages->first()) {
    return {centreOf(*pages->first()), centreOf(*pages->last())};
  }
  const Measures measures = measure();
  return {0, std::max(0.0f, measures.length - measures.window)};
}

float ScrollView::centreOf(const Node& child) const {
  const Measures measures = measure();
  const Rect window = this->window();
  const Vec3 scale = content->scale(), at = content->position();
  const Vec2 middle = extent(child).value_or(Rect{child.position().x, child.position().y, 0, 0}).centre();
  const float place = direction == Direction::Horizontal ? middle.x * scale.x + at.x - window.x
                                                         : window.top() - middle.y * scale.y - at.y;
  return place - measures.start - measures.window / 2;
}

void ScrollView::place() {
  if (!content) return;
  const float by = measure().start + offset_;
  content->setPosition(content->position() +
                       (direction == Direction::Horizontal ? Vec3(-by, 0) : Vec3(0, by)));
}

void ScrollView::setOffset(float offset) {
  target_.reset();
  held_.reset();
  velocity_ = 0;
  atStart_ = false;
  offset_ = offset;
  settle_ = true;
  place();
}

void ScrollView::toStart() {
  setOffset(range().from);
  atStart_ = true;
}

void ScrollView::moveTo(float offset) {
  held_.reset();
  atStart_ = false;
  target_ = range().clamp(offset);
}

// ---- fingers

float ScrollView::along(Vec2 way) const {
  const Vec2 own = toOwn(way) - toOwn({});
  return direction == Direction::Horizontal ? -own.x : own.y;
}

ScrollView* ScrollView::outer() const {
  const Node* outside = node().parent();
  return outside ? outside->getInParents<ScrollView>() : nullptr;
}

bool ScrollView::canMove() const {
  const Range reach = isActive() && content ? range() : Range();
  return reach.to > reach.from;
}

bool ScrollView::follows(Vec2 way) const {
  const float length = Vec3(toOwn(way) - toOwn({})).length();
  return std::abs(along(way)) > length * std::sqrt(0.5f) && canMove();
}

bool ScrollView::halt() {
  const bool glides = !target_ && std::abs(velocity_) > catchable;
  if (!target_) velocity_ = 0;
  return glides;
}

void ScrollView::touchBegan(const Touch& touch) {
  touchMoved(touch);
}

void ScrollView::touchMoved(const Touch& touch) {
  if (!touch.scrolls || (held_ && held_->finger != touch.finger) || !isActive()) return;
  const Range reach = range();
  const float window = measure().window, end = reach.clamp(offset_);
  if (!held_) {
    const float beyond = std::abs(offset_ - end);
    held_ = Hold{touch.finger, touch.at, end + std::copysign(pulledFor(beyond, window), offset_ - end)};
    samples_.clear();
    atStart_ = false;
    target_.reset();
    velocity_ = 0;
  }
  const float pulled = held_->offset + along(touch.at - held_->from), stop = reach.clamp(pulled);
  offset_ = stop + std::copysign(followed(std::abs(pulled - stop), window), pulled - stop);
  place();
  sample();
}

void ScrollView::sample() {
  const double now = engine().clock().realTime();
  samples_.push_back({now, offset_});
  std::erase_if(samples_, [&](const Sample& sample) { return sample.time < now - sampled; });
}

void ScrollView::touchEnded(const Touch& touch) {
  if (held_ && held_->finger == touch.finger) letGo();
}

void ScrollView::letGo() {
  held_.reset();
  const double time = std::max(engine().clock().realTime() - samples_.front().time, 1.0 / 60);
  velocity_ = std::clamp((offset_ - samples_.front().offset) / static_cast<float>(time), -fastest, fastest);
  const float window = measure().window;
  if (Centring* pages = centring()) {
    pages->settleNear(offset_ + std::clamp(velocity_ * glideTime, -window, window), velocity_);
  }
}

void ScrollView::roll(Vec2 notches) {
  const float by = (notches.x - notches.y) * notchLength;
  if (Centring* pages = centring()) pages->settleNear(offset_, by * fastest);
  else moveTo(target_.value_or(offset_) + by);
}

// ---- moving by itself

void ScrollView::lateStep() {
  const Range reach = range();
  const float seconds = static_cast<float>(engine().clock().realFrameTime());
  if (atStart_) offset_ = reach.from;
  if (std::exchange(settle_, false) && !isMoving()) offset_ = reach.clamp(offset_);
  if (held_) sample();
  else if (target_) spring(*target_, seconds);
  else if (offset_ != reach.clamp(offset_)) spring(reach.clamp(offset_), seconds);
  else glide(seconds);
  place();
}

// A spring that comes to rest without swinging, whatever the length of a frame.
void ScrollView::spring(float target, float seconds) {
  const float from = offset_ - target, pace = velocity_ + springRate * from, fade = std::exp(-springRate * seconds);
  offset_ = target + (from + pace * seconds) * fade;
  velocity_ = (velocity_ - springRate * pace * seconds) * fade;
  if (std::abs(offset_ - target) > 0.5f || std::abs(velocity_) > slowest) return;
  offset_ = target;
  velocity_ = 0;
  target_.reset();
}

void ScrollView::glide(float seconds) {
  const float fade = std::exp(-seconds / glideTime);
  offset_ += velocity_ * glideTime * (1 - fade);
  velocity_ = std::abs(velocity_ * fade) < slowest ? 0 : velocity_ * fade;
}
