/*
 * Shows a picture named by the operator's configuration and slides it into place once it has been
 * fetched.
 */
#include "account/startup/register_tip.h"

#include "engine/drawing/picture_view.h"
#include "engine/motion/tweens.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

void authRegisterTipUI::describe(ClassTable<authRegisterTipUI>& table) {
  table.field("obj", &authRegisterTipUI::obj_).field("textureUI", &authRegisterTipUI::textureUI_);
}

void authRegisterTipUI::InitTexture(const JSON& data) {
  const auto show = [self = Ref(this), data](const PicturePtr& picture) {
    // Without a picture the tip is left as it was.
    if (!self || !picture) return;
    self->textureUI_->setPicture(picture);
    self->textureUI_->fit();
    // "position" holds two points of three numbers: with [[0,-300,0],[0,0,0]] the tip starts at
    // -300 and rises to 0 within "duration".
    const auto place = [&](int idx) {
      const JSON::Value& at = data["position"][idx];
      return Vec3{at[0].f(), at[1].f(), at[2].f()};
    };
    self->obj_->setPosition(place(0));
    self->obj_->show();
    TweenPosition::begin(*self->obj_, place(1), data["duration"].d());
  };
  global().config.returnTexture2D(data["pic"].str(), show);
}
