// Shows one sequence of pictures on a group of sprites at once: frames around winning cells, effects on scatters.
//
//   player->SetPos(0, cell); player->activeSprite(0);
//   player->next = [this] { showNextLine(); };
//   player->ResetToBeginning(); player->Play();
//
// The group is `sprites`, or the children of its node if there are none. It waits for `Play`. Until its rate has been
// set by one of the resets it shows a new picture in every frame. Games derive from it and take over `ResetToBeginning`
// or `step`. What else it can do stands in engine/motion/frame_animation.h.
#pragma once

#include "engine/motion/frame_animation.h"

class GroupAnimationPlayer : public FrameAnimation {
public:
  GroupAnimationPlayer();
  static void describe(ClassTable<GroupAnimationPlayer>& table);

  int framesPerSecond = 30;  // counts from the next `ResetToBeginning` on; with 0 nothing moves
  int& idxFrom = restartAt;  // the picture at which every further pass begins
  Hook<void()> next;         // at the end of each pass, the picture with which it goes on chosen but not yet shown

  void Play() { play(); }
  void Pause() { pause(); }
  void ResetRate(int fps) { rate = fps; }
  virtual void ResetToBeginning();  // shows the first picture; plays only if it did
  void Close();                     // hides the nodes of all sprites, and stops
  void HideAll();                   // makes them invisible, and stops

  // ---- one sprite of the group; an empty place does nothing
  int spriteCount() const { return static_cast<int>(sprites.size()); }
  void activeSprite(int i) { if (Node* one = nodeOf(i)) one->show(); }
  void closeSprite(int i) { if (Node* one = nodeOf(i)) one->hide(); }
  bool spriteActive(int i) const { return nodeOf(i) && nodeOf(i)->isShown(); }
  void spriteAlpha(int i, float alpha) { if (Node* one = nodeOf(i)) one->setAlpha(alpha); }
  void SetPos(int i, Vec3 position) { if (Node* one = nodeOf(i)) one->setPosition(position); }

  // Other pictures for the same sequence, one for each of `frames`; those without a new one stay.
  void SetSpriteName(const std::vector<std::string>& pictures);

  void created() override;
  void step() override;

protected:
  void tellEnd() override;

private:
  Node* nodeOf(int i) const;
};
