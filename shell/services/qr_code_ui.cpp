/*
 * Encodes the user's promotion link anew at each opening and puts it into the picture view before
 * the base window opens, so a changed link is picked up. Closing takes the picture out of the view
 * again, before the base window closes.
 */
#include "shell/services/qr_code_ui.h"

#include "engine/base/log.h"
#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "shell/root/global.h"
#include "shell/services/qr_code.h"

void QRCodeUI::describe(ClassTable<QRCodeUI>& table) {
  table.base<WindowBase>().field("encoded", &QRCodeUI::encoded_);
}

void QRCodeUI::Open() {
  constexpr int side = 256;
  const std::string& url = global().QOR->user->promotionLink;
  logInfo("QRCode = ", url);
  encoded_->setPicture(engine().pictures().whole(QRCode::Create(url, side, side)));
  WindowBase::Open();
}

void QRCodeUI::Close() {
  encoded_->setPicture(nullptr);
  WindowBase::Close();
}
