// The four plates of the last reply. The kit hears only of their total: the game shows its prizes itself.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/s8/plates.h"

class S8_GameData : public SpinParser {
public:
  static void describe(ClassTable<S8_GameData>&) {}

  void InitMainData(double lineBet, const JSON& data, Next next) override;

  const s8::Spin& plates() const { return plates_; }

protected:
  void readTheme(const JSON& theme) override;

private:
  s8::Spin plates_;
};
