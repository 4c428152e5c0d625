// One closed treasure of the pick game. It only shows what it is told, by the clips of its own timeline.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"

class Label;
class Sprite;
class Timeline;

class JpGamePick : public Component {
public:
  static void describe(ClassTable<JpGamePick>& table);

  Hook<void()> onClick;
  Hook<void()> onFinalShown, endCallback;  // the final picture has burst out; it has come to rest

  void OnClick() { onClick(); }
  bool isPick() const { return isPick_; }

  void Init();         // closed and dark
  void Ready();        // it glows
  void DisablePick();  // no longer, if it is still closed
  void OnPick(int points);
  void OnPickImg(const std::string& picture);
  // What it would have held: the picture, or without one the points.
  void OnEnd(int points, const std::string& picture);

private:
  void write(int points);
  void OnFlyEnd();
  void OnPickImgToDo() { onFinalShown(); }
  void OnEndDone() { endCallback(); }

  Ref<Timeline> animator_;
  Ref<Label> lb_value_, lb_fly_;
  Ref<Sprite> sp_end_;

  bool isPick_ = false;
};
