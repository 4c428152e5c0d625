// The lobby's message board: one line after the other rises into it, stands and rises out.
//
// Its clip "LBGGM_msg_ani" moves a line and calls `ResetMsg` after each pass. When all lines have had their turn, it
// asks the marquee for new ones.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class Timeline;

class LBG_gPartyBoaderManager : public Component {
public:
  static void describe(ClassTable<LBG_gPartyBoaderManager>& table);

  void Install();
  void ResetMsg();

  void shown() override;

private:
  void onUpdateBoardMSG();
  void InitMsg();
  void showLine();

  Ref<Timeline> animator_;
  Ref<Label> msg_lab_;
  std::vector<std::string> myMsg_;
  std::size_t idx_ = 0;
  int askedAt_ = 0;  // in the server's time
  bool isInstall_ = false;
};
