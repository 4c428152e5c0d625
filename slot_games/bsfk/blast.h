// The blast of a run. It spreads from the middle of the board, ring by ring: the winning group lights up, swells and
// bursts, and the other cells follow it. Bonus items fly to the vault first, and all else waits for them.
//
// What is seen on a cell are copies of templates, which live until the blast is over.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/bsfk/runs.h"

#include <set>

class BSFK_SSManager;
class Shaker;

class BSFK_BlastPerform : public Component {
public:
  static void describe(ClassTable<BSFK_BlastPerform>& table);

  void Install(BSFK_SSManager& scene) { scene_ = &scene; }
  // Of the current run. It ends when the last cell has burst; sparks and smoke go on.
  Routine PlayBlast();
  void clear();

private:
  Routine blastCell(int cell, bool isMain);
  void flyToVault(int cell);
  void burst(int cell, bool isMain);
  Node& addAt(const Node& original, int cell);
  void playOnce(const std::string& sound);

  Ref<Node> frame_, burst_, bonusCollect_;  // templates, as are the bombs
  std::vector<Ref<Node>> bombs_;            // by `bsfk::Bomb`
  Ref<Node> living_;
  Ref<Shaker> shaker_;
  std::vector<Colour> tints_;  // of the splinters, by gem
  double levelTime_ = 0.04;    // from one ring to the next
  double mainTime_ = 0.8, nearTime_ = 1, haveBonusAddTime_ = 0.5;

  BSFK_SSManager* scene_ = nullptr;
  int standing_ = 0;  // cells that are still to burst
  bool shakes_ = false;
  std::set<std::string> heard_;
};
