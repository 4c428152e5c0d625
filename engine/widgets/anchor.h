// Keeps edges of its node at a distance from the same edges of its parent, of another node, or of the screen.
//
// Distances count inwards; an edge without one is free. One edge moves the node, two opposite ones stretch it. By
// default this is done when the component starts and when the window has changed its size; `Always` follows what moves.
#pragma once

#include "engine/layouts/component_class.h"

class Anchor : public Component {
public:
  enum class When { Start, Always, Asked };

  static void describe(ClassTable<Anchor>& table);

  std::optional<float> left, right, bottom, top;
  Ref<Node> to;           // unless set, the parent
  bool toScreen = false;
  bool clearOfNotch = false;  // the screen without the strips at its sides where long phones have their camera
  When when = When::Start;

  void apply();

  void created() override;
  void started() override;
  void anchorStep() override;

private:
  std::optional<Rect> frame() const;
  bool resized_ = false;
};

std::span<const char* const> choiceNames(Anchor::When);
