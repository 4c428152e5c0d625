// Wilds that take the face of the symbol which they complete, in a puff of dust, and keep it until they turn back.
// The plate itself is repainted. This node has its size, and the puffs are copies of the template "puff".
#pragma once

#include "engine/layouts/component_class.h"

class SlotScene;
struct Mydict;

class HUGA_WildChangeAni : public Component {
public:
  static void describe(ClassTable<HUGA_WildChangeAni>& table) { table.field("puff", &HUGA_WildChangeAni::puff_); }

  void Install(SlotScene& scene);
  // They end with the clips "wildChange" and "changeEnd".
  Routine PlayAni(const Mydict& group);
  Routine PlayChangeEnd();
  // The wilds are back at once.
  void CloseChange();

private:
  void change(const Mydict& group);
  void puffAt(int cell);

  Ref<Node> puff_;
  SlotScene* scene_ = nullptr;
  std::vector<Ref<Node>> puffs_;
  std::vector<int> haveChangeWild_;  // the cells that show another face
};
