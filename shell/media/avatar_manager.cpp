/*
 * Finds players' avatars, downloads missing ones and uploads new ones. GetAvatar() tries the
 * user's own picture, then those still in memory, then the web, where requests for the same gid
 * share one download. The dictionary holds pictures weakly, while latest_ keeps the most recent
 * ones alive. Uploads enter the same store, so later requests find the new picture.
 */
#include "shell/media/avatar_manager.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/web/downloader.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "shell/services/gallery_lib.h"

void AvatarManager::GetAvatar(const std::string& gid, Next next) {
  const UserService* user = global().QOR ? global().QOR->user : nullptr;
  if (user && user->gid == gid && user->avatar) return next(gid, user->avatar);
  if (const PicturePtr avatar = known(gid)) return next(gid, avatar);
  Avatar_data& data = avatar_dic_[gid];
  // Each failed download raises the count; above 2 the default avatar is given without another
  // try.
  if (data.retryCount > 2) return next(gid, global().tool.getDefaultAvatar());
  data.act_quene.push_back(std::move(next));
  // The first in the queue starts the download, later ones just wait for its result.
  if (data.act_quene.size() == 1) DownloadAvatar(gid);
}

PicturePtr AvatarManager::known(const std::string& gid) {
  const PicturePtr avatar = avatar_dic_[gid].avatar_img.lock();
  // Being asked for makes a picture the newest again, so those in use are dropped last.
  if (avatar) know(gid, avatar);
  return avatar;
}

void AvatarManager::know(const std::string& gid, const PicturePtr& avatar) {
  avatar_dic_[gid].avatar_img = avatar;
  std::erase(latest_, avatar);
  latest_.push_back(avatar);
  // A picture dropped here is still found by known() for as long as something else holds it.
  if (latest_.size() > kept) latest_.pop_front();
}

void AvatarManager::DownloadAvatar(const std::string& gid) {
  DownloadAvatarByURL(avatarUrl + gid + ".png", [this, gid](const PicturePtr& avatar) { SaveAvatar(gid, avatar); });
}

void AvatarManager::SaveAvatar(const std::string& gid, const PicturePtr& avatar) {
  Avatar_data& data = avatar_dic_[gid];
  if (!avatar) ++data.retryCount;
  PicturePtr picture = known(gid);  // an upload may have brought a newer one meanwhile
  if (!picture && avatar) know(gid, picture = avatar);
  // The default isn't stored under the gid, so a later request can try the download again.
  if (!picture) picture = global().tool.getDefaultAvatar();
  // The queue is emptied before the calls: a request made from one of them then counts as the
  // first and starts its own download.
  for (const Next& next : std::exchange(data.act_quene, {})) next(gid, picture);
}

void AvatarManager::DownloadAvatarByURL(const std::string& url, std::function<void(const PicturePtr&)> next) {
  global().downloader->picture(*this, url, std::move(next), largestShown);
}

void AvatarManager::UploadAvatar(const std::string& gid, const Image& avatar, std::function<void(int)> callback) {
  const std::vector<FormPart> form{{"avatarUpload", writePng(avatar), gid + ".png"}, {"gid", gid}};
  // Copies the gid and the image into the callback, since both are references that may have ended
  // when the answer comes.
  global().downloader->post(*this, avatarUrl + "upload", form, [=, this, callback = std::move(callback)](bool arrived) {
    if (arrived) know(gid, engine().pictures().whole(avatar));
    callback(arrived ? 0 : 1);
  });
}

void AvatarManager::pickAvatar(const std::string& gid, std::function<void(int, const PicturePtr&)> callback) {
  GalleryLib::PickImage(avatarMaxSize, [=, self = Ref(this)](int code, const std::optional<Image>& picture) {
    // Picking can outlast this component; then the callback isn't called.
    if (!self) return;
    // Code 0 without a picture is reported as 1, so that 0 isn't passed on without one.
    if (code != 0 || !picture) return callback(code != 0 ? code : 1, nullptr);
    self->UploadAvatar(gid, Split(*picture, avatarMaxSize), [=](int failed) {
      callback(failed, failed ? nullptr : self->known(gid));
    });
  });
}

// Fits the whole picture into a square without distortion: 400 by 300 at size 200 becomes 200 by
// 150, with 25 rows added above and below. A very thin side keeps at least 1 pixel.
Image AvatarManager::Split(const Image& picture, int size) {
  const int longer = std::max(picture.width, picture.height);
  const auto inSquare = [&](int side) { return std::max(static_cast<int>(double(side) / longer * size), 1); };
  const int width = inSquare(picture.width), height = inSquare(picture.height);
  const Image whole = scaled(picture, width, height);
  // An odd pixel goes to the left and to the bottom.
  Image square = cropped(whole, -(size - width + 1) / 2, -(size - height) / 2, size, size);
  // Every fourth byte is alpha; setting it to 255 makes the added margins opaque too.
  for (std::size_t alpha = 3; alpha < square.pixels.size(); alpha += 4) square.pixels[alpha] = 255;
  return square;
}
