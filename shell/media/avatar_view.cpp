/*
 * Puts the default picture up first and then asks the avatar manager for the player's own.
 */
#include "shell/media/avatar_view.h"

#include "shell/media/avatar_manager.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

void AvatarView::describe(ClassTable<AvatarView>& table) {
  table.field("picture", &AvatarView::picture_).operation("setPlayer", &AvatarView::setPlayer);
}

void AvatarView::created() { picture_->setPicture(global().tool.getDefaultAvatar()); }

void AvatarView::setPlayer(const std::string& gid) {
  // Set before the request: a known picture is answered at once, and that answer is compared with
  // this gid.
  gid_ = gid;
  created();
  if (gid.empty()) return;
  global().avatarManager->GetAvatar(gid, [self = Ref(this)](const std::string& of, const PicturePtr& picture) {
    if (self && self->gid_ == of) self->picture_->setPicture(picture);
  });
}
