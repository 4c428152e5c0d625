/*
 * Holds the root of the tree, runs the steps of a frame and frees what was destroyed. Active
 * components stand in one list for each step they override; a walk first starts the newcomers and
 * then calls the members in the order they joined. Lists may change during a walk, so leaving
 * makes a gap that is closed later. `clean` must come after the calls that could still use dead
 * objects.
 */
#include "engine/nodes/stage.h"


// ---- one kind of step

void StepList::join(Component& component) {
  int& place = component.places_[static_cast<std::size_t>(kind_)];
  if (!(component.steps_ & (1 << int(kind_))) || place >= 0) return;
  place = static_cast<int>(members_.size());
  members_.push_back(&component);
}

void StepList::leave(Component& component) {
  int& place = component.places_[static_cast<std::size_t>(kind_)];
  if (place < 0) return;
  // Erasing here would shift the members under a running walk and make their stored places wrong.
  members_[static_cast<std::size_t>(place)] = nullptr;
  place = -1;
  gaps_ = true;
}

void StepList::walk(void (Component::*step)()) {
  ++walks_;
  // Whoever joins during the walk has its first turn in the next one.
  const auto known = members_.size();
  for (std::size_t i = 0; i < known; ++i) {
    if (Component* member = members_[i]) member->perform(step);
  }
  // A step may start another walk of this list; only the outermost closes the gaps.
  if (--walks_ > 0 || !gaps_) return;
  std::erase(members_, nullptr);
  for (std::size_t i = 0; i < members_.size(); ++i) {
    // After the gap in A, null, C is closed, C's place must go from 2 to 1, or `leave` would clear
    // the wrong entry.
    members_[i]->places_[static_cast<std::size_t>(kind_)] = static_cast<int>(i);
  }
  gaps_ = false;
}

// ---- the stage

Stage::Stage()
    : lists_{StepList(Step::Fixed), StepList(Step::Frame), StepList(Step::Tween),
             StepList(Step::Timeline), StepList(Step::Late), StepList(Step::Anchor)},
      root_(new Node("root")) {
  root_->active_ = true;
  for (Node** place : {&scene_, &persistent_}) {
    // Built by hand, since `Node::add` would reach for the stage through the engine while this
    // constructor still runs.
    root_->children_.push_back(std::unique_ptr<Node>(new Node(place == &scene_ ? "scene" : "persistent")));
    *place = root_->children_.back().get();
    (*place)->parent_ = root_.get();
    (*place)->active_ = true;
  }
}

Stage::~Stage() = default;

void Stage::end() {
  scene_->destroy();
  persistent_->destroy();
  clean();
}

Node& Stage::newScene() {
  scene_->destroy();
  scene_ = &root_->add("scene");
  // `add` appends, which would put the new scene above the persistent node.
  scene_->setPlace(0);
  return *scene_;
}

Node* Stage::find(std::string_view path) const {
  for (const Node* base : {scene_, persistent_, root_.get()}) {
    if (Node* found = base->find(path)) return found;
  }
  return nullptr;
}

namespace {
// Goes down each branch before the next sibling, so a deep match in an early branch wins over a
// shallow one later. The starting node's own tag isn't looked at.
Node* taggedBelow(const Node& node, std::string_view tag) {
  for (Node* child : node.children()) {
    if (child->tag() == tag) return child;
    if (Node* found = taggedBelow(*child, tag)) return found;
  }
  return nullptr;
}
}  // namespace

Node* Stage::findTagged(std::string_view tag) const { return taggedBelow(*root_, tag); }

void Stage::walk(Step kind) {
  static constexpr std::array steps{&Component::fixedStep,    &Component::step,     &Component::tweenStep,
                                    &Component::timelineStep, &Component::lateStep, &Component::anchorStep};
  startNewcomers();
  const auto index = static_cast<std::size_t>(kind);
  lists_[index].walk(steps[index]);
}

void Stage::startNewcomers() {
  // Starting one may bring further newcomers: they are started in the same go.
  for (std::size_t i = 0; i < newcomers_.size(); ++i) {
    Component* component = newcomers_[i];
    // One hidden in the meantime is dropped here and queued again when it is next shown.
    if (!component->isActive() || component->started_) continue;
    component->started_ = true;
    component->perform(&Component::started);
  }
  newcomers_.clear();
}

void Stage::tellFocus(bool hasFocus) {
  // A list made first lets listeners change the tree; whoever has become inactive by its turn is
  // passed over.
  std::vector<Component*> all;
  root_->collectComponents(all);
  for (Component* component : all) {
    if (component->isActive()) component->focusChanged(hasFocus);
  }
}

void Stage::tellSuspended(bool suspended) {
  std::vector<Component*> all;
  root_->collectComponents(all);
  for (Component* component : all) {
    if (component->isActive()) component->suspendedChanged(suspended);
  }
}

void Stage::clean() {
  // The queue holds bare pointers, so dead components must leave it before their memory goes.
  std::erase_if(newcomers_, [](const Component* component) { return !component->isAlive(); });
  // Freeing runs destructors, which may destroy more.
  while (!deadNodes_.empty() || !deadComponents_.empty()) {
    // Taken out of the members first, so that destructors add to fresh lists, which the next round
    // empties.
    const auto nodes = std::exchange(deadNodes_, {});
    const auto components = std::exchange(deadComponents_, {});
  }
}
