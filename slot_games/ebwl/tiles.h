// The nine tiles, which fill this node as copies of the template "tile".
//
// At the start of a spin all of them drop in from above, cell by cell. After a win those that have won turn away; the
// tiles above them fall down their column, and new ones follow. Each landing ends in a bounce.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/curve.h"
#include "slot/kit/round/plate.h"
#include "slot_games/ebwl/runs.h"

class EBWL_SSManager;
class Sprite;

class EBWL_MJController : public Plate {
public:
  static void describe(ClassTable<EBWL_MJController>& table);

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override { return plate_; }
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void stopEarly() override {}  // tiles always fall to the end

  // These get a frame, and all others go dark.
  void MJMask(ebwl::Cells winning);
  void ResetMJColor();
  void shine(ebwl::Cells winning);
  // Their cells are empty when it ends, and are filled by the next `start`.
  Routine turnAway(ebwl::Cells winning);

private:
  double Duration() const;
  float heightOf(int cell) const;
  Node& tileAt(int cell) const;
  Routine fall(std::array<int, ebwl::cells> sources);
  Routine drop(int cell);

  Ref<Node> tile_;
  std::vector<int> playIndex_;  // the cells in the order in which they take their turns
  double rate_ = 0.04;          // seconds of a turn
  double commonDuration_ = 0.2, fastDuration_ = 0.1;  // of a fall, a bounce, and half a turn away
  Curve DownCurve_, bufferCurve_;
  float sink_ = 10;  // how far a tile lands below its place
  Colour blackColor_;

  EBWL_SSManager* scene_ = nullptr;
  std::vector<Ref<Sprite>> faces_;  // by cell
  std::vector<int> plate_;
  ebwl::Cells posIsNull_;
  bool isDown9_ = false;  // the next landing is heard
};
