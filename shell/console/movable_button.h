// A button that a finger can drag to where it is in nobody's way. It stays on the screen.
#pragma once

#include "engine/widgets/button.h"

class MovableButton : public Button {
public:
  static void describe(ClassTable<MovableButton>& table) { table.base<Button>(); }

protected:
  void touchBegan(const Touch& touch) override;
  void touchMoved(const Touch& touch) override;
  bool keepsDrags() const override { return true; }

private:
  Vec2 reach(const Touch& touch) const;

  Vec2 grip_;  // where the finger holds it
};
