// The board as "own" of content/1020/game.json describes it: what lies where, and how fast everything runs.
//
// Times are seconds. Whatever the file leaves out or has wrong keeps the value it has here, and each mistake is named.
#pragma once

#include "session/json/json.h"

#include <string>
#include <vector>

struct BoardSettings {
  std::vector<int> mPathObjNum = std::vector<int>(48);  // the symbol of each position
  int betBoundary = 99;                                 // unless the operator says otherwise
  bool isReset = true;                                  // the first stake after a spin clears the others

  // ---- a plate
  int laps = 1;
  std::vector<double> alpha{1, 0.55, 0.25};  // of a head and its two followers
  std::vector<double> startRate{0.12, 0.1, 0.08, 0.06, 0.045, 0.03};
  std::vector<double> arrivalRate{0.05, 0.07, 0.09, 0.12, 0.16, 0.22, 0.3, 0.42, 0.42};
  double barNoticeRate = 1.2, barRate = 0.07, nullBarRate = 0.07, nullBarAllBarShineRate = 0.08;
  double accumulateRate = 0.1, accumulateFail = 1.2, accumulateSuccess = 1, accumulateSuccess2 = 1.4;
  double give1Rate = 0.03, give2Rate = 0.045, delayCheckStopRate = 0.4;

  // ---- the odds frame; each table is read backwards to slow down
  std::vector<double> frameRate{0.25, 0.25, 0.18, 0.13, 0.1, 0.07};
  std::vector<double> gambleRunRate{0.45, 0.45, 0.32, 0.22, 0.15, 0.11};
  double frameBarRate = 0.05, gambleWaitClickRate = 0.11;

  // ---- the train
  double trainDelayStartTime = 0.5, trainWaitTime = 1.6, trainBarNoticeTime = 0.8;
  double trainRate = 0.24, trainAddSpeed = 0.03, trainRunRate = 0.06, trainOverBridgeRate = 0.13;
  double trainColorRate = 0.12, trainStopWaitTime = 1.2, trainStopShineRate = 0.15, trainWinRate = 0.09;
  int trainWinSwitchTime = 6;

  // ---- the bowl
  std::vector<int> treasureBowlPath;  // places on the long route
  double treasureBowlRate = 0.025, bowlRollTime = 0.5;

  // ---- after the run
  double winStillShineRate = 0.45, winStillShineBlackRate = 0.15;
  double autoNoneWaitTime = 0.4, autoWinWaitTime = 1.2, autoWinOnShareWaitTime = 3;
  double fastWashTime = 0.1, commonWashTime = 0.6;

  static BoardSettings read(const JSON& own, std::vector<std::string>& mistakes);
};
