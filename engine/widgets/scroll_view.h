// A window onto content that is longer than itself.
//
// The bounds of its node are the window; a clipping panel on the same node hides the rest. A finger drags the content,
// lets it glide on, and beyond the ends pulls against a spring. Touch areas inside drag it as well; areas elsewhere do
// once their `scrolls` is set to it. Content that fits stays put. Disabled, it doesn't scroll at all.
//
// With a Centring on the content it comes to rest with one child in the middle.
#pragma once

#include "engine/widgets/touch_area.h"

class Centring;

class ScrollView : public TouchArea {
public:
  enum class Direction { Vertical, Horizontal };

  static void describe(ClassTable<ScrollView>& table);

  Direction direction = Direction::Vertical;
  Ref<Node> content;  // the node that moves; the first child unless set

  // How far the content was moved from its start, in pixels. While the spring is stretched it lies out of the range.
  float offset() const { return offset_; }
  struct Range {
    float from = 0, to = 0;
    float clamp(float offset) const { return std::clamp(offset, from, to); }
  };
  Range range() const;
  bool isMoving() const { return held_ || target_ || velocity_ != 0; }

  void setOffset(float offset);  // at once; stops whatever moves
  void moveTo(float offset);     // softly
  void toStart();                // and stays there while content comes and goes, until it is moved

  // The offset at which a child of the content lies in the middle.
  float centreOf(const Node& child) const;

  // ---- called by Touches
  ScrollView* outer() const;  // the next one around it
  bool canMove() const;       // switched on, and the content is longer than the window
  // Whether a finger that moves this way, in the design, drags it.
  bool follows(Vec2 way) const;
  // Stops a glide under a finger. True if there was one: then that touch clicks nothing.
  bool halt();
  void roll(Vec2 notches);

  void created() override;
  void shown() override { settle_ = true; }
  void lateStep() override;

protected:
  void touchBegan(const Touch& touch) override;
  void touchMoved(const Touch& touch) override;
  void touchEnded(const Touch& touch) override;

private:
  struct Hold {
    int finger;
    Vec2 from;           // where the finger took hold
    float offset;        // of the content then, as if there were no spring
  };
  struct Sample {
    double time;
    float offset;
  };
  struct Measures {
    float window, start, length;  // of the window; of the content, in pixels of this node
  };
  Rect window() const;
  Measures measure() const;
  Centring* centring() const;
  float along(Vec2 way) const;  // how far a way in the design moves the content from its start
  void place();
  void spring(float target, float seconds);
  void glide(float seconds);
  void sample();
  void letGo();

  float offset_ = 0, velocity_ = 0;
  bool atStart_ = true;
  std::optional<float> target_;
  std::optional<Hold> held_;
  std::vector<Sample> samples_;  // of the last tenth of a second while it is held
  bool settle_ = false;          // content may have changed while it was hidden
};

std::span<const char* const> choiceNames(ScrollView::Direction);
