/*
 * Runs the engine frame after frame until it is told to quit, and passes on what SDL reports. Each
 * turn of runLoop first empties the event queue through the handle functions, which turn events
 * into calls on the screen, the touches and the engine. Then it tells the clock the date, runs a
 * frame as long as the time that has really passed, draws, and sleeps for the rest. With byHand
 * each frame gets its nominal length instead, and is neither drawn nor waited for.
 */
#include "engine/loop.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/lockstep.h"
#include "engine/widgets/touches.h"

#include <SDL.h>

#include <chrono>
#include <ctime>
#include <thread>

namespace {

// The window reports points in its own units; on fine screens several pixels make one.
float pixelsPerUnit(Uint32 windowId) {
  SDL_Window* window = SDL_GetWindowFromID(windowId);
  int width = 0, pixels = 0;
  if (window) SDL_GetWindowSize(window, &width, nullptr), SDL_GL_GetDrawableSize(window, &pixels, nullptr);
  // A width of 800 units with 1600 pixels gives 2. If the window is gone or has no size, 1 stands
  // in and nothing is divided by zero.
  return width > 0 && pixels > 0 ? static_cast<float>(pixels) / static_cast<float>(width) : 1;
}

Vec2 pixel(Uint32 windowId, double x, double y) {
  return engine().screen().unturned(Vec2{static_cast<float>(x), static_cast<float>(y)} * pixelsPerUnit(windowId));
}

void handle(const SDL_WindowEvent& event) {
  const float scale = pixelsPerUnit(event.windowID);
  switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      // SDL tells the new size in units of the window, while the screen is given pixels.
      engine().screen().windowResized(static_cast<int>(static_cast<float>(event.data1) * scale),
                                      static_cast<int>(static_cast<float>(event.data2) * scale));
      break;
    case SDL_WINDOWEVENT_FOCUS_GAINED: engine().setFocus(true); break;
    case SDL_WINDOWEVENT_FOCUS_LOST: engine().setFocus(false); break;
    case SDL_WINDOWEVENT_MINIMIZED: engine().setSuspended(true); break;
    case SDL_WINDOWEVENT_RESTORED: engine().setSuspended(false); break;
    default: break;
  }
}

void handle(const SDL_KeyboardEvent& event) {
  const auto key = keyNamed(SDL_GetKeyName(event.keysym.sym));
  // Keys that keyNamed does not know are dropped here; typed text comes by its own event, not by
  // keys.
  if (!key) return;
  engine().touches().key({.key = *key,
                          .shift = (event.keysym.mod & KMOD_SHIFT) != 0,
                          .control = (event.keysym.mod & KMOD_CTRL) != 0,
                          .repeated = event.repeat != 0});
}

void handle(const SDL_TouchFingerEvent& event) {
  const Screen& screen = engine().screen();
  // SDL gives a finger's place as fractions of the window, from 0 to 1. For an upright screen the
  // sides are swapped, so that the product is a point of the window, which unturned() takes here
  // as it does in pixel().
  const Vec2 size = screen.isUpright() ? Vec2{screen.pixels().y, screen.pixels().x} : screen.pixels();
  const Vec2 at = screen.unturned({event.x * size.x, event.y * size.y});
  // Keeps the lower 16 bits of a longer id, so the number fits an int and is not negative: 0x12345
  // becomes 0x2345.
  const int finger = static_cast<int>(event.fingerId & 0xffff);
  Touches& touches = engine().touches();
  if (event.type == SDL_FINGERDOWN) touches.press(finger, at);
  else if (event.type == SDL_FINGERUP) touches.release(finger, at);
  else touches.move(finger, at);
}

void handle(const SDL_Event& event) {
  Touches& touches = engine().touches();
  switch (event.type) {
    case SDL_QUIT: engine().quit(); break;
    case SDL_WINDOWEVENT: handle(event.window); break;
    case SDL_KEYDOWN: handle(event.key); break;
    case SDL_TEXTINPUT: touches.type(event.text.text); break;
    case SDL_TEXTEDITING: touches.compose(event.edit.text); break;
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
    case SDL_FINGERMOTION: handle(event.tfinger); break;
    // A finger also moves a mouse of its own: that one is not told twice.
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP: {
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) break;
      const Vec2 at = pixel(event.button.windowID, event.button.x, event.button.y);
      event.type == SDL_MOUSEBUTTONDOWN ? touches.press(Touches::mouse, at) : touches.release(Touches::mouse, at);
      break;
    }
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) {
        touches.move(Touches::mouse, pixel(event.motion.windowID, event.motion.x, event.motion.y));
      }
      break;
    case SDL_MOUSEWHEEL:
      touches.wheel(pixel(event.wheel.windowID, event.wheel.mouseX, event.wheel.mouseY),
                    {event.wheel.preciseX, event.wheel.preciseY});
      break;
    default: break;
  }
}

// The system's input method is on only while there is somewhere to type.
void followTyping() {
  const auto place = engine().touches().typingPlace();
  // Acts only when the wish and the state differ. The rectangle is therefore told when typing
  // begins, not in every frame.
  if (place.has_value() == (SDL_IsTextInputActive() == SDL_TRUE)) return;
  if (!place) return SDL_StopTextInput();
  // SDL measures the rectangle from its upper left corner, hence top().
  const Vec2 corner = engine().screen().toWindow({place->x, place->top()});
  const float scale = engine().screen().scale();
  const SDL_Rect rect{static_cast<int>(corner.x), static_cast<int>(corner.y), static_cast<int>(place->width * scale),
                      static_cast<int>(place->height * scale)};
  SDL_SetTextInputRect(&rect);
  SDL_StartTextInput();
}

// The frame that begins adds its own length, with all that the device has slept.
void tellDate(double frame) {
  const auto now = std::chrono::system_clock::now();
  const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
  std::tm local{};
  localtime_r(&seconds, &local);
  const double date = std::chrono::duration<double>(now.time_since_epoch()).count();
  // At 1000 seconds with a frame of 0.25 the clock is set to 999.75, and the frame brings it to
  // 1000. The second value is the local distance from UTC in seconds.
  engine().clock().setCalendar(date - frame, static_cast<int>(local.tm_gmtoff));
}

// Seconds since the device was started, also those that it has slept: a steady clock leaves these out.
double secondsSinceStart() {
  timespec now{};
  clock_gettime(CLOCK_BOOTTIME, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

}  // namespace

int runLoop(const LoopOptions& options) {
  double last = secondsSinceStart();
  // Set once and not from the device, so the date does not depend on when or where the loop runs.
  if (options.byHand) engine().clock().setCalendar(Lockstep::firstDate, 0);
  while (!engine().isQuitting()) {
    // Video is asked about before each event, so that a run without it polls nothing, even if it
    // ends between two events.
    for (SDL_Event event; SDL_WasInit(SDL_INIT_VIDEO) && SDL_PollEvent(&event);) handle(event);
    // Read anew in each turn, so a changed rate counts from the next frame on.
    const double frame = 1.0 / engine().frameRate();
    if (options.byHand) {
      engine().frame(frame);
      continue;
    }
    const double now = secondsSinceStart();
    tellDate(now - last);
    // Measured from the start of the previous frame, so its work and its sleep are both included.
    engine().frame(now - last);
    last = now;
    engine().screen().draw();
    if (SDL_WasInit(SDL_INIT_VIDEO)) followTyping();
    // Sleeps for what is left, counted from the start of the frame: at 60 frames per second and 5
    // ms of work, about 11.7 ms. When the work took longer the time is negative, and sleep_for
    // returns at once.
    std::this_thread::sleep_for(std::chrono::duration<double>(now + frame - secondsSinceStart()));
  }
  return engine().exitStatus();
}
