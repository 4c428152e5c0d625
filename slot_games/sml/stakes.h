// The eight stakes, in whole units, and the keys by which the player raises them.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "session/json/json.h"

#include <array>

class Button;
class Label;

// A key that clicks when it is let go, and again and again while it is held. It stands beside a `Button`.
class SML_GroupBtn : public Component {
public:
  static void describe(ClassTable<SML_GroupBtn>& table);

  Hook<void()> onClick;
  Hook<bool()> isOpen;  // a press counts only as long as this has held since it began
  bool ReturnIsPress() const { return isPress_; }

  void created() override;
  void fixedStep() override;

private:
  void press(bool isDown);

  double startTime_ = 0.4, sendRate_ = 0.08;
  double untilRepeat_ = 0;
  bool isPress_ = false;
};

class SML_BetController : public Component {
public:
  static constexpr int symbols = 8;
  using Bets = std::array<int, symbols>;
  using Flags = std::array<bool, symbols>;

  static void describe(ClassTable<SML_BetController>& table);
  // Which stake a symbol of the board pays; none for "once more" and the bowl.
  static std::optional<int> indexOf(int symbol);

  Hook<bool()> isOpen;       // asked at every change
  Hook<void(int)> staked;    // for the sound of that key

  // At a machine: no stakes.
  void Init(int betBoundary, bool isReset);
  void Add(int idx);
  void AllInBet();
  void ClearAllBet();
  void BetMustReset() { reset_ = isReset_; }
  void SetReplayBets(const JSON& list);

  const Bets& bets() const { return bets_; }
  int totalBetNum() const;
  bool ReturnIsPress() const;

  void WinShow(const Flags& won);  // only these stay in sight
  void ReductionBets();            // all are shown again

  void created() override;
  void step() override;

private:
  bool beginStake();

  std::vector<Ref<SML_GroupBtn>> groupBtn_;
  Ref<SML_GroupBtn> allInBtn_;
  Ref<Button> clearBtn_;
  std::vector<Ref<Label>> betLabel_;
  Ref<Label> totalBetLabel_;

  Bets bets_{};
  int betBoundary_ = 0;
  bool isReset_ = false, reset_ = false, looksOpen_ = true;
};
