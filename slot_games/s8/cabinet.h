// One of the four plates as it is seen: nine reels of one symbol each, and all that can be lit on them.
//
// Each of its `cells` has a child "reel", a "frame" for when it wins and a "mask" that dims it.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/s8/plates.h"

class Label;
class PayLines;
class Reel;
class Sprite;

class S8_Cabinet : public Component {
public:
  static void describe(ClassTable<S8_Cabinet>& table);

  void created() override;
  Reel& reel(int cell) const;

  // ---- the roll
  void listen() { halo_->show(); }
  void awaitCell(int cell);  // the last one of a plate that listens

  // ---- the show. Each adds to what is lit, until `close`.
  void OpenFrame(s8::Marks marks, Colour colour, double pulseSeconds);
  void dim(s8::Marks marks);
  void showLine(const std::vector<int>& route, Colour colour);
  void showAmount(const std::string& win);
  void showD9() { d9Tag_->show(); }
  void showWholePlate(int symbol);
  void fadeWholePlate();
  void close();

private:
  Node& part(int cell, const char* name) const { return *cells_.at(cell)->find(name); }

  std::vector<Ref<Node>> cells_;
  Ref<Node> halo_, waitFrame_, amount_, d9Tag_, wholePlate_;
  Ref<PayLines> lines_;
  Ref<Label> winLabel_;
  Ref<Sprite> apUITexture_;
};
