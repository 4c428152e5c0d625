// The line above the control bar: a message or, while there is one, the equation of the prize that is shown.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/text/typesetter.h"
#include "slot/bar/bar_part.h"

class Label;

class BarTexts : public BarPart {
public:
  static void describe(ClassTable<BarTexts>& table);

  void setMessage(const std::string& text);
  void setEquation(const std::string& text);
  void setEquationFont(std::optional<Typeface> font);  // none: that of the layout
  void setEquationSymbols(AtlasPtr pictures);
  void setMachine(int machine);

  // A prize: what it pays in line bets, and in money.
  struct Prize {
    int line = -1, symbol = 0, count = 0;
    bool main = true;  // else by the pay table of the free games
    std::optional<double> percent;
  };
  int pay(const Prize& prize) const;
  double win(const Prize& prize) const;
  void setEquation(const Prize& prize);

  void created() override;

private:
  Ref<Label> msg_lab_, equation_lab_, macnum_lab_;
  Typeface normalFont_ = Typeface::Plain;
};
