// The gables over the reels. Each has a roof, grey or lit, and something that hangs from it over its reel: a mist
// while it is shut, light when it is open. All mists drift in step; the light pours down once and stays.
#pragma once

#include "engine/layouts/component_class.h"

class Sprite;

class CLFL_GableManager : public Component {
public:
  static void describe(ClassTable<CLFL_GableManager>& table);

  int count() const { return static_cast<int>(gableFrame_.size()); }
  // All are shut at first.
  bool isOpen(int reel) const;
  void SetState(int reel, bool open);

  // Mists and lights leave the reels clear while a round runs.
  void fade(bool shown);
  bool isFullyShown() const { return hangings_->alpha() == 1; }
  void showAtOnce();

private:
  std::vector<Ref<Sprite>> gableFrame_;
  std::vector<std::string> gableFrameName_;  // shut, open
  std::vector<Ref<Node>> mists_, lights_;
  Ref<Node> hangings_;
};
