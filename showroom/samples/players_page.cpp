/*
 * Shows the player's own picture and lets another be chosen, with orders to the practice service
 * beside it. gid() names the player for showing and for uploading alike. When a choice ends, its
 * callback writes the outcome and sets the view's player again.
 */
#include "showroom/samples/players_page.h"

#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/media/avatar_manager.h"
#include "shell/media/avatar_view.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "showroom/practice_orders.h"

void PlayersPage::describe(ClassTable<PlayersPage>& table) {
  table.field("own", &PlayersPage::own_)
      .field("note_lab", &PlayersPage::note_lab_)
      .operation("order", &PlayersPage::order)
      .operation("pick", &PlayersPage::pick);
}

void PlayersPage::created() { texts_ = global().tool.texts("samples", "Players"); }
void PlayersPage::shown() { own_->setPlayer(gid()); }

std::string PlayersPage::gid() {
  const std::string& gid = global().QOR->user->gid;
  return gid.empty() ? "20010" : gid;
}

// Holds up the button's call until the service has answered, as orderPractice() waits for the
// reply.
void PlayersPage::order(std::string order) { orderPractice(global().servers, order); }

void PlayersPage::pick() {
  note_lab_->setText(texts_.message("uploading"));
  global().avatarManager->pickAvatar(gid(), [self = Ref(this)](int code, const PicturePtr& picture) {
    if (!self) return;  // the next session may be another player's
    // Only code 0 replaces the stored picture. This comes before setPlayer() below, which runs for
    // every outcome.
    if (code == 0) global().QOR->user->avatar = picture;
    self->note_lab_->setText(self->texts_.message(code == 0 ? "uploaded" : code == 1 ? "failed" : "nothing"));
    self->own_->setPlayer(gid());
  });
}
