// The double-up of all slot games: a closed card, a pick, and the win is doubled or lost. The server draws.
//
//   gamble.InstallGamble(entry["scorecard"].text(), [this](double gold, double chip) { … });  // at each machine
//   gamble.InitGamble(topUI().gold_value(), user().show_gold(), topUI().chip_value(), user().show_chip(), win);
//   scene.MR2Gamble();
//
// It ends once, with the machine's credit: after a take, a loss, or the celebration at the limit. After five wins only
// the take remains. Whoever has shown it hides it then. The events of its clips move it on.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sound_source.h"

class Button;
class Gamble_GameData;
class GambleHistory;
class GamblePayout;
class GambleStreak;
class JSON;
class Label;
class Sprite;
class Timeline;
class Tween;

class Gamble_gameController : public Component {
public:
  enum class STATE {
    IDLE,    // waits for a pick or a take
    CHOOSE,  // a request or a clip runs
    FINAL,   // only the take is left
    TAKE,    // the win runs into the credit, which may be hurried
  };
  using TakeEvent = std::function<void(double gold, double chip)>;
  static void describe(ClassTable<Gamble_gameController>& table);

  void InstallGamble(const std::string& scorecard, TakeEvent take_event);
  // What the top bar shows, the credit with the win in it, and that win as the player sees it.
  void InitGamble(double enterGold, double saveGold, double enterChip, double saveChip, double totalbet);
  STATE state() const { return state_; }

  // ---- presses. Each does nothing outside its states.
  void ClickItem(int type);
  void ClickTake();
  void ClickFinalTake();

  void hidden() override;

private:
  enum Clip : std::size_t { Win, Reveal, Closed, Loss, FifthWin, Limit };  // in `ani_name`
  struct Opening : Tracked {};

  void play(Clip clip);
  void setChoosable(bool usable);
  void showAmounts(double bet, double win);
  void StartGamble(double stake);
  void onAnswer(int error, const JSON& answer);
  void ExitGamble();
  bool hasWon() const;

  // ---- events of the clips: the card
  void FPoker();
  void FPokerOpen0();
  void FPokerClose1();
  void FPokerAudio();
  void ClickItem_a();
  void DPoker() { play(Closed); }
  void Poker_Front() { play(Reveal); }
  void TurnPokerOut() { play(FifthWin); }
  void ChengeOld();

  // ---- what follows
  void stateidle();
  void Lose_StateFinal();
  void StarTake();
  void OnCrackMachine();
  void OnCrackMachineRunNum();
  void CrackMachineEnd();

  // ---- the overlays
  void showOnly(const Ref<Node>& overlay);
  void Win_aniT() { showOnly(win_card_); }
  void Win_aniF() { showOnly(nullptr); }
  void lose_aniT() { showOnly(lose_card_); }
  void lose_aniF() { showOnly(nullptr); }
  void littlewin_aniT();
  void littlewin_alphaZero();
  void littlewin_aniF();

  Ref<Node> container_;
  Ref<Timeline> animator_;
  std::vector<std::string> ani_name_;
  Ref<Gamble_GameData> gamedata_;
  Ref<GamblePayout> payout_;
  Ref<GambleHistory> history_;
  Ref<GambleStreak> streak_;
  Ref<Label> bet_lab_, win_lab_, final_lab_;
  std::vector<Ref<Button>> buttonState_;  // the choices
  std::vector<Ref<Node>> Poker_;          // the card's back and its face
  Ref<Sprite> Poker_uitex_, finalWinCard_;
  std::vector<std::string> Poker_tex_;    // by "item"
  std::vector<std::string> winCard_tex_;  // for a take, for the limit
  Ref<Node> win_card_, lose_card_, littlewin_card_, final_fade_;
  Ref<Tween> LittleWin_tweealpha_;
  SoundPtr fail_;
  std::vector<SoundPtr> Clearance_;  // for the first win in a row, the second …
  int server_item_ = 100;

  Hook<void(double gold, double chip)> OnTake_;
  std::unique_ptr<Opening> opening_ = std::make_unique<Opening>();  // an answer that comes after it is dropped
  STATE state_ = STATE::CHOOSE;
  double gambleMaxBet_ = 0;
  bool littleWinMayClose_ = false;
};
