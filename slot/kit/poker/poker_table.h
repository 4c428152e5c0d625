// The five cards of a video-poker machine: its `Plate`, started twice in a round.
//
// The deal turns all of them up and shows the holds that the server suggests. The draw turns down those that were not
// held, and opens them from the left, one after the other. Neither can be cut short.
#pragma once

#include "engine/base/geometry.h"
#include "engine/layouts/component_class.h"
#include "slot/kit/poker/poker_data.h"
#include "slot/kit/round/plate.h"

class PokerCard;

class PokerTable : public Plate {
public:
  static void describe(ClassTable<PokerTable>& table);

  Hook<void()> dealt;  // the holds are shown and may be changed

  void Install(SlotScene& scene) override { scene_ = &scene; }
  std::vector<int> symbols() const override { return {plate_.begin(), plate_.end()}; }
  void show(const std::vector<int>& symbols) override;  // the backs, whatever it is given
  void start(const SpinData& spin) override;
  void stopEarly() override {}
  bool awaitsPlayer() const override { return hand().isFirst; }

  // ---- between deal and draw
  bool takesHolds() const { return takesHolds_; }
  bool isPlayedByHand() const;
  void SetHoldCards(int index);  // the player's tap on a card
  std::string lockHolds();       // as the draw sends them: "10010"

  // ---- after the draw
  // Frames the cards that make the hand, and darkens the others.
  void frameHand(Colour colour, bool blinks);
  void steadyFrames();
  Routine wave();  // the cards of the hand hop, from the left
  void darken();
  void CardsLiveAni();  // the table is cleared

private:
  PokerData::Hand& hand() const;
  double speed() const;
  Routine deal();
  Routine openReplaced();
  void open(int place);
  void showHold(int place);

  std::vector<Ref<PokerCard>> cards_;
  double dealGap_ = 0.11;   // seconds from one card of the deal to the next
  double two_ = 2;          // times as fast at god-speed
  bool holdNotes_ = false;  // each place has a note of its own, in place of the sounds for holding and letting go
  Colour holdColour_;

  SlotScene* scene_ = nullptr;
  poker::Cards plate_{};
  poker::Marks holdArr_{};  // as they were sent
  bool takesHolds_ = false;
};
