// A card of a video-poker machine, as it is seen.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/component_class.h"

class Sprite;
class Timeline;

// The face, put together from a large rank, its suit and a figure, so that a few pictures make the whole deck.
class PokerFace : public Component {
public:
  static void describe(ClassTable<PokerFace>& table);

  void show(int card);

private:
  Ref<Node> index_, joker_;  // one of the two is shown
  Ref<Sprite> rank_, suit_, figure_;
  Colour black_, red_;
};

// Five faces that a layout names, for the info pages.
class PokerExample : public Component {
public:
  static void describe(ClassTable<PokerExample>& table);

  void started() override;

private:
  std::vector<int> cards_;
  std::vector<Ref<PokerFace>> faces_;
};

// A card that turns over, with its hold mark and its frame. At first it lies face down.
class PokerCard : public Component {
public:
  static void describe(ClassTable<PokerCard>& table);
  static constexpr double turnSeconds = 0.24;  // of its clips "open" and "close"

  void open(int card, double speed = 1);
  void close(double speed = 1);  // nothing for one that is face down
  void reset();                  // face down at once, without any mark

  void setHeld(bool held);
  void setDark(bool dark);
  void frame(Colour colour, bool blinks);
  void steadyFrame();
  void unmark();  // neither held, nor dark, nor framed
  void hop();

private:
  void play(const char* clip, double speed);

  Ref<PokerFace> face_;
  Ref<Timeline> body_;
  Ref<Node> holdPoker_, shade_;
  Ref<Sprite> frame_;
  bool isOpen_ = false;
};
