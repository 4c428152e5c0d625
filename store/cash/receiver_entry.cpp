/*
 * Turns a typed id into a found player. ClickOK turns away the player's own id and looks up any
 * other; FindCallback closes the window and hands gid and level to the opener. An id without a
 * card leaves it open for another try.
 */
#include "store/cash/receiver_entry.h"

#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "models/social/chat.h"

void cashPlayerUI::describe(ClassTable<cashPlayerUI>& table) {
  table.base<WindowBase>().field("gid_input", &cashPlayerUI::gid_input_).operation("ClickOK", &cashPlayerUI::ClickOK);
}

void cashPlayerUI::OpenWith(const std::string& target, std::function<void(const std::string&, int)> found) {
  gidCallback_ = std::move(found);
  Open();
  gid_input_->setText(target);
}

void cashPlayerUI::ClickOK() {
  if (gid_input_->text() == user().gid) return alert("setPlayerMyself_msg", [this] { gid_input_->setText(""); });
  if (isLoading()) return;
  const auto answered = [this](const Chat::Card& card) {
    // Closed while the lookup ran, so the answer is dropped.
    if (!isShowing()) return;
    // The level is a digit character: '3' - '0' gives 3.
    card ? FindCallback(card->gid, card->flag(USERDATA::salesTier) - '0') : alert("setPlayerNoFound_msg");
  };
  chat().getPlayerData(*this, gid_input_->text(), "", true, loading(answered));
}

void cashPlayerUI::FindCallback(const std::string& gid, int level) {
  Close();
  gidCallback_(gid, level);
}
