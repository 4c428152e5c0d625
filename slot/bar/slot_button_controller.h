// The control bar under every slot game, and the one door to all that stands behind it.
//
// The bar owns the spin: it sends the request, lets the game's data class read the reply and calls `OnSpin`. From then
// on the game reports each step to `Notify`, and the bar does its share: buttons, count-up, take, auto-spin.
//
//   bar.InstallObj(node(), {.game_id = "1000", .game_data = &data, .effect = effect});  // once for each game
//   bar.game.OnSpin = [this](int) { roll(); };                                          // and the other delegates
//   bar.InitObj(machine);                                                               // at each machine
//   report.state = BarState::IDLE;                                                      // a `RoundReport`
//   bar.Notify(report);
//
// The bar has a state of its own, and ignores a report that names it again. START_SPIN, START_TAKE and GAMBLE are known
// to it alone.
//
// Reports nest: `Notify` works at once and may call `OnStop`, `OnTake` or the next spin before it returns. So a game
// sets its own state first.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/completion.h"
#include "session/facade/services.h"
#include "shell/root/navigation.h"
#include "shell/root/replay_exit.h"
#include "shell/root/text_table.h"
#include "slot/bar/bar_game.h"

class BarBet;
class BarButtons;
class BarGoodTime;
class BarReplay;
class BarTexts;
class BarWin;
class SlotButtonAuto;
class SlotButtonAutoUI;
class SlotButtonBetChooser;
class SlotButtonFreeUI;
class SlotButtonKeepUI;
class SlotButtonReconnectUI;
class SoundSource;
class SpinRoad;

class SlotButtonController : public Component, public ReplayExit {
public:
  using STATE = BarState;
  using SLOTTYPE = SlotType;
  using PLAYTYPE = PlayType;

  static void describe(ClassTable<SlotButtonController>& table);

  // ---- a game comes, and the player sits down

  BarGame game;
  // Makes `game` new. When `scene` is destroyed, the record and all that the bar was doing end with it.
  void InstallObj(Node& scene, BarSetup setup);
  void SetBigWinThreshold(std::span<const double> levels) { game.levels = WinLevels::from(levels); }
  // For a machine, or for the replay of a record {"gid", "bet", "spinResult", "jpPrize"}. The state stays as it is.
  void InitObj(int machine, bool replay = false, const JSON& replayInfo = nullptr);

  int mac_no = 0;  // from 0 on
  bool isReplay = false;
  bool infoIsOpen = false;
  bool closeInfo();   // before something opens that the player must see; tells whether it was open
  void infoClosed();  // the info window tells it, whoever has closed it
  TextTable msg_json;

  // ---- the round

  void Notify(const RoundReport& report);
  void Notify(BarState state);  // the bar itself: no flags, and the kind of spin stays
  void NoWinSetStateFinish();   // FINISH, with the flags of the game's last report

  // What the game has reported.
  struct Spin {
    SlotType slotType = SlotType::NORMAL;
    bool isFree = false, isBonus = false, isJP = false, isCustomStop = false;
    double totalwin = 0, basewin = 0;
    std::string totalwin_str;

    double win() const { return totalwin - basewin; }  // what the present show adds
    bool isFeature() const { return slotType == SlotType::FEATURE; }
    bool isLoss() const { return totalwin <= 0 && !isFree && !isBonus && !isJP && !isCustomStop; }
  };
  BarState state() const { return state_; }
  const Spin& spin() const { return spin_; }

  // The draw of a poker machine. `next` is called once the data class has read the reply; never after an error.
  void secondSpin(const std::string& holds, Completion next);
  void OnSet(const JSON& reply);  // prepares the line of the history, for a reply that the game has asked for itself
  bool hasNextGamble = true, doubleGambleState = false;  // of the last reply; see `haveDoubleGamble`

  // ---- buttons and keys. Each does nothing outside its states.

  void ClickSpin();
  void ClickStop();
  void ClickTake();
  void ClickGamble();
  void ClickInfo();
  void ClickBet();
  void ClickMaxBet();
  void ClickAuto();
  void clickSpace();
  void clickEsc();
  void ClickStopEvent(StopType type);
  bool hearsStop() const;  // whether a press on the stop button does anything now
  void ClickTakeEvent();
  void setBtnState(BarState state);
  void ShowGambleBtn();
  void HideGambleBtn(bool atOnce);
  void DisableAddAndLessBtn();
  void NormalAddAndLessBtn();
  // The bet, auto-spin or info window: the back key belongs to the bar then, and the scene lets it pass.
  bool hasOpenWindow() const;

  // ---- play types

  PlayType getNowPlayType() const;
  bool isAuto() const;
  bool IsHoldSpin() const { return getNowPlayType() == PlayType::HOLDSPIN; }
  bool IsNormalAuto() const { return getNowPlayType() == PlayType::AUTO_NORMAL; }
  bool FastSpeed() const { return getNowPlayType() == PlayType::AUTO_FAST; }
  bool GodSpeed() const { return IsHoldSpin() || getNowPlayType() == PlayType::AUTO_GODSPEED; }
  bool IsShowAllLine() const { return !GodSpeed(); }
  bool CheckSkipShow() const;  // fast play, or auto-spin skips this big win
  void Under8Skip() { game.under8Skip = true; }
  SlotButtonAuto& autoSpin() const;  // its settings; see slot_button_auto.h
  void releaseAuto();
  void holdSpin();  // the spin button has been held long enough, or is let go after that
  void endHoldSpin();

  // ---- the bet, as the player sees money

  int betLevel() const;
  void SetBet(int level, bool save = true);  // one outside the table is ignored
  double lineBet() const;
  int lines() const;
  std::string lineBet_str() const;
  double totalbet() const;         // as shown
  double nowSpinTotalBet() const;  // of the spin that runs: wins are measured by it
  void SetSpecialSpinTotalBet(double total);

  // ---- the win

  bool CheckWinOverCustomBet(double multiple) const { return reaches(spin_.win(), nowSpinTotalBet(), multiple); }
  bool CheckWinOver5() const { return CheckWinOverCustomBet(5); }
  bool CheckWinOver30() const { return CheckWinOverCustomBet(30); }
  bool CheckWinOver8() const { return CheckWinOverCustomBet(game.levels.medi); }
  bool CheckWinOver15() const { return CheckWinOverCustomBet(game.levels.big); }
  bool CheckWinOver50() const { return CheckWinOverCustomBet(game.levels.mega); }
  bool CheckWinOver100() const { return CheckWinOverCustomBet(game.levels.super); }
  bool FinalWinOnOver50() const { return reaches(spin_.totalwin, totalbet(), game.levels.mega); }
  int GetSoundIdx(double win) const;  // for `game.takeTime` and `game.takeClip`; -1 without a win
  void OnJPSetOverN(double jackpotWin);

  void SetTotalWin(double win);
  void SetTotalWin(const std::string& text);
  void startRunTotalWinTween(double base, double final, std::function<void()> next);  // START_ANI does it by itself
  void skipRunTotalWinTween();
  void ResetHaveSkipRunTotalWinTween();
  void OnCanSkipTake();    // cuts the take short
  bool OpenShareWindow();  // for a mega or a super win; tells whether it is one
  void ShowShareWindow();
  void OnCloseEffect();
  void StopSE();
  void SetAudioSource(SoundSource* source);
  void LineAudio(int index);


  // ---- the line above the bar

  enum class Counted { AutoSpins, FreeGames };
  void SetMsgLab(int number);  // the text "msg_lab_000" and so on
  void SetMsgLab(const std::string& text);
  void SetMsgLab(Counted what, int count, int maximum);  // free games: count 0 opens their banner
  void SetMsgLab(Counted what, int count, int maximum, int added);

  // `line` counts from 0, below that there is none; `count` is the column of the pay table, from 0 to 4.
  double WinScore(int symbol, int count, double percent, bool main) const;
  void SetEquationLab(int line, int symbol, int count, bool main);
  void SetEquationLab(int line, int symbol, int count, double percent, bool main);
  void SetEquationLab(const std::string& text);
  void CleanEquationLab() { SetEquationLab(""); }
  void SetSetEquationLabFormat() { game.equationFormat = "N0"; }

  // ---- good time

  void SetGPartyLab(int type, int secondsLeft);  // once a second while it runs, and once with 0
  void SetGPartyLab(const std::string& text);
  bool inGParty = false;
  bool HaveGParty() const;                           // the last reply brought a reward
  void checkGParty(std::function<void(bool)> next);  // shows it; without one `next` gets false at once

  // ---- replays

  void setReplayAgainState(bool usable);
  void clickReplayAgain() { game.onReplayAgain(); }
  void clickReplayExit() { leaveReplay(false); }
  void clickReplayEntry() { leaveReplay(true); }
  void OnReplayExit();  // ends count-up and sounds

  // ---- covers and child windows

  void openLoading(int openType);  // 0: a dark cover; 1: "entering"; else "leaving"
  void closeLoading();

  Ref<Node> slotBtnUI_obj;  // all that is seen at a machine but a replay's panel; the scene shows and hides it
  Ref<SlotButtonAutoUI> autoUI;
  Ref<SlotButtonBetChooser> betChooser;
  Ref<SlotButtonFreeUI> freeUI;
  Ref<SlotButtonKeepUI> keepUI;
  Ref<SlotButtonReconnectUI> reconnectUI;

  // ---- for the parts of the bar

  Ref<BarBet> bet;
  Ref<BarButtons> buttons;
  Ref<BarTexts> texts;
  Ref<BarWin> win;
  Ref<SpinRoad> road;

  // Ends when the player takes another seat or the game goes: the owner of all that the bar waits for.
  const Tracked& seat() const { return *seat_; }
  Call later(double seconds, std::function<void()> act);
  void stopPlayingByItself();  // ends auto-spin and hold-spin

  void created() override;
  void fixedStep() override;
  void step() override;
  void focusChanged(bool hasFocus) override;

private:
  struct Seat : Tracked {};
  class Lease;

  void uninstall();
  void leaveSeat();
  void ResetObj();
  void leaveReplay(bool entry);

  // slot_button_round.cpp
  bool takeReport(const RoundReport& report);
  void work(const RoundReport& report);
  void readTotals(const RoundReport& report);
  void onIdle();
  void onStartSpin();
  void onStartRoll(const RoundReport& report);
  void onCanSkipRoll(const RoundReport& report);
  void onAfterRoll();
  void onStartAni(const RoundReport& report);
  void onCanSkipAni(const RoundReport& report);
  void onAfterAni();
  void onGameEnd(const RoundReport& report);
  void waitTakeEvent(bool checkJP, const RoundReport& report);
  void handOverJackpot(const RoundReport& report);
  bool waitsForTake() const;
  void onStartTake();
  void onFinish();
  void OnFinishCall();
  void setPosition(NOWSTATE position, UserService::USERSTATE state) const;
  void startSpin();
  void checkAutoState();
  void checkCleanUp();
  void showLayers(bool withAnimations);

  // slot_button_input.cpp
  bool canChangeBet() const { return state_ == BarState::IDLE && !isPressSpin_; }
  bool takesKeys() const;
  void onSpinPressed(bool pressed);

  Ref<BarGoodTime> goodTime_;
  Ref<BarReplay> replay_;
  Ref<Node> blackLoading_obj_;
  Ref<SoundSource> lineAudioSource_;
  std::vector<SoundPtr> lineClip_;
  double autoSkipBigWinWaitTime_ = 1.5;

  Ref<Component> lease_;
  std::unique_ptr<Seat> seat_ = std::make_unique<Seat>();
  std::function<void()> closeLoadingBox_;
  BarState state_ = BarState::NONE;
  Spin spin_, reported_;  // the second as of the game's last report; the bar's own have no flags
  int cleanUpCount_ = 0;
  bool isHoldSpin_ = false;
  bool isPressSpin_ = false, pressIsHold_ = false;  // the spin button is down; for long enough
  bool tookKeys_ = false, escapeIsDue_ = false;
};

using PK_SlotButtonController = SlotButtonController;
