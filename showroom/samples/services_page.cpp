/*
 * Passes the page's buttons on to services of the platform and writes the outcome in its label.
 * The callbacks of login, sharing and picking hold a Ref to the page and give up if it has gone. A
 * login goes on to fetch the avatar, and both that and a picked image end in show(). Sharing and
 * the QR code depend on the link in the user's record.
 */
#include "showroom/samples/services_page.h"

#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/services/analytics_lib.h"
#include "shell/services/gallery_lib.h"

namespace {

// Before a login the player has none.
const std::string& promotionLink() {
  std::string& link = global().QOR->user->promotionLink;
  // link refers to the user's own field, so the sample link is stored there and whoever reads the
  // field later finds it too.
  if (link.empty()) link = "https://example.com/play?friend=10001";
  return link;
}

}  // namespace

void ServicesPage::describe(ClassTable<ServicesPage>& table) {
  table.field("note_lab", &ServicesPage::note_lab_)
      .field("picture", &ServicesPage::picture_)
      .operation("logIn", &ServicesPage::logIn)
      .operation("share", &ServicesPage::share)
      .operation("tell", &ServicesPage::tell)
      .operation("pick", &ServicesPage::pick)
      .operation("saveScreen", &ServicesPage::saveScreen)
      .operation("openCode", &ServicesPage::openCode);
}

void ServicesPage::created() { texts_ = global().tool.texts("samples", "ServicesPage"); }

// Defined here because only this file calls it; a call with new types from another file would not
// link.
template <class... Values> void ServicesPage::note(const char* format, const Values&... values) const {
  note_lab_->setText(texts_.format(format, values...));
}

void ServicesPage::show(const PicturePtr& picture) {
  picture_->setPicture(picture);
  picture_->fit();
}

void ServicesPage::logIn() {
  FacebookLib::Login([self = Ref(this)](const std::string& error, const std::string& id) {
    if (!self) return;
    self->note(error.empty() ? "loggedIn" : "notLoggedIn", id);
    if (!error.empty()) return;
    // A second request begins here, so its callback has to check the page again.
    FacebookLib::GetAvatar(id, [self](const PicturePtr& avatar) {
      if (self) self->show(avatar);
    });
  });
}

void ServicesPage::share() {
  FacebookLib::Sharing(promotionLink(), [self = Ref(this)](int code) {
    // The code is the index: 0 is "shared", 1 "notShared" and 2 "shareFailed", so the order of the
    // names matters.
    constexpr const char* notes[] = {"shared", "notShared", "shareFailed"};
    if (self) self->note(notes[code]);
  });
}

void ServicesPage::tell() {
  AnalyticsLib::LogRegister("samples");
  // Written right after the call; no result of the event is awaited.
  note("told");
}

void ServicesPage::pick() {
  constexpr int side = 340;
  GalleryLib::PickImage(side, [self = Ref(this)](int code, std::optional<Image> picture) {
    if (!self) return;
    constexpr const char* notes[] = {"picked", "unreadable", "notPicked"};
    // The size is read before the image is moved from in the next statement. Without an image it
    // is given as 0 by 0.
    self->note(notes[code], picture ? picture->width : 0, picture ? picture->height : 0);
    if (picture) self->show(engine().pictures().whole(std::move(*picture)));
  });
}

void ServicesPage::saveScreen() {
  GalleryLib::SaveScreenShot(global().QOR->timestamp(), [this](bool saved) { note(saved ? "saved" : "notSaved"); });
}

void ServicesPage::openCode() {
  // Called for its effect alone: OpenQRCode() is given no link, so the user's field is filled
  // before it.
  promotionLink();
  common().OpenQRCode();
}
