// The four reels inside the ring, each of one row. They are copies of the template "inner_reel", side by side, and roll
// on strips that are made here: the server sends none.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/settings/game_settings.h"

class Reel;

class InnerReels : public Component {
public:
  static void describe(ClassTable<InnerReels>& table) { table.field("inner_reel", &InnerReels::inner_reel_); }

  void Install(const RollSettings& roll);
  // All stand still, and none is marked.
  void reset();

  void FG_StartRoll(std::vector<int> result);
  void SetStopAni(int reel);  // nothing beyond the last
  bool isAtRest() const;
  std::vector<int> symbols() const;

  // These move in a frame, and no others, until the marks are cleared.
  void markSymbol(int symbol);
  void markRun(int first, int count);
  void clearMarks();
  float middleOf(int first, int count) const;  // of so many reels, from the middle of all

private:
  int anyFiller() const;
  void mark(int reel);

  Ref<Node> inner_reel_;
  std::vector<Ref<Reel>> reels_;
  std::vector<Ref<Node>> marks_;
  std::vector<std::vector<int>> strips_;
  std::vector<int> result_;
  RollSettings roll_;
};
