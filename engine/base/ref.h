// Weak references: the way everything in the engine refers to everything else.
//
// A Tracked object can be destroyed while others still refer to it. A Ref to it then turns empty by itself, at once,
// even though the memory may stay until the end of the frame. So a Ref is asked before it is used, and never owns.
#pragma once

#include <memory>

class Tracked {
public:
  Tracked(const Tracked&) = delete;
  Tracked& operator=(const Tracked&) = delete;
  virtual ~Tracked() = default;

  // False from the moment of destruction on.
  bool isAlive() const { return !dismissed_; }

protected:
  Tracked() = default;

  // Empties every reference to this object, for ever.
  void dismiss() {
    dismissed_ = true;
    life_.reset();
  }

private:
  template <class T> friend class Ref;

  std::weak_ptr<const char> life() const {
    if (!life_ && !dismissed_) life_ = std::make_shared<const char>();
    return life_;
  }

  mutable std::shared_ptr<const char> life_;  // made with the first reference
  bool dismissed_ = false;
};

template <class T>
class Ref {
public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : target_(target) {
    if (target) life_ = static_cast<const Tracked*>(target)->life();
  }
  Ref(T& target) : Ref(&target) {}
  template <class Derived>
    requires std::is_convertible_v<Derived*, T*>
  Ref(const Ref<Derived>& other) : Ref(other.get()) {}

  // The target, or null when there is none or it was destroyed.
  T* get() const { return life_.expired() ? nullptr : target_; }
  T* operator->() const { return get(); }
  T& operator*() const { return *get(); }
  explicit operator bool() const { return get() != nullptr; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.get() == b.get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.get() == b; }

private:
  T* target_ = nullptr;
  std::weak_ptr<const char> life_;
};
