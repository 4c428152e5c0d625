// The data of a game with lines or ways: the spin that was paid for, and the free spins or ring rounds that came
// with it.
//
// A reply is checked whole before anything moves. One with a plate that can't be shown ends at the session's error
// callback.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/reply/plate_reply.h"
#include "slot/kit/reply/prize_reply.h"
#include "slot/kit/ring/ring_reply.h"

class SlotScene;

class SpinParser : public SlotGameData {
public:
  static void describe(ClassTable<SpinParser>&) {}

  void Install(SlotScene& scene);

  void spinCallBack(const JSON& data, Next next) override;
  void InitMainData(double lineBet, const JSON& data, Next next) override;
  // Makes the free spin of that place, from 0, the current one.
  void InitFreeGameData(int idx);
  // The current spin's plate has changed: its `changed` takes its place.
  void InitChangedData() { current_ = current_->changed.get(); }

  // The reply to the player's choice, which lists the free spins of the round from the first, and the round's total.
  // False unless it brings new ones that can be shown.
  bool readChosen(int option, const JSON& reply);
  int freeGameNum() const { return freeGameNum_; }  // the option that was chosen, or recorded; -1 for none
  std::optional<int> defaultFreeGame() const { return defaultFreeGame_; }  // of the theme

  // Whether the spin that is shown has a further plate, and makes that the current one.
  bool HaveReSpin() const { return spinTime_ < std::ssize(spin_->respins); }
  void InitReSpinData();

  // The ring bonus of this spin: the exits that it runs to, and its rounds. The one that is asked for joins the win.
  int bonusTime() const { return bonusTime_; }
  int bonusRounds() const { return static_cast<int>(bonus_data_.size()); }
  const MaryData& InitBonusGameData(int idx);

  // The spin that is shown, and the strips that it rolls on.
  const SpinData& current_data() const { return *current_; }
  const Strips& strips() const { return spin_ == &main_data_ ? ribbon_data : fg_ribbon_data; }

protected:
  SlotScene& scene() const { return *scene_; }
  SlotData& mainResult() { return main_data_.slotdata; }  // for a game that reads its replies itself
  SpinData& mainSpin() { return main_data_; }
  // Jackpot and total win of the round; `extraWin` is money that the result's "totalWin" leaves out.
  void readTotal(const JSON& result, double extraWin = 0);
  void makeRecords() override { main_data_.slotdata = SlotData(column, row); }
  void readTheme(const JSON& theme) override;
  Stake stake() const { return {line_bet, line}; }
  // What only this game has in the result of a spin, paid or free. Plate and prizes are read, but not yet sorted.
  // False refuses the reply.
  virtual bool readOwn(const JSON& /*result*/, SpinData& /*into*/) { return true; }
  // All of that result, for a game whose plates the kit can't read.
  virtual bool readSpin(const JSON& result, const Strips& strips, SpinData& into);

private:
  bool readMainSpin(const JSON& result);
  void giveTotal(SpinData& spin) const;
  bool readFreeSpins(const JSON& spinResult);
  void makeCurrent(SpinData& spin);
  bool readBonus(const JSON::Value& bonus);

  SlotScene* scene_ = nullptr;
  SpinData main_data_;
  std::vector<SpinData> free_data_;
  std::vector<MaryData> bonus_data_;
  int bonusTime_ = 0;
  SpinData* spin_ = &main_data_;
  int spinTime_ = 0;                       // how many of its respins have begun
  const SpinData* current_ = &main_data_;  // that spin, or the last of these
  int freeGameNum_ = -1;
  std::optional<int> defaultFreeGame_;
};
