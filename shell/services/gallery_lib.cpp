/*
 * Puts the platform's gallery, made at first use and kept, behind two calls that answer with plain
 * results.
 */
#include "shell/services/gallery_lib.h"

#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/text/format.h"
#include "shell/services/photo_gallery.h"

namespace {

constexpr const char* screenshotTime_format = "KX_ScreenShot_{0}";

PhotoGallery& gallery() {
  static const auto one = photoGallery();
  return *one;
}

}  // namespace

void GalleryLib::PickImage(int maxSize, Picked callback) {
  gallery().choose(maxSize, [callback = std::move(callback)](const std::string& file, std::optional<Image> picture) {
    // With a picture 0; with a file name alone 1; with neither 2.
    const int code = picture ? 0 : file.empty() ? 2 : 1;
    callback(code, std::move(picture));
  });
}

void GalleryLib::SaveScreenShot(std::int64_t time, const std::function<void(bool saved)>& callback) {
  // The time 1000 gives the name "KX_ScreenShot_1000". The callback runs before this returns.
  callback(gallery().add(formatText(screenshotTime_format, time), engine().screen().capture()));
}
