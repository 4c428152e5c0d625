// The shaker and the three dice in it.
//
// Cover and plate are flat pictures that its clips move; the dice are the bodies of a `Solid`, with the pictures
// "die_1" to "die_6". The clips call the operations below, by which the table learns how far they have come.
#pragma once

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "table_games/dice/dice_throw.h"

class Solid;
class Timeline;

class DiceShaker : public Component {
public:
  // One way in which the dice may lie.
  struct dicePos {
    Vec3 first, second, third;
    static void describe(RecordTable<dicePos>& table);
  };
  static void describe(ClassTable<DiceShaker>& table);

  void setDiceToCountView() { play(aniIdle_name_); }
  void playShakeAni() { play(aniShake_name_); }
  void playOpenAni(const DiceThrow& dice, int showType);
  void cleanDice() { model_obj_->hide(); }

  Hook<void()> onShakeZoomStartEvent, onShakeAniDoneEvent, onOpenAniDone;
  Hook<void(const SoundPtr&)> playSE;

private:
  void play(const std::string& clip);
  void place(int die, int face, Vec3 position);

  // ---- called by the clips
  void shakeStart();
  void playShakeSound() { playSE(shake_sound_); }
  void playShakeDoneSound() { playSE(shakeDone_sound_); }
  void shakeZoomStart() { onShakeZoomStartEvent(); }
  void playNarrowSound() { playSE(narrow_sound_); }
  void shakeZoomDone() {}  // it is back in its place; nobody waits for that
  void shakeDone();
  void openZoomDone();
  void playOpenSound() { playSE(open_sound_); }
  void openDone() { onOpenAniDone(); }

  Ref<Node> model_obj_;
  Ref<Timeline> model_ani_;
  Ref<Solid> dice_;
  std::vector<Ref<Node>> diceShadows_;
  std::string aniIdle_name_ = "idle", aniShake_name_ = "shake", aniOpen_name_ = "open";
  std::vector<dicePos> dicePosition_vec_;
  bool randomRotate_ = false;  // else each die lies at `restingAngle`
  float restingAngle_ = 0;
  Vec2 shadowOffset_{7, -2};
  SoundPtr shake_sound_, shakeDone_sound_, narrow_sound_, open_sound_, betSound_, openSound_;
};
