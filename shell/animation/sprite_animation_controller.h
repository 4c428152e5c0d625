// The symbols that have won come to life: each cell of a board plays the frames of its own symbol, all at one pace.
//
// The pace is a clip of a timeline which calls `SetSpriteName` for every frame. The names of a symbol's frames differ in
// their number: "cherry_{0:000}".
#pragma once

#include "engine/drawing/sprite.h"
#include "engine/motion/timeline.h"

class SpriteAnimationController : public Component {
public:
  static void describe(ClassTable<SpriteAnimationController>& table);

  // `open` has the symbol for each cell, below 0 for none. Games with free games show other frames in them: `data_idx`
  // is then above 0.
  void PlayAni(std::vector<int> open, int data_idx);
  void SetSpriteName();
  void StopAni();  // hides the cells

private:
  void showFrame(int number);

  Ref<Timeline> animator_;
  std::string aniName_;
  std::vector<std::string> spriteName_, freeSpriteName_;  // by symbol
  std::vector<Ref<Sprite>> sprites_;                      // the cells
  std::vector<Ref<Sprite>> buttom_spr_;                   // below the cells
  int finalIDX_ = 0;  // the last frame: it stays until the end
  int stopIDX_ = 0;   // the call after this one, counted from 0, ends it

  std::vector<int> myOpen_;
  int dataIdx_ = 0, nowIDX_ = 0, addIDX_ = 0;
  bool isPlay_ = false;
};
