// Joins the pieces of the lamp board to the hooks of kit and bar, and is the way by which they reach each other.
#pragma once

#include "slot/bar/bar_state.h"
#include "slot/kit/scene/slot_scene.h"
#include "slot_games/sml/board.h"
#include "slot_games/sml/board_settings.h"
#include "slot_games/sml/game_data.h"
#include "slot_games/sml/odds_frame.h"
#include "slot_games/sml/sounds.h"
#include "slot_games/sml/stakes.h"

class SML_Gamble;
class SML_Train;
class SML_TreasureBowlLabelController;

class SML_SSManager : public SlotScene {
public:
  static void describe(ClassTable<SML_SSManager>& table);

  BoardSettings board;
  Ref<SML_BetController> bet;
  Ref<SML_LightManager> lightManager;
  Ref<SML_DynamicFrame> dynamicFrame;
  Ref<SML_Train> train;
  Ref<SML_TreasureBowlLabelController> bowl;
  Ref<SML_AudioController> audioController;
  Ref<SML_Gamble> doubleUp;

  SML_GameData& reply() const { return dynamic_cast<SML_GameData&>(data()); }
  double NowRatio() const;  // what a unit is worth in the player's room

  void installGamble(const JSON& entry, Next over) override;
  void playGamble(double win) override;
  void step() override;

protected:
  void beforeBar() override;
  void afterLobby() override;
  void startRound(const JSON& entry) override;
  void onReplay(const JSON& record, ReplayDone done) override;

private:
  void bindBar();
  void showOdds();
  bool stakesAreOpen() const;
  bool refusesSpin() const;
  JSON MyBet();
  void hear(BarState state);
  void clickBlocker();

  Ref<Node> canClick_;  // lies over the rings while a round runs
  Ref<Label> ratioLabel_;
  std::vector<Ref<Label>> lowOdds_, highOdds_;  // by level
  std::vector<Ref<Label>> pays_;                // of the info window, by stake
};
