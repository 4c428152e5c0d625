// Shows what a plate has won, step by step. The game's settings list the steps; one whose condition does not hold is
// passed over. When none is left, the round is told.
//
//   ring        the scatters ring; in free games the step "ringFree" of `FreeGames` takes its place
//   ringAlways  the same in free games too, with the same clip
//   scatter     they move
//   wildRun     the wilds that have won a ring bonus; it comes from `RingBonus`
//   allPlate    the picture of a prize of the whole plate
//   allLines    the lines of several prizes grow one after another, or all their cells are lit together
//   lines       the bar counts the win, while prize after prize is lit; this one goes on until it is stopped
//
// Each plays the clip of its name; the last plays "line" once for each prize.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/reply/spin_data.h"
#include "slot/kit/show/show_clips.h"

class SlotScene;

class WinShow : public Component {
public:
  struct ShowStep {
    std::function<bool()> condition;
    std::function<Routine()> routine;
  };
  static void describe(ClassTable<WinShow>&) {}

  Event<> prizesBegin;  // just before the bar counts the win
  Event<> closes;       // with each `CloseAllAni`: a game's own steps put away what they have shown
  Hook<void()> ownSkipShow;  // of a game that lights its wins itself: in a skipped show, nothing else is lit or closed

  // A game's own steps are added before `Install`. One with a name of the kit's takes its place.
  void addStep(const std::string& name, ShowStep step) { known_.emplace(name, std::move(step)); }
  void Install(SlotScene& scene, const std::vector<std::string>& steps);

  void StartCheckWin(const SlotData& plate);  // which stays as it is while it is shown
  void showChanged(const SlotData& plate);    // the same spin goes on with another
  // The whole win at once, in place of the step that runs; the clip "skip" then ends show and round.
  void GodSpeedAniShow();
  // Ends the running step and its clip. What is lit stays, unless it is closed.
  void stop();
  void CloseAllAni();
  // Where each prize must be lit before the show may end, and one is still to come, it will end by itself after that.
  bool putsOffEnd();
  // The scatters ring while this clip plays.
  Routine ring(std::string clip, std::vector<ShowClips::Cue> cues);
  Routine allPlate();

  // Of this plate.
  bool hasScatterShow() const;
  bool hasShownScatters() const { return scattersShown_; }
  bool hasShownPrize() const { return prizeShown_; }

private:
  const SlotData& result() const { return *result_; }
  Routine playSteps();
  Routine scatter();
  bool leadsIntoFeature() const;
  bool showsAllLines() const;
  Routine allLines();
  bool isBigTogether() const;
  Routine allTogether();
  void showAllPrizes();
  void showWholeWin();
  Routine lines();
  void showPrize(const SlotData::Prize& prize);
  std::string textOf(const SlotData::Prize& prize) const;

  SlotScene* scene_ = nullptr;
  const SlotData* result_ = nullptr;
  std::map<std::string, ShowStep> known_;
  std::vector<ShowStep> steps_;
  int stops_ = 0;  // so that a step can tell whether the bar's answer to its report has stopped it
  bool scattersShown_ = false, prizeShown_ = false;
  bool freeGameLineAllOnce_ = false, freeGameLineAllOnceRunOver_ = false;  // each prize was lit; the end waits for it
};
