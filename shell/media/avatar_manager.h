// The players' pictures, by player id (gid).
//
//   global().avatarManager->GetAvatar(gid, [view = Ref(view)](const std::string&, const PicturePtr& picture) {
//     if (view) view->setPicture(picture);
//   });
//
// A picture is known for as long as it is shown or among the last hundred that were asked for; then it is fetched anew.
// All who ask meanwhile are answered together, in their order. A player without a picture, or with a damaged one, has
// the default picture. After three failures nobody asks for that player again.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/nodes/component.h"

#include <deque>
#include <functional>
#include <map>

class AvatarManager : public Component {
public:
  using Next = std::function<void(const std::string& gid, const PicturePtr& picture)>;

  std::string avatarUrl;  // of the service; what it is asked for stands right behind it

  // Answers at once when the picture is known.
  void GetAvatar(const std::string& gid, Next next);
  // Any picture on the web, which is not kept. Null if it can't be had.
  void DownloadAvatarByURL(const std::string& url, std::function<void(const PicturePtr& picture)> next);

  // Makes it the player's picture. Gives 0, or 1 if the service has not taken it.
  void UploadAvatar(const std::string& gid, const Image& avatar, std::function<void(int code)> callback);
  // Lets the player choose a picture and uploads it. Gives 0 with the picture, 1 when that failed, and 2 when nothing
  // was chosen.
  void pickAvatar(const std::string& gid, std::function<void(int code, const PicturePtr& picture)> callback);

  // The picture as large as fits into a square of that size, on black.
  static Image Split(const Image& picture, int size);

private:
  struct Avatar_data {
    std::weak_ptr<const Picture> avatar_img;
    std::vector<Next> act_quene;  // who waits for the running download
    int retryCount = 0;           // failed downloads
  };
  static constexpr int avatarMaxSize = 512;
  static constexpr int largestShown = 256;  // what is downloaded is kept no larger
  static constexpr std::size_t kept = 100;

  void DownloadAvatar(const std::string& gid);
  void SaveAvatar(const std::string& gid, const PicturePtr& avatar);
  PicturePtr known(const std::string& gid);
  void know(const std::string& gid, const PicturePtr& avatar);

  std::map<std::string, Avatar_data> avatar_dic_;
  std::deque<PicturePtr> latest_;
};
