// Results as icons: one, and the strip of the table's latest ones.
//
// A result is [kind, [colour, animal], …, [3, sign]]. Kind 0 is plain, 1 and 2 are multiplied, 3 is one animal in all
// colours, 4 all animals of one colour, and 5 everything.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/party_animal/session/area_grid.h"

class Sprite;

struct paResult {
  enum Kind { Plain, Double, BetDouble, ThreeDragons, FourWinds, GrandSlam };
  int kind = Plain, colour = 0, animal = 0, sign = 0;

  // Nothing for a record with a number out of its range.
  static std::optional<paResult> read(const JSON::Value& record);
  bool covers(int area) const;
};

class paHistoryItemUI : public Component {
public:
  static constexpr int allColours = 3;
  static void describe(ClassTable<paHistoryItemUI>& table);

  void Init(const JSON::Value& record);
  void show(int colour, int cell);  // an animal; row 3 stands for all colours
  void showArea(int area);
  void showSign(const std::string& picture);
  // A result of which only the kind is known.
  void showKind(int kind);
  void closeView() { node().hide(); }

private:
  void compose(const std::string& base, const std::string& figure, const std::string& sign = "",
               const std::string& bonus = "");

  Ref<Sprite> base_spr_, figure_spr_, state_spr_, bonus_spr_;
};

// Beside the icons stands the button of the history window, with a mark for the kind of each of the last rounds.
class paBettingUIHistory : public Component {
public:
  static void describe(ClassTable<paBettingUIHistory>& table);

  void InitHistory(const JSON& reply);
  void showKinds(const JSON& data);  // if it has "histories"
  void flashNewest();
  void clickHistory() { onClickHistory(); }
  Hook<void()> onClickHistory;

private:
  std::vector<Ref<paHistoryItemUI>> icons_, kinds_;
  Ref<Node> newHistory_;
};
