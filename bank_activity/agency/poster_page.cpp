/*
 * Keeps the first picture that arrives and answers later requests with it at once, whatever path
 * they name; after a failed fetch picture_ stays null, so the next call tries again.
 */
#include "bank_activity/agency/poster_page.h"

#include "bank_activity/window/banner.h"
#include "engine/base/owned.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

void PosterPage::describe(ClassTable<PosterPage>& table) {
  table.base<WindowBase>().field("poster", &PosterPage::poster_);
}

void PosterPage::load(const std::string& path, std::function<void(bool)> next) {
  if (picture_) return next(true);
  global().config.returnTexture2D(path, owned(*this, [this, next = std::move(next)](const PicturePtr& picture) {
    picture_ = picture;
    poster_->show("", picture);
    next(picture != nullptr);
  }));
}
