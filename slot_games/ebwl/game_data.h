// The runs of the last reply, the one that is shown, and the marks on the machine. To the kit, each run is the result
// of the spin in its turn.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/ebwl/runs.h"

class EBWL_GameData : public SpinParser {
public:
  static void describe(ClassTable<EBWL_GameData>&) {}

  ebwl::Marks addPosAry{};            // with those of the current run
  std::vector<double> magnification;  // line bets, by pay item; the theme's, else those of game.json

  void InitMainData(double lineBet, const JSON& data, Next next) override;

  const ebwl::Marks& startingMarks() const { return spin_.plus; }
  const ebwl::Run& currentRun() const { return spin_.runs[now_times_]; }
  int now_times() const { return now_times_; }  // the place of that run, from 0
  bool isLastRun() const { return now_times_ + 1 == std::ssize(spin_.runs); }
  // Makes the next run the current one.
  void SetComBo() { PlateInfo(now_times_ + 1); }

protected:
  void readTheme(const JSON& theme) override;

private:
  void PlateInfo(int place);

  ebwl::Spin spin_{.runs = std::vector<ebwl::Run>(1)};
  int now_times_ = 0;
};
