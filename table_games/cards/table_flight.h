// Carries a card or some chips over the table in a low arc, between their own place and another node's.
//
// Its own place is where the layout has put the node. What leaves fades at the end of its way.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/tween.h"

class TableFlight : public Tween {
public:
  static void describe(ClassTable<TableFlight>& table);

  void comeFrom(const Node& other, double seconds) { fly(other, seconds, false); }
  void leaveFor(const Node& other, double seconds) { fly(other, seconds, true); }
  // At its own place, at once.
  void rest();

  void created() override;

protected:
  void write(double share) override;

private:
  void fly(const Node& other, double seconds, bool leaves);

  float arc_ = 0, spin_ = 0;  // how high it rises; by how many degrees it is turned at the far end
  Vec3 home_, away_;
  bool leaves_ = false;
};
