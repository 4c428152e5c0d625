// The three steps of the game's `WinShow`, and the amounts of the pay table.
//
//   888        the overlay of three eights
//   threeWild  all rows light up and are tripled, and the jokers' overlay comes
//   winLine    the winning row and its cards, while the bar counts; it stands until it is stopped
//
// The first two can't be skipped; they silence the music and lock the bet. The table shows the bet of the spin during
// a round, and that of the bar between rounds.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/bar/bar_state.h"
#include "slot/kit/game_effects.h"
#include "slot_games/fff/hand.h"

class FFF_PayRow;
class FFF_SSManager;
class FFF_WildController;

class FFF_Main_CheckWin : public GameEffects {
public:
  static void describe(ClassTable<FFF_Main_CheckWin>& table);

  void Install(SlotScene& scene) override;
  void joinRound();  // once bar and round are there
  void reset() override;
  void betChanged(int level) override;
  void roundOver() override;

private:
  FFF_SSManager& game() const;
  const fff::Hand& hand() const;
  FFF_PayRow& wonRow() const { return *rows_.at(hand().type); }

  void hear(BarState state);
  void SetWinLabel(double bet);
  void writeWin(int type, int multiplier, bool isGold);
  void lockBet(bool locked);
  void beginSpecialShow(const char* jingle);

  Routine FFFPerform();
  Routine WildPerform();
  void JokerFlash();
  void CloseGoldRunLight();
  Routine WinLinePerform();
  void lightWin(bool running);
  void CloseAllAni();

  std::vector<Ref<FFF_PayRow>> rows_;  // by type
  Ref<FFF_WildController> wildController_;
  Ref<Node> fffParent_;
  Ref<Node> betTitle_, macTitle_;  // of the bar; they are dark during the first two steps
};
