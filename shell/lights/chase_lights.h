// Lamps in a row or a ring, through which groups of three lit ones run.
//
// Every `long_count` lamps a group begins: with 8, position 2 lights the lamps 2, 3, 4, 10, 11, 12 and so on. Below 1
// there are no groups, and no lamp is lit.
#pragma once

#include "engine/layouts/component_class.h"

class ChaseLights : public Component {
public:
  static void describe(ClassTable<ChaseLights>& table);

  // Unless the layout names them, the children of its node; where such a child has one itself, that is the light on it.
  std::vector<Ref<Node>> lamps;
  float changeTime_float = 0.1f;  // seconds between two steps
  int long_count = 8;
  bool forward = true;

  void created() override;

protected:
  explicit ChaseLights(float unlitAlpha) : unlitAlpha_(unlitAlpha) {}

  void light(int position) const;
  int firstPosition() const { return forward ? 0 : long_count - 1; }
  int positionAfter(int position) const { return forward ? position + 1 : position - 1; }
  bool isPosition(int number) const { return number >= 0 && number < long_count; }

private:
  float unlitAlpha_;
};
