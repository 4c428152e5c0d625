// The window in which the player sets the tempo and the rules of auto-spin, and starts it.
//
// It has a row for each option. One that the game doesn't have is dimmed and keeps what is stored for other games.
#pragma once

#include "shell/windows/window_base.h"
#include "slot/bar/slot_button_auto.h"

class Button;
class Label;
struct BarSetup;

// A check mark and, for some options, a button that shows a value.
class AutoOptionUI : public Component {
public:
  static void describe(ClassTable<AutoOptionUI>& table);

  void show(bool isAvailable, bool isOn, const std::string& value);  // no button without a value

private:
  Ref<Button> choice_btn_, value_btn_;
  Ref<Node> choice_obj_;
  Ref<Label> value_lab_;
};

class SlotButtonAutoUI : public WindowBase {
public:
  static void describe(ClassTable<SlotButtonAutoUI>& table);

  // In the order of the rows.
  enum Option { CountStop, BetStop, SkipBigWin, FreeChoice, FreeStop, BonusStop, JpStop, CustomStop, optionCount };

  SlotButtonAuto model;

  void InstallAutoUI(const BarSetup& game);
  // That row is there only for a game with a rule of its own, which it sets after the installation.
  void showCustomStop(bool hasRule);
  void SetSpecialSkipWinPrizeLevel(const std::vector<std::string>& texts);  // for the list of levels to skip
  void Open() override;
  void refresh();  // `model` has changed

  void ClickTempo(int tempo);
  void ClickChoice(int option);
  void ClickValue(int option);
  void ClickStart();

private:
  struct Offer {
    bool isAvailable = true;
    std::vector<std::string> values, listed;  // as the row shows them, and as the list to choose from does
  };

  bool offers(int option) const;

  std::vector<Ref<Node>> tempoChoice_obj_;
  std::vector<Ref<AutoOptionUI>> options_;
  std::vector<int> countStop_value_;
  std::vector<double> betStop_value_, commonSkipBigWinValue_;
  std::string defaultJSON_str_;

  std::array<Offer, optionCount> offers_;
};
