// The overlay on which every slot game plays a jackpot: bells, a banner, a fade to the pick game, and a fade back.
//
//   overlay.node().show();
//   overlay.OnJpExit = exit;
//   overlay.InitJP(win, takeClip, runTime, bar.slotBtnUI_obj);
//   overlay.OnJpShowBeforeJp();
//
// It hides itself after `OnJpExit`. In a replay it leaves the board standing under the control bar, until the game
// hides it. The events of its clips and the ends of its fades move it on. Hiding it ends everything it does.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"
#include "slot/jackpots/jp_win.h"

class JpGameManager;
class Timeline;

class JpBlack : public Component {
public:
  static void describe(ClassTable<JpBlack>& table);

  // ---- set by the scene
  Ref<Node> MacRoom_obj;                // hidden during the pick game
  Hook<void()> OnJpOpen, OnExitJpToDo;  // the screen has gone black before it; after it

  // ---- set for each jackpot
  Hook<void()> OnJpExit;
  Hook<void(double win)> OnJPSetOverN;  // just before, but not in a replay
  // `onHideObj` is the control bar; it is hidden with the machine.
  void InitJP(const JpWin& win, SoundPtr takeClip, double runTime, Ref<Node> onHideObj);
  void OnJpShowBeforeJp();

  Ref<JpGameManager> jpGameManager;

  void created() override;

private:
  enum class Fade { None, IntoGame, BackToMachine, ToBlack };
  enum Clip : std::size_t { Intro, Closing };  // in `ani_name`

  void fade(Fade purpose);
  void ring(const SoundPtr& bells);
  void OpenJp();
  void showMachine(bool shown);
  void onGameClosed();

  // ---- events of the clips and of the fade
  void JpRing() { ring(ring_); }
  void JpRing2() { ring(ring2_); }
  void OnOpenJp();
  void OnJpEndBlack();
  void BlackEnd();
  void GameEnd();

  Ref<Timeline> animator_;
  std::vector<std::string> ani_name_;
  Ref<Node> black_obj_;  // the end of its TweenAlpha calls `BlackEnd`
  double fadeTime_ = 0.4;
  Ref<Node> getJpGame_;  // the banner
  Ref<Node> cover_;      // keeps presses from the machine and its bar
  Ref<SoundSource> bells_;
  SoundPtr ring_, ring2_;

  JpWin win_;
  SoundPtr takeClip_;
  double run_time_ = 0;
  Ref<Node> OnHideObj_;
  Fade black_int_ = Fade::None;
};
