/*
 * Holds the auto-spin choices and judges the spins by them. The constructor takes the stored
 * choices or the defaults, StartAutoEvent() stores them and opens a run, addAutoCount() counts its
 * spins and CheckAutoState() ends it through ResetAuto(). Table values are read through index(),
 * so a stored number that doesn't fit this game's table still gives a usable value.
 */
#include "slot/bar/slot_button_auto.h"

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "slot/bar/win_levels.h"

SlotButtonAuto::SlotButtonAuto(Tables tables, const std::string& gid, const JSON& defaults)
    : tables_(std::move(tables)), saveKey_("AUTOSETTING" + gid) {
  const JSON stored = JSON::Parse(engine().settings().text(saveKey_));
  // Tempo and choices come from the same source: without a stored choice array the stored tempo is
  // dropped too.
  const JSON& loaded = stored["choice"].isArray() ? stored : defaults;
  tempoIDX = loaded["tempo"].i();
  choices_.resize(static_cast<std::size_t>(std::max<int>(choiceCount, defaults["choice"].count())));
  int place = 0;
  for (int& choice : choices_) choice = loaded["choice"][place++].i();
}

int SlotButtonAuto::index(Choice choice) const {
  std::ptrdiff_t entries = tables_.freeChoices;
  if (choice == CountStopIDX) entries = std::ssize(tables_.countStop_value);
  if (choice == BetStopIDX) entries = std::ssize(tables_.betStop_value);
  if (choice == SkipBigWinIDX) entries = std::ssize(tables_.skipBigWin_value);
  // With 4 entries a stored 7 gives 3; an empty table gives 0.
  const int stored = choices_[choice];
  return stored >= 0 && stored < entries ? stored : std::max(static_cast<int>(entries) - 1, 0);
}

template <class Value> Value SlotButtonAuto::chosen(const std::vector<Value>& table, Choice choice) const {
  return table.empty() ? Value() : table[static_cast<std::size_t>(index(choice))];
}

void SlotButtonAuto::StartAutoEvent() {
  engine().settings().set(saveKey_, JSON{{"tempo", tempoIDX}, {"choice", choices_}}.ToString());
  nowCount_ = 1;
  maxCount_ = isOn(CountStopBool) ? chosen(tables_.countStop_value, CountStopIDX) : 0;
  isStart_ = true;
}

void SlotButtonAuto::ResetAuto() {
  isStart_ = false;
  maxCount_ = 0;
}

void SlotButtonAuto::addAutoCount() {
  if (maxCount_ > 0) ++nowCount_;
}

void SlotButtonAuto::CheckAutoState(const Outcome& spin, BarState state) {
  const bool spinIsOver = state == BarState::FINISH || state == BarState::AFTER_ROLL;
  // With a limit of 10 the run starts at 1 and ends when spin 10 is over; the other rules apply
  // whatever the state of the bar.
  const bool rules[] = {
      maxCount_ > 0 && nowCount_ >= maxCount_ && spinIsOver,
      isOn(BetStopBool) && reaches(spin.win, spin.bet, chosen(tables_.betStop_value, BetStopIDX)),
      isOn(FreeStopBool) && spin.free,
      isOn(BonusStopBool) && spin.bonus,
      isOn(JpStopBool) && spin.jackpot,
      isOn(CustomStopBool) && spin.custom,
  };
  if (std::ranges::count(rules, true) > 0) ResetAuto();
}

bool SlotButtonAuto::CheckSkipBigWin(double win, double bet, double threshold) const {
  // From 1 on the bet loses its fraction, so 2.5 counts as 2; a smaller bet stays as it is, since
  // rounding down would leave 0.
  const double wholeBet = bet < 1 ? bet : std::floor(bet);
  if (!isStart_ || !isOn(SkipBigWinBool) || !reaches(win, wholeBet, threshold)) return false;
  if (index(SkipBigWinIDX) == skipAllBigWinIDX) return true;
  // With a threshold of 10 and a chosen 20, a win of 15 bets is cut short and one of 25 is shown.
  return !reaches(win, wholeBet, chosen(tables_.skipBigWin_value, SkipBigWinIDX));
}
