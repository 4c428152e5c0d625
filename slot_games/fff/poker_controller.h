// The three cards as the game's `Plate`. They fly from the deck to their places and turn up one after the other, twice
// as fast at god-speed; no stop cuts that short. Until the first spin the places are empty.
//
// Each of its `cards` has a descendant "gilt", which covers the face of an eight, and an "aura" with "sparks".
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"
#include "slot_games/fff/hand.h"

class FFF_SSManager;
class PokerCard;

class FFF_PokerController : public Plate {
public:
  static void describe(ClassTable<FFF_PokerController>& table);

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override { return {plate_.reels.begin(), plate_.reels.end()}; }
  void show(const std::vector<int>& symbols) override;  // no card, whatever it is given
  void start(const SpinData& spin) override;
  void stopEarly() override {}

  // ---- the show
  void lightEights(bool moving);
  void SetPokerFrame();
  void closeLights();

private:
  Node& part(int place, const char* name) const;
  Routine deal();
  void StartPokerTween(int place, double seconds);
  void CloseBG(int place, double speed);

  std::vector<Ref<PokerCard>> cards_;
  double commonDuration_ = 0.26, fastDuration_ = 0.13;  // of a card's flight
  double dealGap_ = 0.09, turnGap_ = 0.17;              // seconds from one card to the next
  std::vector<Colour> frameColours_;                    // common, gold, joker

  FFF_SSManager* scene_ = nullptr;
  fff::Hand plate_;
};
