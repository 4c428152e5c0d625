// Fish, bullets and effects are used again and again: one pool for each template, found by the template's name.
//
// The templates are the hidden children of a node, and the copies stand beside them.
#pragma once

#include <map>
#include <string>

#include "shell/ui/entity_pool.h"

template <class T>
class FishingPool {
public:
  // Makes that many of each template in advance.
  void fill(Node& templates, int each) {
    for (Node* original : templates.children()) {
      if (original->get<T>()) pools_[original->name()] = EntityPool<T>(*original, each, true);
    }
  }

  // One that is free, still hidden. Null when there is no such template.
  T* Get(const std::string& name) {
    const auto pool = pools_.find(name);
    return pool == pools_.end() ? nullptr : pool->second.Pull();
  }

  // Hides it and makes it free. Doing so twice is harmless.
  void Recycle(T& garbage) {
    garbage.node().hide();
    for (auto& [name, pool] : pools_) pool.Push(garbage);
  }

  // Takes back all that are out, each after it was handed to `end`.
  void PushAll(const typename EntityPool<T>::EntityHandler& end) {
    for (auto& [name, pool] : pools_) pool.PushAll(end);
  }

private:
  std::map<std::string, EntityPool<T>> pools_;
};
