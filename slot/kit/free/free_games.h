// Free games: a board tells how many were won, the machine changes its light and its music, the spins that came with
// the reply are played one by one, and a board tells their total. Then the plate that won them is back.
//
// The clips "freeIn", "freeNext" and "freeOut" give the pace. Games that are won meanwhile are added at once; the
// step "ringFree" of the win show, which comes from here, tells of them with a card. Where they wait for the end of
// the running set, the card comes then, with the clip "freeAgain".
//
// Where the player chooses their kind, the `choice` and the clip "freeChosen" take the place of the first board. A
// later choice begins a new series, which the bar counts from 0 again.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/feature.h"

class FreeChoice;
class Label;
class RetriggerCard;
class ScatterComets;

class FreeGames : public Feature {
public:
  static void describe(ClassTable<FreeGames>& table);

  void Install(SlotScene& scene) override;
  bool RoundReport::*flag() const override {
    return isBonus_ ? &RoundReport::haveBonus : &RoundReport::haveFree;
  }
  bool isWon() const override;
  bool goesOn() const override;
  Routine goOn() override;
  void reset() override;

  // A game may tell the bar of added games itself, when its own show has come to them.
  bool countsByItself = true;
  void raiseCounter(int total);

private:
  Routine enter();
  Routine choose();
  Routine leave();
  void FreeSpin();

  Routine ringFree();
  Routine addNextSet();
  void countAddedGames();

  void gather();
  void announce();
  void begin();
  void showTotal();
  void showNoWin();
  void end();
  void Change(bool free);
  void setBackground(bool free);

  Ref<Node> cover_, haveFreeGameBoard_, freeGameWinBoard_, noWinCard_;
  Ref<Label> freeGameTime_, freeGameWin_;
  Ref<ScatterComets> comets_;
  Ref<RetriggerCard> retrigger_;
  Ref<FreeChoice> choice_;
  std::vector<Ref<Node>> mainLook_, freeLook_;  // what only the base game shows, and what only free games do
  bool isBonus_ = false;                        // the bar knows them as that
  bool opensBarCounter_ = true;                 // else only the line above the bar counts them
  bool restoresPlate_ = true;                   // else that of the last free spin stays

  SlotScene* scene_ = nullptr;
  bool running_ = false;
  int counted_ = 0;  // the games that the bar knows of
  int earlier_ = 0;  // those of the series before this one
  std::vector<int> savedPlate_;
};
