#include "shell/services/gallery_lib.h"

#include "engine/text/format.h"
#include "shell/root/global.h"
#include "shell/services/photo_gallery.h"

namespace {

constexpr const char* screenshotTime_format = "KX_ScreenShot_{0}";

Ref<PhotoGallery> gallery;
GalleryLib::Picked galleryPickImageCallback;

void answer(int code, std::optional<Image> picture = {}) {
  if (const auto callback = std::exchange(galleryPickImageCallback, {})) callback(code, std::move(picture));
}

}  // namespace

void GalleryLib::Install() {
  gallery = global().node().getInDescendants<PhotoGallery>();
  galleryPickImageCallback = {};
}

void GalleryLib::PickImage(int maxSize, Picked callback) {
  galleryPickImageCallback = std::move(callback);
  if (!gallery) return answer(1);
  gallery->choose(maxSize, [](const std::string& file, std::optional<Image> picture) {
    if (picture) answer(0, std::move(picture));
    else answer(file.empty() ? 2 : 1);
  });
}

void GalleryLib::SaveScreenShot(std::int64_t time, const std::function<void(bool saved)>& callback) {
  callback(gallery && gallery->addScreenshot(formatText(screenshotTime_format, time)));
}
