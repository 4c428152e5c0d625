/*
 * Both fades run on the node's one TweenAlpha, which `fade` finds or adds and then sets up afresh.
 */
#include "shell/ui/object_fade_in_fade_out.h"

#include "engine/motion/tweens.h"

void ObjectFadeInFadeOut::describe(ClassTable<ObjectFadeInFadeOut>& table) {
  table.field("in_value", &ObjectFadeInFadeOut::in_value).field("out_value", &ObjectFadeInFadeOut::out_value);
}

void ObjectFadeInFadeOut::StartFadeIn(float time, std::function<void()> next) {
  // Alpha is set before the node is shown, so it never appears at its old brightness.
  FadeInInit(out_value);
  node().show();
  fade(out_value, in_value, time, std::move(next));
}

void ObjectFadeInFadeOut::StartFadeOut(float time, std::function<void()> next) {
  fade(in_value, out_value, time, [this, next = std::move(next)] {
    if (next) next();
    // Hiding comes last, so a `next` that shows the node again is undone here.
    node().hide();
  });
}

void ObjectFadeInFadeOut::fade(float from, float to, float time, std::function<void()> end) {
  auto* tween = node().get<TweenAlpha>();
  if (!tween) tween = &node().add<TweenAlpha>([](TweenAlpha& made) { made.setEnabled(false); });
  tween->from = from;
  tween->to = to;
  tween->duration = time;
  tween->end = {.code = std::move(end)};
  tween->restart();
  tween->play();
}
