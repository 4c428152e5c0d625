// The two red envelopes of a free game: they open where they stand, fly to the places that the layout gives them, and
// pour out their coins.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/round/plate.h"

class GB_CoinControl : public Component {
public:
  static void describe(ClassTable<GB_CoinControl>& table);

  void Install(const CellGrid& grid);
  // At the first and the last cell whose entry is not -1, reel by reel. An envelope without a cell stays away.
  void OnRedAni(const std::vector<int>& redPos);
  void OnRedFly();
  void pourCoins() { coins_->show(); }
  void OnRedAniClose();

private:
  Ref<Node> redLayer_, coins_;
  std::vector<Ref<Node>> envelopes_;  // the left and the right
  std::vector<Vec3> goals_;
  CellGrid grid_;
};
