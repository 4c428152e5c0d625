// The 49 tiles, which fill this node as copies of the template "tile".
//
// In a roll all of them shrink, and grow again with their new symbols. After a blast only those that have collapsed
// do. Items have a light that plays over them, all in step.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/motion/curve.h"
#include "slot/kit/round/plate.h"

class BSFK_SSManager;
class Sprite;

class BSFK_ScaleController : public Plate {
public:
  static void describe(ClassTable<BSFK_ScaleController>& table);

  void Install(SlotScene& scene) override;
  std::vector<int> symbols() const override;
  void show(const std::vector<int>& symbols) override;
  void start(const SpinData& spin) override;
  void stopEarly() override {}  // a roll always runs to its end

  Vec2 centreOf(int cell) const;
  // A tile of the winning group swells before it bursts.
  void Collection(int cell, double seconds) { scaleTo(cell, swollen_, seconds, collectionCurve_); }
  // It is gone until the refill.
  void SetBomb(int cell);
  // Ends when the new tiles have grown.
  Routine SetComboSpr(std::vector<int> symbols);

  void step() override;

private:
  struct Tile {
    Ref<Sprite> sprite, item;
    int symbol = 0;
    bool isCollapsed = false;
  };
  Routine play();
  Routine roll();
  void SetSpr(int cell, int symbol);
  void scaleTo(int cell, float scale, double seconds, const Curve& curve);

  Ref<Node> tile_;
  Curve toSmallCurve_, spinToBigCurve_, collectionCurve_;
  double fastDuration_ = 0.2, comboDuration_ = 0.3;
  double restSeconds_ = 0.2;  // for which a new plate stands before its run is shown; not in fast play
  float swollen_ = 1.25f;
  std::vector<std::string> itemFrames_;
  double mFPS_ = 12;

  BSFK_SSManager* scene_ = nullptr;
  std::vector<Tile> tiles_;
  double itemTime_ = 0;
};
