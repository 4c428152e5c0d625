/*
 * Keeps the tree of nodes, their components and what is derived from both. Moving, waking, hiding
 * or destroying a node first works out activity for the affected subtree and then tells the
 * components, from lists made beforehand, as listeners may change the tree. World placement and
 * alpha are computed when asked for and cached; a change drops the caches downwards. Destroyed
 * nodes pass to the stage, which frees them later.
 */
#include "engine/nodes/node.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <numbers>

Node::~Node() = default;

void Node::setLayer(int layer, bool withDescendants) {
  if (layer_ != layer) engine().stage().orderChanged();
  layer_ = layer;
  if (!withDescendants) return;
  for (const auto& child : children_) child->setLayer(layer, true);
}

// ---- the tree

std::vector<Node*> Node::children() const {
  std::vector<Node*> result;
  result.reserve(children_.size());
  for (const auto& child : children_) result.push_back(child.get());
  return result;
}

Node& Node::add(std::string name) {
  children_.push_back(std::unique_ptr<Node>(new Node(std::move(name))));
  Node& child = *children_.back();
  child.parent_ = this;
  child.layer_ = layer_;
  // Copied without a refresh: a new node has no components to tell.
  child.active_ = active_;
  engine().stage().orderChanged();
  return child;
}

Node& Node::addAsleep(std::string name) {
  Node& child = add(std::move(name));
  child.asleep_ = true;
  // `add` copied the parent's activity. Cleared here, it lets the refresh in `wake` see a change
  // and tell the components.
  child.active_ = false;
  return child;
}

void Node::wake() {
  waking_ = true;
  std::vector<Component*> created;
  collectComponents(created);
  for (Component* component : created) {
    // A listener may have destroyed this one by now, and a part of the tree that was woken earlier
    // has had its call.
    if (!component->isAlive() || component->created_) continue;
    component->created_ = true;
    component->perform(&Component::created);
  }
  // Both flags fall before the refresh, because a sleeping node counts as inactive. So `shown`
  // comes after `created` has run for the whole subtree.
  asleep_ = waking_ = false;
  refreshActivity();
}

bool Node::isAsleep() const {
  for (const Node* node = this; node; node = node->parent_) {
    if (node->asleep_) return true;
  }
  return false;
}

// Needs a parent. The caller becomes the owner, and dropping the result would free the whole
// subtree.
std::unique_ptr<Node> Node::release() {
  auto& siblings = parent_->children_;
  const auto own = siblings.begin() + place();
  auto self = std::move(*own);
  siblings.erase(own);
  parent_ = nullptr;
  return self;
}

void Node::moveTo(Node& parent, bool keepWorldPlace) {
  if (!parent_) return;
  // Read before the release: afterwards the same calls would count from the new parent.
  const Vec3 position = worldPosition();
  const Rotation rotation = worldRotation();
  const Placement before = placement();
  auto self = release();
  parent_ = &parent;
  parent.children_.push_back(std::move(self));
  // The caches still hold what came from the old parent, for placement here and for alpha below.
  placeChanged();
  forgetAlpha();
  if (keepWorldPlace) {
    setWorldPosition(position);
    setWorldRotation(rotation);
    const Placement after = placement();
    // Compares axis lengths before and after the move: an axis once 2 long that is 4 below the new
    // parent gives 0.5, so a scale of 1 becomes 0.5. An axis of length 0 gives 1 and keeps its
    // scale.
    const auto ratio = [](Vec3 was, Vec3 is) { return is.length() == 0 ? 1 : was.length() / is.length(); };
    setScale({scale_.x * ratio(before.right, after.right), scale_.y * ratio(before.up, after.up),
              scale_.z * ratio(before.forward, after.forward)});
  }
  engine().stage().orderChanged();
  refreshActivity();
}

int Node::place() const {
  if (!parent_) return 0;
  const auto& siblings = parent_->children_;
  const auto own = std::find_if(siblings.begin(), siblings.end(), [&](const auto& one) { return one.get() == this; });
  return static_cast<int>(own - siblings.begin());
}

void Node::setPlace(int wanted) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  const int from = place(), to = std::clamp(wanted, 0, static_cast<int>(siblings.size()) - 1);
  const auto first = siblings.begin();
  // Shifts the nodes between by one and keeps their order: in A B C D, moving A from 0 to 2 gives
  // B C A D, and moving D from 3 to 1 gives A D B C.
  if (from < to) std::rotate(first + from, first + from + 1, first + to + 1);
  if (to < from) std::rotate(first + to, first + from, first + from + 1);
  if (from != to) engine().stage().orderChanged();
}

void Node::destroy() {
  // The root has no parent and stays. `dying_` stops a listener from starting the same destruction
  // again.
  if (!parent_ || !isAlive() || dying_) return;
  dying_ = true;
  refreshActivity();  // everything on it is hidden first, while it still stands in the tree
  std::vector<Component*> components;
  collectComponents(components);
  for (Component* component : components) {
    if (component->isAlive()) component->destroyed();
  }
  if (!isAlive()) return;  // a listener has destroyed an ancestor, and this node with it
  // References empty now, but the memory goes to the stage, so listeners further up the call stack
  // can still return through these objects.
  dismissAll();
  engine().stage().deadNodes_.push_back(release());
  engine().stage().orderChanged();
}

void Node::dismissAll() {
  dismiss();
  for (const auto& component : components_) component->dismiss();
  for (const auto& child : children_) child->dismissAll();
}

void Node::destroyChildren() {
  // Walks a copy, since each call takes a child out of `children_`. One that a listener has
  // destroyed meanwhile returns at once.
  for (Node* child : children()) child->destroy();
}

// Takes one name per round: "../b/c" goes to the parent, its child b, then c. Empty names are
// skipped, so an empty path gives the node itself. Among children of the same name the first is
// taken, with no return to the others if the rest of the path fails.
Node* Node::find(std::string_view path) const {
  const Node* node = this;
  while (node && !path.empty()) {
    const auto slash = path.find('/');
    const auto name = path.substr(0, slash);
    path = slash == std::string_view::npos ? std::string_view() : path.substr(slash + 1);
    if (name.empty()) continue;
    if (name == "..") {
      node = node->parent_;
      continue;
    }
    const auto found = std::find_if(node->children_.begin(), node->children_.end(),
                                    [&](const auto& child) { return child->name_ == name; });
    node = found == node->children_.end() ? nullptr : found->get();
  }
  return const_cast<Node*>(node);
}

Node* Node::findDescendant(std::string_view name) const {
  if (children_.empty()) return nullptr;
  std::vector<const Node*> parents{this};  // level by level
  // Counts by index because the list grows during the loop. It holds only nodes with children.
  for (std::size_t i = 0; i < parents.size(); ++i) {
    for (const auto& child : parents[i]->children_) {
      if (child->name_ == name) return child.get();
      if (!child->children_.empty()) parents.push_back(child.get());
    }
  }
  return nullptr;
}

// Leaves out the root's name unless asked of the root itself: a board in the scene gives
// "scene/board", which `find` on the root resolves.
std::string Node::path() const { return parent_ && parent_->parent_ ? parent_->path() + "/" + name_ : name_; }

// ---- shown or not

void Node::setShown(bool shown) {
  if (shown_ == shown) return;
  shown_ = shown;
  engine().stage().orderChanged();
  refreshActivity();
}

void Node::refreshActivity() {
  std::vector<Node*> changed;
  collectChanged(changed, !parent_ || parent_->active_);
  // Listeners may add, destroy, show or hide at will, so the list is made first; memory lasts until the frame's end.
  std::vector<Component*> components;
  for (const Node* node : changed) {
    for (const auto& component : node->components_) components.push_back(component.get());
  }
  for (Component* component : components) {
    component->refreshActivity();
    // Asked anew for each one, as an earlier listener may have hidden or destroyed it. Whether the
    // component is enabled plays no part.
    if (component->isAlive() && component->created_ && component->node().isActive()) component->nodeShown();
  }
}

void Node::collectChanged(std::vector<Node*>& changed, bool parentActive) {
  const bool active = shown_ && !asleep_ && !dying_ && parentActive;
  // Activity below depends on this node's and on flags that haven't changed, so the walk can end
  // here.
  if (active == active_) return;
  active_ = active;
  changed.push_back(this);
  for (const auto& child : children_) child->collectChanged(changed, active);
}

// ---- components

void Node::adopt(std::unique_ptr<Component> component, std::uint8_t steps, const ComponentClass* from) {
  component->node_ = this;
  component->steps_ = steps;
  component->class_ = from;
  components_.push_back(std::move(component));
  engine().stage().orderChanged();
}

// Completes a component added to an awake node at once; below a sleeping one that is left to
// `wake`.
void Node::finish(Component& component) {
  // While the node wakes, others are being told already: what one of them adds is complete as well.
  const Node* builds = this;
  while (builds && (!builds->asleep_ || builds->waking_)) builds = builds->parent_;
  if (component.created_ || builds) return;
  // Set before the refresh, which keeps a component inactive until it is created.
  component.created_ = true;
  component.created();
  component.refreshActivity();
}

std::vector<Component*> Node::components() const {
  std::vector<Component*> result;
  for (const auto& component : components_) result.push_back(component.get());
  return result;
}

void Node::collectComponents(std::vector<Component*>& into) const {
  for (const auto& component : components_) into.push_back(component.get());
  for (const auto& child : children_) child->collectComponents(into);
}

// ---- place in space

void Node::placeChanged() {
  // Only this node counts up; its descendants just lose their cached placement.
  ++revision_;
  forgetPlacement();
}

void Node::forgetPlacement() {
  if (!placementKnown_) return;  // then nobody below knows theirs either
  placementKnown_ = false;
  for (const auto& child : children_) child->forgetPlacement();
}

void Node::setPosition(Vec3 position) {
  if (position_ == position) return;
  position_ = position;
  placeChanged();
}

void Node::setRotation(Rotation rotation) {
  rotation_ = rotation;
  placeChanged();
}

void Node::setScale(Vec3 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  placeChanged();
}

const Placement& Node::placement() const {
  if (placementKnown_) return placement_;
  placementKnown_ = true;
  if (!parent_) return placement_ = Placement::of(position_, rotation_, scale_);
  // Asking the parent makes its placement known too. That keeps the rule by which
  // `forgetPlacement` may stop early: a known node has known ancestors.
  const Placement& outer = parent_->placement();
  if (rotation_ == Rotation()) {  // most nodes never turn, and many move in every frame
    return placement_ = {outer.right * scale_.x, outer.up * scale_.y, outer.forward * scale_.z, outer.point(position_)};
  }
  return placement_ = outer * Placement::of(position_, rotation_, scale_);
}

// `toLocal` turns units into pixels itself; without a parent it is done here, 1 unit becoming 360
// pixels.
void Node::setWorldPosition(Vec3 world) { setPosition(parent_ ? parent_->toLocal(world) : world * pixelsPerUnit); }

Rotation Node::worldRotation() const { return parent_ ? parent_->worldRotation() * rotation_ : rotation_; }

void Node::setWorldRotation(Rotation rotation) {
  // World rotation is the parent's times the own one, so the parent's inverse must stand on the
  // left.
  setRotation(parent_ ? parent_->worldRotation().inverse() * rotation : rotation);
}

void Node::setWorldUp(Vec3 direction) {
  // Right is up turned by 90 degrees with the clock: up (0, 1) gives right (1, 0), and up (1, 0)
  // gives (0, -1).
  setWorldRight({direction.y, -direction.x});
}

void Node::setWorldRight(Vec3 direction) {
  // Without a direction in the plane there is no angle, and the node keeps its rotation. Otherwise
  // length doesn't matter: (0, 5) gives 90 degrees.
  if (direction.x == 0 && direction.y == 0) return;
  const float degrees = std::atan2(direction.y, direction.x) * 180 / std::numbers::pi_v<float>;
  setWorldRotation(Rotation::fromAngles({0, 0, degrees}));
}

// ---- look

void Node::setSize(Vec2 size) {
  if (size_ == size) return;
  size_ = size;
  // Children don't count from the size, so the cached placements stay valid.
  ++revision_;
}

void Node::setPivot(Vec2 pivot) {
  if (pivot_ == pivot) return;
  pivot_ = pivot;
  ++revision_;
}

void Node::setDepth(int depth) {
  if (depth_ == depth) return;
  depth_ = depth;
  engine().stage().orderChanged();
}

void Node::setAlpha(float alpha) {
  if (alpha_ == alpha) return;
  alpha_ = alpha;
  forgetAlpha();
}

void Node::forgetAlpha() {
  if (!alphaKnown_) return;  // then nobody below knows theirs either
  alphaKnown_ = false;
  for (const auto& child : children_) child->forgetAlpha();
}

void Node::findWorldAlpha() const {
  // Own 0.5 below a parent with 0.5 gives 0.25. The parent's value becomes known on the way, which
  // lets `forgetAlpha` stop early.
  worldAlpha_ = parent_ ? parent_->worldAlpha() * alpha_ : alpha_;
  alphaKnown_ = true;
}
