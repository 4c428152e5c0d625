// The two steps of the game's `WinShow`.
//
//   wholePlates  a picture on each plate that is all of one kind, or one for several together; it can't be skipped
//   prizes       all marks, lines and amounts at once, while the bar counts; it stands until it is stopped
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"
#include "slot_games/s8/plates.h"

class Label;
class S8_Cabinet;
class S8_SSManager;

class S8_Main_CheckWin : public GameEffects {
public:
  static void describe(ClassTable<S8_Main_CheckWin>& table);

  void Install(SlotScene& scene) override;

private:
  S8_SSManager& game() const;
  const s8::Spin& plates() const;
  S8_Cabinet& cabinet(int plate) const;
  Colour frameColourOf(const s8::PlateResult& plate) const;

  Routine APPerform();
  void showWholePlates();
  void showCombined(Node& picture);
  void fadeWholePlates();
  Routine WinLinePerform();
  void LineAniShow();
  void showPrizesOf(int place);
  void GodSpeedAniShow();
  void CloseAllAni();

  Ref<Node> any7Parent_, allApUITexture_;
  std::vector<Ref<Node>> bigAPTexture_;  // for the kinds 2 and 1
  Ref<Label> any7WinLabel_, any7CountLabel_, apWinLabel_;
  std::vector<Colour> lineColours_, apColours_;  // by line; by the kind of a whole plate
  Colour markColour_;
  std::vector<double> scaleDuration_;  // of a cell's pulse: for lines, for one whole plate, for several
};
