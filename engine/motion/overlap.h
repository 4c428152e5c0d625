// Tells when things touch: a net and the fish that it catches, a fish and the screen that it swims through.
//
// An Area is the circle or box in the bounds of its node. One that senses hears when another begins to overlap it and
// when that ends, at the beginning of a fixed step. An area that is shown inside another enters it in the next step;
// one that is hidden or disabled leaves all that sense it and forgets what it has sensed itself. Whoever hears of it
// may hide, move, reuse or destroy either one. What moves far between two steps can miss a small area.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Area : public Component {
public:
  enum class Shape { Box, Circle };  // the circle is as wide as the node

  static void describe(ClassTable<Area>& table);

  Shape shape = Shape::Box;
  bool senses = false;
  Event<Node&> entered, left;  // the node of the other area

  void shown() override;
  void hidden() override;

private:
  friend class Areas;
  struct Contact {
    Ref<Area> area;
    int showing;
  };
  std::vector<Contact> contacts_;  // those that overlap it, if it senses
  int showing_ = 0;                // counts up each time it is shown, perhaps somewhere else
};

std::span<const char* const> choiceNames(Area::Shape);

// All active areas.
class Areas {
public:
  void step();  // called by the engine

private:
  friend class Area;
  struct Entry;
  static void leaveGone(const Entry& sensing);
  static void compare(const Entry& sensing, const Entry& other);

  std::vector<Area*> active_;
};
