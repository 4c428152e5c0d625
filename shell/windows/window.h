// A box that puts a message in front of the player, over a mask that keeps touches from all that lies below.
//
// It shows a text, perhaps a tip, and up to two buttons. A showing is answered at most once: by a button, or when its
// time is over. The answer closes nothing: whoever has shown the window hides it. WindowManager does all this for the
// messages of the client; a screen may also have a window of its own. A window can be shown again while it still fades
// out.
#pragma once

#include "engine/layouts/component_class.h"

class Button;
class Label;
class ObjectFadeInFadeOut;
class Sprite;
class Timeline;

class Window : public Component {
public:
  // What a button can look like.
  struct BtnType {
    Colour outLine_color;           // of its text
    std::vector<Colour> lab_color;  // top and bottom of its text
    std::string btnSpr_name;

    static void describe(RecordTable<BtnType>& table);
  };
  // Those of message boxes, by their place in its layout.
  enum Look { Leave, Main, Go, Usual };

  static void describe(ClassTable<Window>& table);

  // `next` hears the answer: 1 for the right or only button, 0 for the left one or the end of `showTime`. Without a
  // time (0 or less) the window stays. Without `background` the rest of the screen is neither darkened nor blocked;
  // without `canSkip` the buttons do nothing.
  using Next = std::function<void(int click)>;
  void Show(int depth, const std::string& content, const std::string& tip, float showTime, Next next,
            bool background = true, bool canSkip = true);
  // Button 0 is the left or only one. Before the next showing the buttons have their usual texts again.
  void SetButton(int idx, const std::string& name, Look look);
  void setRotate(Rotation rotation);
  // Ends the showing without an answer.
  void Hide();

  // A number for each showing, another one as soon as it has ended.
  int showing() const { return showing_; }

  // ---- for the buttons, and for the clip that closes the window
  void Cancel();
  void Ok();
  void Close() { isClose_ = true; }  // answers as if the time were over; a window without a time stays
  void closeWindow();

  void created() override;

private:
  void reply(int click);
  void startTime();
  Routine waitForEnd();
  void closed();

  Ref<Node> trans_;  // what `setRotate` turns
  Ref<Label> content_lab_, tip_lab_;
  std::vector<Ref<Label>> btns_lab_;
  std::vector<Ref<Button>> btns_;
  std::vector<BtnType> btnTypes_;
  // Both stand on its own node, if at all.
  Ref<ObjectFadeInFadeOut> fade_;
  Ref<Timeline> animator_;
  Vec2 fadeTime_{0.15f, 0.1f};        // seconds in and out
  std::vector<std::string> aniName_;  // the clips that open and close it; the second one has to call `closeWindow`
  Ref<Sprite> mask_spr_;
  std::vector<Colour> mask_color_;    // with and without background
  std::vector<Vec3> mask_pos_;        // the same; without background it should lie off the screen

  float showTime_ = 0;
  bool canSkip_ = true, isClose_ = false;
  Next next_;  // empty once it was called
  int showing_ = 0;
  RoutineRun waiting_;
};
