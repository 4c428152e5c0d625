// The last cards of the machine, the newest first. Those that have won in this double-up are lit.
#pragma once

#include "engine/layouts/component_class.h"

class Sprite;

class GambleHistory : public Component {
public:
  static void describe(ClassTable<GambleHistory>& table);

  void show(const std::string& scorecard);  // cells beyond its end are empty
  void dim();                               // all are of earlier times
  void addLook(bool hasWon);                // of the newest; the others move on by one

private:
  struct Look {
    float brightness = 0;
    bool isLit = false;
  };
  void paint();

  std::vector<Ref<Sprite>> history_back_, history_external_;  // card and frame
  std::vector<Ref<Node>> winLight_;
  std::string prefix_ = "gameble_history_";  // of a card's picture; its character follows

  std::vector<Look> looks_;
};
