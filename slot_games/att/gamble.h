// The gamble on big or small, on the machine's own screen. Each right guess climbs one level of a ladder.
//
// After a right guess the bar offers take and gamble again. At the top, and at the room's limit, the win is taken by
// itself. A wrong guess loses all of it, and closes the panel after a pause.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "session/json/json.h"
#include "slot_games/att/gamble_cards.h"

class ATT_SSManager;
class Button;
class Label;
class PokerCard;
class PokerFace;
class TakeRun;

// One level of the ladder.
class ATT_GambleFrame : public Component {
public:
  enum class Look { Plain, Passed, Current };
  static void describe(ClassTable<ATT_GambleFrame>& table);

  void setAmount(double amount);
  void setLook(Look look);
  void runDown(double amount, double speed);  // money a second

private:
  Ref<Label> amount_;
  Ref<Node> lit_, running_;  // the second is its border and its arrow
};

class ATT_GambleController : public Component {
public:
  enum class State { Closed, OnGamble, Asking, CanTake, OnTake, Lost };
  using TakeEvent = Hook<void(double gold, double chip)>;  // the credit that it has left

  static void describe(ClassTable<ATT_GambleController>& table);

  void InitGamble(ATT_SSManager& game, TakeEvent take);
  void OpenGamble(double win);
  State state() const { return mState_; }

  // ---- buttons. Each does nothing outside its states.
  void ClickItem(int type);  // 0 small, 1 big
  void ContinueGamble();
  void OnGambleTake();  // a second press ends the take at once

private:
  void enter(State state);
  void awaitGuess();
  void SetHistory();
  void onAnswer(int choice, int error, const JSON& answer);
  void win();
  void lose();
  void take();
  void OnGambleOver();

  Ref<Node> parent_;
  std::vector<Ref<ATT_GambleFrame>> frame_;
  std::vector<Ref<PokerFace>> historySpr_;
  Ref<PokerCard> nowSpr_;
  Ref<Button> smallBtn_, bigBtn_;
  Ref<Label> takeSum_;  // on the bar's take button: what it would take
  Ref<TakeRun> winRun_;
  double waitTime_ = 1.8;

  ATT_SSManager* game_ = nullptr;
  TakeEvent OnTake_;
  GambleCards cards_;
  State mState_ = State::Closed;
  int nowLevel_ = 0;
  double nowWin_ = 0, saveGold_ = 0, saveChip_ = 0;
};
