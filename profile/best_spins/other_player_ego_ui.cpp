#include "profile/best_spins/other_player_ego_ui.h"

#include "profile/best_spins/best_spin_list.h"

void OtherPlayerEgoUI::describe(ClassTable<OtherPlayerEgoUI>& table) {
  table.base<WindowBase>().field("list", &OtherPlayerEgoUI::list_);
}

void OtherPlayerEgoUI::created() {
  list_->replayBegins = [this] { Close(); };
  list_->replayEnds = [this](bool isEntryGame) {
    if (!isEntryGame) show();
    else if (closeAll_) std::exchange(closeAll_, nullptr)();
  };
}

void OtherPlayerEgoUI::openData(const std::string& gid, std::function<void()> closeAll, std::function<void()> back) {
  gid_ = gid;
  closeAll_ = std::move(closeAll);
  back_ = std::move(back);
  show();
}

void OtherPlayerEgoUI::show() {
  Open();
  list_->SetEgo(gid_);
}

void OtherPlayerEgoUI::back() {
  Close();
  if (back_) std::exchange(back_, nullptr)();
}

void OtherPlayerEgoUI::Close() {
  list_->OnClose();
  WindowBase::Close();
}
