// The board at the end of a show: the areas that are paid, each with its payout, and the player's win running up. Where
// he has bet, his stake stands before the payout. Who has won nothing sees a small plate.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sounds.h"
#include "table_games/party_animal/session/area_grid.h"

class BetSlip;
class Label;
class TweenRunNum;
class paHistoryItemUI;
class thirdPartyGameSceneManager;

class paTableWinBoardUI : public Component {
public:
  static void describe(ClassTable<paTableWinBoardUI>& table);

  // `opt` holds "winFlag", "winType" and "extra".
  void InitWinData(double totalWin, const JSON& opt, const pa::Grid& payouts, const BetSlip& slip);
  double winValue() const { return winValue_; }
  void PlayWinAudio(thirdPartyGameSceneManager& scene);  // once a round: the board brings it if nothing did before
  void ShowWinBoard(thirdPartyGameSceneManager& scene);
  void CloseWinBoard();
  void StartTweenRunNum();  // its clip calls it as the win pops

  Hook<void()> SetPlayerWinInfo, GetHistory, ShowOver;

private:
  paHistoryItemUI* addPrize(const std::string& payout);
  void addArea(int area, const pa::Grid& payouts, const BetSlip& slip);
  void addAllAnimals(const pa::Grid& payouts);

  Ref<thirdPartyGameSceneManager> scene_;
  Ref<Node> ui_, winPlate_, plainPlate_;
  std::vector<Ref<Node>> prize_;
  Ref<TweenRunNum> value_lab_;
  std::vector<SoundPtr> winSound_;  // of a plain round, and of a special one
  SoundPtr washCoinAudio_, getEndAudio_;

  double winValue_ = 0;
  bool special_ = false, isHeard_ = false;
  std::size_t targetCount_ = 0;
  Call over_;
};
