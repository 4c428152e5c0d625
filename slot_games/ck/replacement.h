// Shows how a free game replaces reels. A fan opens, and a curtain falls over each of them. Behind it the reel gets a
// cover: four still pictures of its new symbol, in front of which only its scatters roll on. Once the reel rests, it
// shows that plate by itself.
//
// This node lies over the plate. Each child of "handsels" belongs to a reel, and has that cover as its child "spr".
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/ck/game_data.h"

class Reel;
class WildReels;

class CK_ChekcNextReplace : public Component {
public:
  static void describe(ClassTable<CK_ChekcNextReplace>& table);

  void Install(SlotScene& scene) { scene_ = &scene; }

  // In this order, while the reels roll.
  void PlayAni(CK_GameData::Replaced open);
  void dropCurtains();
  void SetRollStop();
  void ReturnSpeed();

  void reelLanded(int reel);
  // The scatters on replaced reels give way to the symbol that the lines take, until `StopAni`.
  void hideScatters();
  // Nothing of it is left, on this node or on the reels.
  void StopAni();

private:
  Reel& reel(int number) const;
  Routine uncoverAtRest(int number);

  Ref<Node> fanSprite_;
  Ref<WildReels> curtains_;
  std::vector<Ref<Node>> handsels_;

  SlotScene* scene_ = nullptr;
  CK_GameData::Replaced myOpen_;
};
