// The tree of nodes that is running, and the order in which its components step.
//
// Two nodes hang below the root: `persistent` stays for the whole run, `scene` is replaced when scenes change. Lists of
// components may change while they are walked: who joins takes part from the next walk on, who is hidden or destroyed is
// skipped at once.
#pragma once

#include "engine/nodes/node.h"

// The active components that take part in one kind of step, in the order in which they became active.
class StepList {
public:
  explicit StepList(Step kind) : kind_(kind) {}
  void join(Component& component);
  void leave(Component& component);
  void walk(void (Component::*step)());

private:
  Step kind_;
  std::vector<Component*> members_;  // null where one has left
  int walks_ = 0;
  bool gaps_ = false;
};

class Stage {
public:
  Stage();
  ~Stage();

  Node& root() const { return *root_; }
  Node& persistent() const { return *persistent_; }
  Node& scene() const { return *scene_; }
  // Ends the present scene, with all that was not moved below `persistent`, and gives an empty node for the next.
  Node& newScene();

  Node* find(std::string_view path) const;  // from the scene, from `persistent` or from the root
  Node* findNamed(std::string_view name) const { return root_->findDescendant(name); }
  Node* findTagged(std::string_view tag) const;

  void walk(Step kind);
  void tellFocus(bool hasFocus);
  void tellSuspended(bool suspended);
  // Frees what was destroyed. The last act of a frame.
  void clean();
  // Destroys everything. The last act of all.
  void end();

  // Counts up whenever nodes come, go, are shown, hidden or change their order: then drawing order must be found anew.
  std::uint32_t orderRevision() const { return orderRevision_; }
  void orderChanged() { ++orderRevision_; }

private:
  friend class Node;
  friend class Component;
  void startNewcomers();

  std::array<StepList, stepKinds> lists_;
  std::vector<Component*> newcomers_;  // active for the first time, not started yet
  std::vector<std::unique_ptr<Node>> deadNodes_;
  std::vector<std::unique_ptr<Component>> deadComponents_;
  std::uint32_t orderRevision_ = 0;
  std::unique_ptr<Node> root_;
  Node* persistent_ = nullptr;
  Node* scene_ = nullptr;
};
