// What CLFL adds to the kit: the gables with their rule and their tip, the character, the text of a way, and how lit
// symbols move: big ones on all reels, wilds and scatters play frames, all others blink.
//
// Its settings stand under "own" in game.json: "gableIDX" gives the reels in the order in which the bet levels open
// them, "wildTimes" what each reel with a wild multiplies a way by.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"
#include "slot/kit/show/show_clips.h"

class CLFL_GableManager;
class CLFL_RemindTipFadeOut;
class CLFL_UISpriteAniSwitchAtlas;
class FrameAnimation;

class CLFL_Effects : public GameEffects {
public:
  static void describe(ClassTable<CLFL_Effects>& table);

  void Install(SlotScene& scene) override;
  void reset() override;
  void betChanged(int level) override;
  bool shows(int reel, int symbol) const override;
  Routine beforeRoll() override;
  Routine whileRolling(std::string clip) override;
  void reelLanded(int reel) override;
  bool moveLit(Sprite& sprite, int symbol, int reels) override;
  double litTime() const override { return 2; }
  std::string prizeText(const SlotData::Prize& prize) const override;
  void roundOver() override { SelectGableDisplay(true); }

private:
  void SelectGable(int betLevel);
  void SelectGableDisplay(bool show);
  std::vector<ShowClips::Cue> cuesOf(const std::string& clip);
  void sendCharacterAway();
  void playFrames(FrameAnimation& frames, int symbol) const;
  static Routine blink(Ref<Node> symbol);

  Ref<CLFL_GableManager> gable_;
  Ref<CLFL_RemindTipFadeOut> remindTip_;
  Ref<CLFL_UISpriteAniSwitchAtlas> role_;
  std::vector<RoutineRun> blinking_;  // until the cells go dark
  bool initNoPlayAudio_ = true;  // the bet that the player finds at a machine makes no sound
};
