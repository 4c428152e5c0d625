// A fish in the water: what all kinds share. It swims its path by the server's clock until it is caught, escapes at
// the path's end, or fades before a wave; then it goes back to the aquarium and later becomes another fish. So whoever
// remembers one keeps its `id`, and asks the aquarium for it.
//
// Bullets and fingers meet it at its descendants named "FISH", which carry an `Area` and a `TouchArea`.
#pragma once

#include "fishing/common/fishing_part.h"
#include "fishing/fish/sea_chart.h"
#include "fishing/fish/spline_walker.h"

// On each "FISH" of a large fish that is made of several.
class FishingFishSubCollider : public Component {
public:
  static void describe(ClassTable<FishingFishSubCollider>&) {}
  bool isInScreen = false;
};

class FishingFish : public FishingPart {
public:
  static void describe(ClassTable<FishingFish>& table);

  // The fish that a node named "FISH" belongs to; null for any other node.
  static FishingFish* owning(const Node& collider);

  std::string id, groupID;
  int groupIndex = -1;
  SeaChart::Kind kind;
  SplineWalker splineWalker;
  bool isDead = true;     // also while it fades, and while it is parked
  bool killByMe = false;  // the own seat has caught it

  FishType fishType() const { return fishTypeOf(kind.name); }
  Vec2 CenterPosition() const;  // on the field: where guns aim and coins leap
  bool inScreen() const;        // and alive
  bool touchesScreen() const { return touchesScreen_; }  // as it last did while it was alive
  void crossScreenEdge(const Node& collider, bool enters);

  // False when it can't swim: its path is unknown or over.
  virtual bool Setup(const FishRecord& record, std::int64_t timestamp);
  virtual void StartSwim();
  // Lets it escape if the clock says so. With `isSetup` it is also put where the clock says.
  void Sync(std::int64_t timestamp, bool isSetup);

  virtual void Hit() {}     // by a bullet of the own seat
  virtual void SetRed() {}  // it lies within a blast
  virtual void Die();
  virtual void ShowDie() { OnSwimFinish(); }
  void FadeOut();           // makes room for a wave, within 2 s
  virtual void OnSwimFinish();  // parks it

  void step() override;

protected:
  virtual void moved(float /*distance*/, float /*degreesTurned*/) {}
  void OnLineGoOver();  // it has escaped

  const SeaChart::Path* path_ = nullptr;
  bool useAniamtionPath_ = true;  // it rides its path; else a clip leads it

private:
  void standOnPath();

  Ref<Node> positionZero_;
  std::vector<Ref<FishingFishSubCollider>> subColliders_;
  bool lookForward_ = true;
  bool walks_ = false, touchesScreen_ = false;
  float heading_ = 0;
};
