// Two buttons of the lobby's row, of which one at most is shown: the operator's fan page if there is one, else the
// agency if its pages may open.
#pragma once

#include "engine/layouts/component_class.h"

class LobbyFansUI : public Component {
public:
  static void describe(ClassTable<LobbyFansUI>& table);

  void Install();
  void ClickFans();
  void ClickAgency();

private:
  Ref<Node> fans_obj_, agent_obj_;
};

// From the operator's app data; empty when there is no fan page.
std::string fansAddress();
