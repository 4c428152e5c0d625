// Pictures that stand over whole reels which have turned wild. Each reel has a copy of the template "wild_reel", whose
// tweens, frames and particles start over when it is shown. This node lies over the plate and has its size.
#pragma once

#include "engine/layouts/component_class.h"

class WildReels : public Component {
public:
  static void describe(ClassTable<WildReels>& table);

  void reveal(const std::vector<int>& reels);
  bool stands() const { return stands_; }  // from `reveal` until they fade
  // Shows the parts of that name in each of them, or hides them.
  void showPart(const std::string& name, bool shown);
  void fade();
  void clear();

  void created() override;

private:
  Ref<Node> wild_reel_;
  int reels_ = 5;
  std::vector<Ref<Node>> copies_;
  bool stands_ = false;
};
