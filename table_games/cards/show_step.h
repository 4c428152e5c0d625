// A part of a card table's show that goes from clip to clip of the timeline on its node.
//
// The end of a clip moves it on, so a clip that is missing ends in the next frame and stops nothing. One that was
// stopped or replaced has no end.
#pragma once

#include "engine/layouts/component_class.h"

class CardScene;
class Timeline;

class ShowStep : public Component {
public:
  using Next = std::function<void()>;

  static void describe(ClassTable<ShowStep>&) {}

  void play(const std::string& clip, Next next);
  // Nothing of it is seen or called any more.
  virtual void stop();

  void created() override;

protected:
  Timeline& timeline() const;
  CardScene& scene() const;
  // By its name among the sounds of the card tables.
  void playSound(const std::string& name) const;

private:
  Next next_;
};
