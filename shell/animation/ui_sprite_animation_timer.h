// A sprite animation with a script in place of a rate: a list of segments, each with its own pictures and time.
//
//   <UISpriteAnimationTimer prefix="dance_">
//     <PlayInfoList>
//       <step duration="1.2" spriteBegin="0" spriteEnd="5" playCount="3"/>
//       <rest duration="2" spriteBegin="6" spriteEnd="6"/>
//     </PlayInfoList>
//   </UISpriteAnimationTimer>
#pragma once

#include "shell/animation/ui_sprite_animation.h"

struct SAT_PlayInfo {
  double duration = 0;                 // seconds, up to the next segment
  int spriteBegin = 0, spriteEnd = 0;  // the first and last picture by its place; below 0 nothing is shown
  double beginTime = 0;                // of the duration, how long the last picture stays in the end
  int playCount = 1;                   // how often its pictures follow each other in that time

  static void describe(RecordTable<SAT_PlayInfo>& table);
};

class UISpriteAnimationTimer : public UISpriteAnimation {
public:
  static void describe(ClassTable<UISpriteAnimationTimer>& table);

  std::vector<SAT_PlayInfo> PlayInfoList;

  void started() override;  // plays one frame later
  void fixedStep() override;

private:
  struct PlayAction {
    int spriteIndex;
    double triggerTime;
  };
  void addActions(const SAT_PlayInfo& info, double begin);
  void showAction();

  std::vector<PlayAction> PlayActionList_;
  std::size_t PlayIndex_ = 0;
  double PlayTime_ = 0;
  bool FirstActive_ = true;
};
