// One row of the pay table: the name of a hand, what it pays, and all that lights up when it has won.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/component_class.h"

class Label;
class Sprite;
class Timeline;

class FFF_PayRow : public Component {
public:
  enum class Look { Rest, Won, Gold };  // the last for a hand with eights
  static void describe(ClassTable<FFF_PayRow>& table);

  void setWin(const std::string& text);
  void setLook(Look look);
  // In the colour of its look: a light that runs round it, or a still one for fast play.
  void light(bool running);
  void closeLight();
  // "×3" or "×9", which shakes the row at each of its beats.
  void showMark(int multiplier, bool shakes);
  void close();  // all but its text

private:
  Ref<Sprite> back_, shine_, runLight_;
  Ref<Label> title_, winLabel_, markLabel_;
  Ref<Node> mark_;
  Ref<Timeline> body_;
  std::vector<Colour> inks_, lights_;  // by look
  Look look_ = Look::Rest;
};
