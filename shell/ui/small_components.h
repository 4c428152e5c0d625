// Components of a few lines each, for layouts to put on their nodes.
#pragma once

#include "engine/base/event.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/text/format.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"

// Stands wherever its target stands.
class ObjectFollower : public Component {
public:
  static void describe(ClassTable<ObjectFollower>& table) { table.field("target", &ObjectFollower::target); }
  Ref<Node> target;
  void fixedStep() override {
    if (target) node().setWorldPosition(target->worldPosition());
  }
};

// Writes what another label writes: a shadow, a second view.
class EquareUILable : public Component {
public:
  static void describe(ClassTable<EquareUILable>& table) { table.field("target", &EquareUILable::target); }
  Ref<Label> target;
  void shown() override { self_lab_ = node().get<Label>(); }
  void step() override {
    if (self_lab_ && target) self_lab_->setText(target->text());
  }

private:
  Ref<Label> self_lab_;
};

// Holds the timeline of its node and lets it go on.
class UIAnimatorControl : public Component {
public:
  static void describe(ClassTable<UIAnimatorControl>& table) {
    table.operation("Play", &UIAnimatorControl::Play).operation("Pause", &UIAnimatorControl::Pause);
  }
  Hook<void(float share)> OnPause;  // how far the clip has come
  void Play() {
    if (auto* animator = node().get<Timeline>()) animator->setSpeed(1);
  }
  void Pause() {
    auto* animator = node().get<Timeline>();
    if (!animator) return;
    animator->setSpeed(0);
    OnPause(static_cast<float>(animator->share()));
  }
};

// Starts all tweens of its node over, each time it is shown.
class UITavroEnableRestartTween : public Component {
public:
  static void describe(ClassTable<UITavroEnableRestartTween>&) {}
  void shown() override {
    sendMessage(node(), "ResetToBeginning");
    sendMessage(node(), "PlayForward");
  }
};

// Shows once a second how long a frame takes, and how many come in a second.
class UpdateManager : public Component {
public:
  static void describe(ClassTable<UpdateManager>& table) {
    table.field("delta_lab", &UpdateManager::delta_lab_).field("fps_lab", &UpdateManager::fps_lab_);
  }
  void step() override {
    const Clock& clock = engine().clock();
    if (clock.realTime() < next_) return;
    next_ = clock.realTime() + 1;
    const auto seconds = static_cast<float>(clock.realFrameTime());
    delta_lab_->setText(formatText("{0}", seconds));
    fps_lab_->setText(formatText("{0}", 1 / seconds));
  }

private:
  Ref<Label> delta_lab_, fps_lab_;
  double next_ = 0;
};

// Hides a widget without taking it away: it is laid out, steps and can be touched.
struct UIWidgetExtension {
  static constexpr float minAlphaNum = 0.003f, maxAlphaNum = 1;
  static void MinAlpha(Node& widget) { widget.setAlpha(minAlphaNum); }
  static void MaxAlpha(Node& widget) { widget.setAlpha(maxAlphaNum); }
  static void SetVisible(Node& widget, bool value) { widget.setAlpha(value ? maxAlphaNum : minAlphaNum); }
};
