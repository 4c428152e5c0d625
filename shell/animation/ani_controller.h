// Sprite animations that follow one another, each on a sprite of its own: a certain picture of one starts the next.
//
// The logo of the first screen runs once. Its stages stay as they are when the next takes over, and two seconds after
// the last one it calls `end`. The star on the login screen (`star_AniController` in layouts) begins anew for as long
// as it is shown, one stage in sight at a time; so do the logos of the lobby (`LobbyPageAniController`), after a pause.
//
// A picture that a long frame has passed counts as reached, and so does the end of a pass: the client waits for the
// logo, which therefore always ends.
#pragma once

#include "engine/sound/sound_source.h"
#include "shell/animation/ui_sprite_animation.h"

class AniController : public Component {
public:
  static void describe(ClassTable<AniController>& table);

  bool repeats = false;
  double restartDelay = 0;        // seconds between two cycles
  bool firstCycleUnseen = false;
  Actions end;

  void InitLion();  // back to the first picture, with nothing else in sight
  void Open();      // plays, from the first stage on

private:
  void playStage(std::size_t stage);
  void leaveStage(std::size_t stage);
  void finish();

  std::vector<Ref<UISpriteAnimation>> ani_sprAnis_;  // the stages
  std::vector<std::string> change_;                  // the picture of each that starts the next
  std::string playAudio_;                            // the picture of the first that starts the sound
  Ref<SoundSource> audio_;
  Ref<Node> finalSpr_;  // shown shortly before the end

  std::size_t nowTargetIDX_ = 0;
  bool isPlayAudio_ = false;  // the sound is still due
  bool hasRunOnce_ = false;
  Call waiting_;
};
