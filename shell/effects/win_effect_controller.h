// The panel of one celebration, with the win that counts up.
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

  Ref<Node> obj_;
  Ref<TweenRunNum> value_run_;
  Ref<Label> value_lab_;
  Ref<Tween> landing_;   // plays when the number has come to rest
  bool isOpen_ = false;  // it counts
  std::string win_;      // as it is written in the end
};
