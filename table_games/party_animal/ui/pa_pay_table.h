// The board of the fifteen areas, each with its payout, everybody's total and the player's own amount. It slides up
// over the wheel for betting and down for the show; the player can switch between the two at any time.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "table_games/party_animal/session/area_grid.h"

class BetSlip;
class Button;
class Label;

class paTablePayTableUI : public Component {
public:
  static void describe(ClassTable<paTablePayTableUI>& table);

  void SetPayOutLabel(const pa::Grid& payouts);
  const pa::Grid& payOutAry() const { return payOutAry_; }
  // A total is never shown below the player's own amount.
  void SyncOtherBetting(const pa::Grid& totals);
  void showOwn(const BetSlip& slip);
  void ClearAll();

  void resetArea(bool open);
  void Betting(int area) { clickPayAreaEvent(area); }
  Hook<void(int area)> clickPayAreaEvent;

  // `arrived` follows when it is in: at once if it is there already, and also if the player sends it back on the way.
  void slide(bool in, bool immediately, std::function<void()> arrived = {});
  void SwitchPlate();
  void setSwitch(bool usable);

  void step() override;

private:
  void showTotals();
  void place();

  std::vector<Ref<Node>> areas_;
  Ref<Node> board_;
  Ref<Button> switchBtn_;
  float outsideY_ = 0;

  pa::Grid payOutAry_{}, otherInt_{}, payAry_{};
  bool targetIsOpen_ = false;
  float share_ = 0;  // of the way in
  std::function<void()> arrived_;
};
