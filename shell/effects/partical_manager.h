// The particle sets that celebrations are made of: fireworks, coins, a fountain, diamonds, stars, gems.
//
//   ParticalManager::openFireworkSmall(0);      // begins, as long as there is an effect object
//   ParticalManager::closeFireworkSmall(false); // ends; what is in the air plays out
//
// Each effect has two sets: 0 for games that are shown level, 1 for those that are shown upright, on a screen that the
// player turns. An open one hides the other. Some games open the fireworks by themselves.
#pragma once

#include "engine/layouts/component_class.h"

class ParticalManager : public Component {
public:
  static void describe(ClassTable<ParticalManager>& table);

  static Ref<ParticalManager> singleton;  // the one of the effect object, which ends with a change of language

  static void openFireworkSmall(int type) { open(&ParticalManager::winFireWorkSmall_obj_, type); }
  static void openCoinBig(int type) { open(&ParticalManager::coinBig_obj_, type); }
  static void openCoinFountain(int type) { open(&ParticalManager::coinFountain_obj_, type); }
  static void openDimand(int type) { open(&ParticalManager::dimand_obj_, type, true); }
  static void openStar(int type) { open(&ParticalManager::star_obj_, type); }
  static void openGem(int type) { open(&ParticalManager::gem_obj_, type, true); }

  // With `closeOBJ` nothing of it stays to be seen.
  static void closeFireworkSmall(bool closeOBJ) { close(&ParticalManager::winFireWorkSmall_obj_, closeOBJ); }
  static void closeCoinBig(bool closeOBJ) { close(&ParticalManager::coinBig_obj_, closeOBJ); }
  static void closeCoinFountain(bool closeOBJ) { close(&ParticalManager::coinFountain_obj_, closeOBJ); }
  static void closeDimand(bool closeOBJ) { close(&ParticalManager::dimand_obj_, closeOBJ); }
  static void closeStar(bool closeOBJ) { close(&ParticalManager::star_obj_, closeOBJ); }
  static void closeGem(bool closeOBJ) { close(&ParticalManager::gem_obj_, closeOBJ); }

  static void CloseAll();  // at once

  void created() override { singleton = this; }

private:
  using Sets = std::vector<Ref<Node>>;
  static void open(Sets ParticalManager::* effect, int type, bool restart = false);
  static void close(Sets ParticalManager::* effect, bool closeOBJ);

  Ref<Node> camera_tran_;                     // turns all sets as the game is turned
  std::vector<Vec3> rotate_{{}, {0, 0, 90}};  // to these angles
  Ref<Node> ParticalObject_tran_;             // holds them
  Sets winFireWorkSmall_obj_, coinBig_obj_, coinFountain_obj_, dimand_obj_, star_obj_, gem_obj_;
};
