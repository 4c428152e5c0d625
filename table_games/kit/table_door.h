// What a table in a list offers: a seat, or the reason why there is none.
//
//   <include name="door" file="table_door" at="42 -175"><node name="sit"> … </node></include>
//
// A list whose items have no button of their own leaves "sit" empty. A tap tells the reason in words either way.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
struct TableInfo;

class TableDoor : public Component {
public:
  static void describe(ClassTable<TableDoor>& table);

  // With the entry rule's word on this player: 0, or a code of the session.
  void show(int refusal, const TableInfo& table);

private:
  Ref<Node> sit_, full_, locked_;
  Ref<Label> terms_lab_;  // the level and the gold that a locked table asks for
};
