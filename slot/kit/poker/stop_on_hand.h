// The rule of auto-spin that only poker machines have: it stops at a chosen hand or a better one.
//
// Its button stands in the auto-spin window. The choice begins at three of a kind and lasts as long as the scene.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/poker/hand.h"

class Label;
class PokerScene;

class StopOnHand : public Component {
public:
  static void describe(ClassTable<StopOnHand>& table);

  void Install(PokerScene& scene);
  void OpenSeletStopWin();
  bool CheckCustomAutoStop() const;

private:
  std::vector<int> targetAutoTypes() const;
  void choose(int type);

  Ref<Label> seletStopWinLable_;
  PokerScene* scene_ = nullptr;
  int chekcAutoTypeNum_ = poker::ThreeOfAKind;
};
