// Joins the pieces of the falling tiles to the hooks of kit and bar, and is the way by which they reach each other.
#pragma once

#include "slot/kit/scene/slot_scene.h"
#include "slot_games/ebwl/game_data.h"

class EBWL_MJController;
class EBWL_PayOutObjController;

class EBWL_SSManager : public SlotScene {
public:
  static void describe(ClassTable<EBWL_SSManager>& table);

  Ref<EBWL_PayOutObjController> payOutController;

  EBWL_GameData& reply() const { return dynamic_cast<EBWL_GameData&>(data()); }
  EBWL_MJController& mjAni() const;

protected:
  void beforeBar() override { setup.bar.specialSkipBigWinValue = skipBigWinValue_; }
  void afterLobby() override;
  void paintLastPlate(const JSON& entry) override;
  void onReplay(const JSON& record, ReplayDone done) override;

private:
  void SetWinLabel();

  std::vector<double> skipBigWinValue_;  // for auto-spin; the texts "skipWin_0" and so on name them
};
