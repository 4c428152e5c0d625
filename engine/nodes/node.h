// A place on the stage: everything that is seen, heard or runs hangs on a node.
//
// Nodes form a tree. A node is shown unless it was hidden, and active while all its ancestors are shown too. Position,
// rotation and scale count from its parent, in pixels of the design; size, depth and alpha serve the widget on it. A
// destroyed node leaves the tree and empties all references at once; its memory goes at the end of the frame.
#pragma once

#include "engine/base/geometry.h"
#include "engine/base/ref.h"
#include "engine/nodes/component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Node final : public Tracked {
public:
  ~Node() override;

  const std::string& name() const { return name_; }
  void setName(std::string name) { name_ = std::move(name); }
  const std::string& tag() const { return tag_; }
  void setTag(std::string tag) { tag_ = std::move(tag); }
  // The bundle whose files its components name first: that of the layout which it came with.
  const std::string& bundle() const { return bundle_.empty() && parent_ ? parent_->bundle() : bundle_; }
  void setBundle(std::string bundle) { bundle_ = std::move(bundle); }
  int layer() const { return layer_; }
  void setLayer(int layer, bool withDescendants = false);

  // ---- the tree
  Node* parent() const { return parent_; }
  int childCount() const { return static_cast<int>(children_.size()); }
  Node& child(int place) const { return *children_[static_cast<std::size_t>(place)]; }
  std::vector<Node*> children() const;  // a copy: the tree may change while it is walked
  Node& add(std::string name);
  // For whoever builds from data: nothing on the new child or below it runs until `wake`. Then all components are told
  // that they were created, and after that what is shown begins to run.
  Node& addAsleep(std::string name);
  void wake();
  bool isAsleep() const;
  // Changes the parent; the place on screen stays only when asked for.
  void moveTo(Node& parent, bool keepWorldPlace = false);
  int place() const;  // among its siblings, 0 is the first and lowest
  void setPlace(int place);
  void destroy();
  void destroyChildren();

  Node* find(std::string_view path) const;            // "board/cell_3": children by name; ".." is the parent
  Node* findDescendant(std::string_view name) const;  // the nearest one of that name, level by level
  std::string path() const;                           // from the root

  // ---- shown or not
  bool isShown() const { return shown_; }    // its own flag
  bool isActive() const { return active_; }  // it and all its ancestors are shown
  void setShown(bool shown);
  void show() { setShown(true); }
  void hide() { setShown(false); }

  // ---- components
  // `setUp` fills the new component in before its `created` runs.
  template <class T, class SetUp>
  T& add(SetUp setUp) {
    auto made = std::make_unique<T>();
    T& component = *made;
    adopt(std::move(made), stepsOf<T>(), nullptr);
    setUp(component);
    finish(component);
    return component;
  }
  template <class T> T& add() {
    return add<T>([](T&) {});
  }
  // The first component of a class or of one derived from it.
  template <class T> T* get() const {
    for (const auto& component : components_) {
      if (auto* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class T> T* getInParents() const {
    for (const Node* node = this; node; node = node->parent_) {
      if (T* found = node->get<T>()) return found;
    }
    return nullptr;
  }
  template <class T> T* getInDescendants() const {
    if (T* found = get<T>()) return found;
    for (const auto& child : children_) {
      if (T* found = child->getInDescendants<T>()) return found;
    }
    return nullptr;
  }
  std::vector<Component*> components() const;  // a copy
  int componentCount() const { return static_cast<int>(components_.size()); }
  Component& component(int place) const { return *components_[static_cast<std::size_t>(place)]; }

  // ---- place in space
  Vec3 position() const { return position_; }
  void setPosition(Vec3 position);
  float x() const { return position_.x; }
  void setX(float x) { setPosition({x, position_.y, position_.z}); }
  float y() const { return position_.y; }
  void setY(float y) { setPosition({position_.x, y, position_.z}); }
  Rotation rotation() const { return rotation_; }
  void setRotation(Rotation rotation);
  Vec3 angles() const { return rotation_.angles(); }  // degrees, each from 0 up to 360
  void setAngles(Vec3 degrees) { setRotation(Rotation::fromAngles(degrees)); }
  void setAngle(float degrees) { setAngles({0, 0, degrees}); }  // in the plane, against the clock
  Vec3 scale() const { return scale_; }
  void setScale(Vec3 scale);
  void setScale(float all) { setScale({all, all, all}); }

  // From this node to the design, in pixels.
  const Placement& placement() const;
  // World points count in world units of 360 pixels.
  static constexpr float pixelsPerUnit = 360;
  Vec3 toWorld(Vec3 local) const { return placement().point(local) * (1 / pixelsPerUnit); }
  Vec3 toLocal(Vec3 world) const { return placement().inverse().point(world * pixelsPerUnit); }
  Vec3 worldPosition() const { return placement().origin * (1 / pixelsPerUnit); }
  void setWorldPosition(Vec3 world);
  Rotation worldRotation() const;
  void setWorldRotation(Rotation rotation);
  Vec3 directionToWorld(Vec3 local) const { return worldRotation().turn(local); }
  Vec3 directionToLocal(Vec3 world) const { return worldRotation().inverse().turn(world); }
  Vec3 worldUp() const { return directionToWorld({0, 1, 0}); }
  void setWorldUp(Vec3 direction);     // turns the node in the plane until its up axis points there
  void setWorldRight(Vec3 direction);

  // ---- look of the widget on it
  Vec2 size() const { return size_; }
  void setSize(Vec2 size);
  Vec2 pivot() const { return pivot_; }  // the point of the widget that lies on the position; 0 0 is its lower left
  void setPivot(Vec2 pivot);
  Rect bounds() const { return {-pivot_.x * size_.x, -pivot_.y * size_.y, size_.x, size_.y}; }
  int depth() const { return depth_; }   // higher lies above, within one panel
  void setDepth(int depth);
  float alpha() const { return alpha_; }  // its own; exactly what was set
  void setAlpha(float alpha);
  // With that of all ancestors.
  float worldAlpha() const {
    if (!alphaKnown_) findWorldAlpha();
    return worldAlpha_;
  }

  // Counts up whenever the node or something on it changed its place, size or shape.
  std::uint32_t revision() const { return revision_; }

private:
  friend class Stage;
  friend class Component;
  friend class ComponentClass;

  explicit Node(std::string name) : name_(std::move(name)) {}
  void adopt(std::unique_ptr<Component> component, std::uint8_t steps, const ComponentClass* from);
  void finish(Component& component);
  void refreshActivity();
  void collectChanged(std::vector<Node*>& changed, bool parentActive);
  void collectComponents(std::vector<Component*>& into) const;
  void placeChanged();
  void forgetPlacement();
  void forgetAlpha();
  void findWorldAlpha() const;
  std::unique_ptr<Node> release();
  void dismissAll();

  std::string name_, tag_, bundle_;
  int layer_ = 0;
  Node* parent_ = nullptr;
  std::vector<std::unique_ptr<Node>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool shown_ = true;
  bool active_ = false;
  bool asleep_ = false;  // its layout is still being built
  bool waking_ = false;  // its components are being told that they were created
  bool dying_ = false;
  mutable bool placementKnown_ = false;

  Vec3 position_, scale_{1, 1, 1};
  Rotation rotation_;
  mutable Placement placement_;
  Vec2 size_{0, 0}, pivot_{0.5f, 0.5f};
  int depth_ = 0;
  float alpha_ = 1;
  mutable float worldAlpha_ = 1;
  mutable bool alphaKnown_ = false;
  std::uint32_t revision_ = 0;
};
