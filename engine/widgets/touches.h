// What the player's fingers, mouse and keys do.
//
// The main loop and the script driver report events as they come, in pixels of the window. At the beginning of the next
// frame they are handed out in the same order: a touch to the topmost touch area under it, which then hears of it to
// its end; keys and typed text to the input that has the focus. From there on points are pixels of the design.
//
//   engine().touches().press(Touches::mouse, pixel);        // main loop, script
//   if (engine().touches().wasPressed(Key::Back)) leave();  // fixed step of a screen
#pragma once

#include "engine/base/geometry.h"
#include "engine/base/ref.h"

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

class Input;
class ScrollView;
class TouchArea;

// A finger on the screen, or the mouse with its button down.
struct Touch {
  int finger = 0;
  Vec2 at, from;         // where it is, and where it began
  double since = 0;      // real time at which it began
  bool isDown = true;    // false from its release to the end of that frame
  bool dragged = false;  // has moved further than a finger trembles: it clicks nothing any more
  bool held = false;     // was taken as a long press: the same
  bool scrolls = false;  // a scroll view follows it
  Ref<TouchArea> area;   // the one that hears of it: a scroll view takes it over; none on free ground
};

enum class Key { Back, Return, Space, Backspace, Delete, Left, Right, Up, Down, Home, End, A, C, V, X };
// By the name that SDL_GetKeyName gives. "Escape" and "AC Back" are both the back key.
std::optional<Key> keyNamed(std::string_view name);

struct KeyPress {
  Key key = Key::Back;
  bool shift = false, control = false;
  bool repeated = false;  // made by holding the key
};

class Touches {
public:
  static constexpr int mouse = -1;  // its number as a finger

  // ---- events, from the main loop and the script driver. Pixels count from the window's upper left.
  void press(int finger, Vec2 pixel) { events_.push_back(Moved{Moved::Press, finger, pixel}); }
  void move(int finger, Vec2 pixel) { events_.push_back(Moved{Moved::Move, finger, pixel}); }  // also the free mouse
  void release(int finger, Vec2 pixel) { events_.push_back(Moved{Moved::Release, finger, pixel}); }
  void wheel(Vec2 pixel, Vec2 notches) { events_.push_back(Wheeled{pixel, notches}); }  // up and right count positive
  void key(KeyPress key) { events_.emplace_back(key); }
  void type(std::string text) { events_.push_back(Typed{std::move(text), false}); }
  // The text that an input method is still putting together; empty when it has finished.
  void compose(std::string text) { events_.push_back(Typed{std::move(text), true}); }
  // Ends all touches without a click: the window has lost its focus.
  void releaseAll() { events_.push_back(Moved{Moved::ReleaseAll, 0, {}}); }

  // Where typed text goes, in the design. Nothing while no input has the focus: then no text should be asked for.
  std::optional<Rect> typingPlace() const;

  // ---- state, for everybody
  // All touches of this frame, also those that ended in it: even the shortest tap is there for one frame.
  const std::vector<Touch>& all() const { return touches_; }
  int count() const { return static_cast<int>(touches_.size()); }
  int lastCount() const { return lastCount_; }  // in the frame before

  // Whether a touch has begun, or a key was pressed that no input has taken. It stays readable until exactly one fixed
  // step has seen it: a frame without a step doesn't lose it, one with several doesn't double it.
  bool wasPressed() const { return pressed_; }
  bool wasPressed(Key key) const { return pressedKeys_ & (1u << static_cast<int>(key)); }

  // The topmost touch area under a point of the design, in drawing order; null where there is none.
  TouchArea* areaAt(Vec2 point) const;

  // The input that takes keys and typed text; null while there is none.
  Input* focus() const;
  void setFocus(Input* input);

  // ---- called by the engine
  void handOut();        // at the beginning of a frame
  void endFixedStep();

private:
  struct Moved {
    enum Kind { Press, Move, Release, ReleaseAll } kind;
    int finger;
    Vec2 pixel;
  };
  struct Wheeled {
    Vec2 pixel, notches;
  };
  struct Typed {
    std::string text;
    bool unfinished;
  };
  void take(const Moved& event);
  void take(const Wheeled& event);
  void take(const KeyPress& event);
  void take(const Typed& event);
  void begin(int finger, Vec2 at);
  void move(Touch& touch, Vec2 at);
  void end(Touch& touch);
  void scroll(Touch& touch, ScrollView* list);
  void findLongPresses();
  void findHovered();

  std::vector<std::variant<Moved, Wheeled, KeyPress, Typed>> events_;
  std::vector<Touch> touches_;
  Ref<TouchArea> hovered_;
  Ref<Input> focus_;
  std::optional<Vec2> mouse_;  // where it is; none until it has moved
  int lastCount_ = 0;
  bool pressed_ = false;
  unsigned pressedKeys_ = 0;
};
