// The lights by which a coin of IG collects: one after the other flies to it from each coin that gives, and its value
// grows by that one's. Then its value joins the total.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/ig/coin_plate.h"

class IG_DownAniController;
class IG_FreeGame;
class IG_ScatterAni;
class SlotScene;
class Sprite;

class IG_SpecialLightController : public Component {
public:
  static void describe(ClassTable<IG_SpecialLightController>& table);

  Routine play(SlotScene& scene, std::vector<ig::CoinPlate::Collection> collections);
  void close();

private:
  Routine fly(const IG_ScatterAni& from, const IG_ScatterAni& to);

  Ref<IG_DownAniController> downAniController_;
  Ref<IG_FreeGame> fg_;
  Ref<Sprite> specialLight_;  // the IG_SpecialLight; its picture points to the right
  double minTime_ = 0.24;     // of a flight
};
