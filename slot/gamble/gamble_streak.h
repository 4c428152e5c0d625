// The lamps of a double-up: one for each win in a row, of which the latest is lit.
#pragma once

#include "engine/layouts/component_class.h"

class Sprite;
class Tween;

// The burst with which a lamp lights up.
class Gamble_ParticalController : public Component {
public:
  static void describe(ClassTable<Gamble_ParticalController>& table);

  void ParticalReset();  // plays all its tweens from their beginnings

private:
  std::vector<Ref<Tween>> resetTweenAlpha_, resetTweenScale_, resetTweenPosition_;
};

class GambleStreak : public Component {
public:
  static void describe(ClassTable<GambleStreak>& table);

  int levelup() const { return levelup_; }  // wins in a row
  bool isFull() const { return levelup_ >= std::ssize(Level5_); }
  void addWin();
  void reset();

  // For clips: the last lamp goes out and a spark flies to the next; that one lights up.
  void OverFiveOff();
  void Level5s();

private:
  void lightOnly(int level);

  std::vector<Ref<Node>> Level5_;
  Ref<Node> partical_;
  Ref<Sprite> particalLevel_uisprite_;
  std::vector<std::string> particalLevel_string_;  // its picture for each level
  Ref<Gamble_ParticalController> particalController_;

  int levelup_ = 0;
};
