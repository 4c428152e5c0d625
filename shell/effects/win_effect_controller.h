// The panel of one celebration, with the win that counts up.
//
// Meanwhile it climbs: the skies and titles of the lower levels come first, each with a flash and a blow, up to those
// of the level that was won.
//
// Soon after the count it steps aside and leaves the sight of the game free.
//
// Its figures are as large as the whole win allows from the start on, so that they keep their size while it grows.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Tween;
class TweenRunNum;

class WinEffectController : public Component {
public:
  static void describe(ClassTable<WinEffectController>& table);

  void StartEffect(double value, double time);  // counts from 0, in so many seconds
  void StopEffect();                            // shows the win at once, if it still counts
  void CloseEffect();
  bool isShown() const { return obj_->isShown(); }

private:
  void fit() const;
  Routine climb(double time);
  void showLevel(std::size_t level) const;  // counted from the lowest
  void move(Vec2 at, float scale, float backAlpha, double seconds) const;

  Ref<Node> obj_, back_;
  Ref<Node> aside_;  // all that steps aside, while the back fades
  Vec2 asideAt_;
  float asideScale_ = 1;
  Ref<TweenRunNum> value_run_;
  Ref<Label> value_lab_;
  std::vector<Ref<Node>> skies_, titles_;  // of each level up to that which was won; the lowest panel has no title
  Ref<Tween> shake_;                       // plays with each title
  Ref<Tween> landing_;                     // plays when the number has come to rest
  Ref<Node> ring_;                         // of coins that fly out then
  Call stepsAside_;
  bool isOpen_ = false;  // it counts
  std::string win_;      // as it is written in the end
};
