// The board on which a jackpot is counted, under fireworks and beside the share card. Hiding it ends all three.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/jackpots/jp_win.h"

class EffectManager;
class Sprite;
class TweenRunNum;

class JpEndBoard : public Component {
public:
  static void describe(ClassTable<JpEndBoard>& table);

  void prepare(const JpWin& win, int room);  // shows 0, and no button
  void offerShare();
  // Its button comes at once, for the power jackpot after a while, and in a replay never.
  void count(double seconds, std::function<void()> counted);
  void finish();  // the total at once; `counted` is dropped

  void hidden() override;

private:
  void stop();

  Ref<TweenRunNum> runNum_;
  Ref<Sprite> sp_end_, sp_result_;  // the name of the jackpot, and its emblem
  Ref<Node> endResultBtn_;
  std::vector<std::string> end_rooms_sp_, show_rooms_sp_;  // both of the lobby's jackpot, by room
  std::string end_jp_sp_, show_jp_sp_, powerJPSpName_;
  double jp2SkipWaitTime_ = 2;

  JpWin win_;
  Ref<EffectManager> sharing_;
  Call buttonComes_;
  bool hasFireworks_ = false;
};
