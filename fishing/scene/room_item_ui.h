// The tile of one room: its bets, and the VIP level that it asks for.
#pragma once

#include "fishing/common/fishing_part.h"

class JSON;
class Label;

class FishingRoomItemUI : public FishingPart {
public:
  static void describe(ClassTable<FishingRoomItemUI>& table);

  // `rule` is the room's entry of "ruleList"; without one the tile is hidden.
  void setRoomItem(int room, const JSON& rule);
  void OnClickItem();

private:
  std::string vipName() const;

  Ref<Label> bet_lab_, rule_lab_;
  int idx_ = 0, vipLimit_ = 0;
};
