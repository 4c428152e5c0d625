// The reply of a spin as the board needs it: for each ring its event and its stops, with what each stop wins.
//
// All amounts are units. A reply whose "reels" are not [level, upper stops…, separator, lower stops…] ends at the
// session's error callback.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/sml/stakes.h"

class SML_GameData : public SpinParser {
public:
  enum Type { Plain, Groups, AllAtOnce, GroupsToo, BarGroups, BarAllAtOnce, train, superTrain, Failed, EmptyBar };
  static constexpr int treasureBowl = 5;  // its position
  static constexpr double overBetShowShare = 15;

  struct MaryData {
    int id = 0;  // the position
    double win = 0;
  };
  struct Ring {
    int type = Plain;
    std::vector<MaryData> stops;  // at least one; only the cars of a super train may lie on the other ring

    bool haveBar() const;
    bool isTrain() const { return type == train || type == superTrain; }
  };

  static void describe(ClassTable<SML_GameData>&) {}

  std::array<Ring, 2> rings;  // the upper one first
  int dynamicOdds = 0;
  int bowlMultiplier = 1, topXNum = 1, downXNum = 1;
  bool bomb = true;  // a bar may be announced
  SML_BetController::Flags winNum{};

  void InitMainData(double lineBet, const JSON& data, Next next) override;
  void setBoardWin(double win) { mainResult().addWin = win; }

  bool IsTrain() const { return rings[0].isTrain() || rings[1].isTrain(); }
  bool IsTreasureBowl() const { return !rings[0].stops.empty() && rings[0].stops.front().id == treasureBowl; }
  bool HaveBar() const;
  // The ring whose train runs. There is one at most, it has cars, and the bowl goes before it.
  std::optional<int> trainRing() const;
  // What a symbol pays for each unit, at that level.
  int odds(int symbol, int level) const;

protected:
  void readTheme(const JSON& theme) override;

private:
  bool readStops(const JSON::Value& reels);
  void workOutWins();
  void readTotal(const JSON& result);

  std::array<int, 17> normalDynamicOddsValue_{};
};
