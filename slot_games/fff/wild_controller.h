// The overlay of three jokers. Its label follows the bar's count, and it stands until the win is taken.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class TweenRunNum;

class FFF_WildController : public Component {
public:
  static void describe(ClassTable<FFF_WildController>& table);

  void Install(TweenRunNum& barCount);

  void StartTweenScale();  // it comes
  void StartTweenAlpha();  // its label does
  void SetFinalWin(const std::string& win);
  void TweenAlphaBack();
  void ResetWildShowObj();

private:
  Ref<Node> wildParent_, winLabelObj_;
  Ref<Label> wildWinLabel_;
  bool follows_ = false;
};
