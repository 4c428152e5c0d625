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

  void StartEffect(double value, double time);  // counts from 0 in so many seconds
  void StopEffect();                            // shows the win at once; does nothing unless it counts
  void CloseEffect();
  bool isShown() const { return obj->isShown(); }

private:
  void fit(const std::string& text) const;
  void land() const;

  Ref<Node> obj;
  Ref<TweenRunNum> value_run;
  Ref<Label> value_lab;
  Ref<Tween> landing;  // plays when the number has come to rest
  bool isOpen = false;
  std::string format_;
  double target_value = 0;
};
