// Gives a wide window, one of its pages or a row a narrow shape while an upright game is played, and takes it back
// afterwards. Only the upright shape is written down; the level one is that of the layout.
//
//   <UprightShape><moves>
//     <move of="box" size="690 1180"/>
//     <move of="tab_{0..2}" at="-210 450" step="210 0"/>
//   </moves></UprightShape>
//
// Anchors below its node follow. A row that is copied from a template needs a shape of its own.
#pragma once

#include "engine/layouts/component_class.h"

class UprightShape : public Component {
public:
  // What is left out stays as it is.
  struct Move {
    static void describe(RecordTable<Move>& table);

    std::vector<Ref<Node>> of;  // unless set, the component's own node
    std::optional<Vec2> at, size;
    Vec2 step;               // from one of the nodes to the next, beginning with `at`
    std::optional<Vec2> by;  // in place of `at`: from where each stands
    std::optional<std::string> picture;  // of its Sprite
    std::optional<Vec2> cell;            // of its Grid
    std::optional<int> perLine;
  };

  static void describe(ClassTable<UprightShape>& table);

  void shown() override { followScreen(); }
  void step() override { followScreen(); }

private:
  void followScreen();
  void takeShape();
  void giveUpShape();

  std::vector<Move> moves_;
  std::vector<Move> waysBack_;  // one for each node that was moved
  bool isUpright_ = false;
};
