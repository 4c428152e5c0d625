// The roulette before the free games. Its wheel draws their number from "own"."freeCount" of the settings, and a small
// reel beside it draws their fruit. The wheel then leaves; the fitting with number and fruit stays, and counts the
// games that are left. The clips "rouletteIn", "rouletteCount" and "rouletteItem" give the pace.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Reel;
class SBHZ_GameData;
class SlotScene;
class Timeline;
class WheelPointer;
class WheelRun;

class SBHZ_RouletteController : public Component {
public:
  static void describe(ClassTable<SBHZ_RouletteController>& table);

  void Install(SlotScene& scene);
  Routine play();  // for the spin that is shown
  void SetTime(int left, bool isSpent = false);  // to be heard if a game is spent
  void close();

private:
  const SBHZ_GameData& data() const;
  int segmentWith(int games);
  void Wake();
  Routine turn(const WheelRun& run);
  void Finish(int segment);
  void RouletteEndSetTime();
  void StopRoll();
  void ShowItem();
  void OnNeonPlay();
  void ToHideRoulette();

  Ref<Node> other_, fitting_, freeLook_;
  Ref<Node> roultterTransform_, segment_, frame_, neon_, item_;
  Ref<WheelPointer> arrow_;
  Ref<Timeline> stars_, count_;
  Ref<Label> time_, shadowLabel_;
  std::vector<Colour> segmentColours_;  // in turn

  SlotScene* scene_ = nullptr;
  Ref<Reel> roll_;
  std::vector<int> freeCount_;
  std::vector<Ref<Label>> games_;  // on the segments
  int rouletteNum_ = 0;  // the tick that was heard last
};
