/*
 * Shows the marquee's texts line by line, driven by the clip that calls `ResetMsg`. `idx_` points
 * into `myMsg_`, and both are reset together when new texts are asked for.
 */
#include "social/message_board.h"

#include <ranges>

#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "models/social/g_party.h"
#include "models/social/marquee.h"
#include "session/facade/qor.h"
#include "shell/root/global.h"

using Board = LBG_gPartyBoaderManager;

void Board::describe(ClassTable<Board>& table) {
  table.field("animator", &Board::animator_).field("msg_lab", &Board::msg_lab_).operation("ResetMsg", &Board::ResetMsg);
}

void Board::Install() {
  isInstall_ = true;
  onUpdateBoardMSG();
  InitMsg();
}

// The good time of which it told before the player went into a game may be long over.
void Board::shown() {
  // Before `Install` there is nothing to renew; afterwards the texts are renewed only when the
  // waiting time since the last request has passed.
  if (isInstall_ && global().QOR->timestamp() >= askedAt_ + GParty::gPartyBoardAdCD) Install();
}

void Board::onUpdateBoardMSG() {
  constexpr int cacheCount = 5;
  idx_ = 0;
  myMsg_.clear();
  askedAt_ = global().QOR->timestamp();
  marquee().GetBoard(cacheCount, [this](const std::vector<std::string>& texts) {
    for (const std::string& text : texts) {
      for (const auto line : std::views::split(text, '\n')) myMsg_.emplace_back(line.begin(), line.end());
    }
  });
}

void Board::InitMsg() {
  showLine();
  animator_->play("LBGGM_msg_ani");
}

void Board::ResetMsg() {
  // An empty list also ends up here, so each pass asks again until there are lines.
  if (++idx_ >= myMsg_.size()) onUpdateBoardMSG();
  showLine();
}

void Board::showLine() {
  // While the list is empty, the label keeps its last line.
  if (!myMsg_.empty()) msg_lab_->setText(myMsg_[idx_]);
}
