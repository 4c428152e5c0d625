// The double-up on big or small. It lies inside the two rings, and the odds frame draws its result.
//
// The bar's gamble button stakes the win; the double button beside it stakes as much again from the credit. After a
// win both come back. Its amounts are units, its limit is money. Take, hurry and the celebration at the limit are
// those of `GamblePayout`.
#pragma once

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "session/json/json.h"

class Button;
class Gamble_GameData;
class GamblePayout;
class Label;
class ShowClips;
class SML_SSManager;
class Sprite;

class SML_Gamble : public Component {
public:
  enum class STATE { IDLE, WAITCLICK, CHOOSE, FINAL, TAKE };  // FINAL also while it is closed
  using TakeEvent = Hook<void(double gold, double chip)>;

  static void describe(ClassTable<SML_Gamble>& table);

  void InstallGamble(SML_SSManager& game, const std::string& scorecard, TakeEvent take);
  void InitGamble(double win);
  // What both buttons stake, and whether the double button works: the server allows it, and twice this win stays below
  // the limit.
  void SetDoubleGambleBtn(bool isAllowed, double win);
  STATE state() const { return state_; }

  void SetDoubleBetFalse() { offerTaken(false); }
  void SetDoubleBetTrue() { offerTaken(true); }
  void ClickItem(int type);  // 0 small, 1 big
  void ClickTake();
  void ClickFinalTake();

private:
  bool reachesLimit(double units) const;
  void offerTaken(bool doubles);
  void StartGamble();
  void showWin();
  void setChoosable(bool picks, bool takes);
  void markChoice(int type);
  void onAnswer(int error, const JSON& answer);
  void ChengeOld();
  void addLook(bool hasWon);

  Routine showResult();
  Routine showLoss();
  Routine celebrate();
  Routine take();
  void WaitNextGamble();
  void countFromTopBar();
  void CrackMachineEnd();
  void ExitGamble();

  Ref<Node> container_, covered_;  // its own face, and what that takes the place of
  Ref<ShowClips> animator_;
  Ref<Gamble_GameData> gamedata_;
  Ref<GamblePayout> payout_;
  Ref<Label> win_lab_, doubleLabel_, doubleMoreLabel_;
  Ref<Node> win_card_, lose_card_, littlewin_card_, smallLight_, bigLight_;
  Ref<Button> takeBtn_, gambleDoubleBtn_;
  std::vector<Ref<Button>> buttonState_;
  std::vector<Ref<Sprite>> history_back_;
  std::vector<Ref<Node>> winLight_;
  SoundPtr clickBig_, clickSmall_, fail_, win_, move_;
  double bgmVolume_ = 0.4;

  SML_SSManager* game_ = nullptr;
  TakeEvent OnTake_;
  STATE state_ = STATE::FINAL;
  bool doubleBet_ = false;
};
