// The photo gallery on a desktop: the folder in which the user keeps pictures.
#include "engine/base/log.h"
#include "engine/device/device.h"
#include "engine/engine.h"
#include "shell/root/global.h"
#include "shell/services/photo_gallery.h"
#include "shell/services/picture_list.h"

#include <cerrno>
#include <cstdio>
#include <cstring>

namespace fs = std::filesystem;

namespace {

bool isPicture(const fs::directory_entry& entry) {
  std::string kind = entry.path().extension().string();
  // Makes "A.JPG" count as ".jpg". The letter is taken as unsigned because `tolower` is undefined
  // for negative values.
  std::ranges::transform(kind, kind.begin(), [](unsigned char letter) { return std::tolower(letter); });
  std::error_code failed;
  return (kind == ".png" || kind == ".jpg" || kind == ".jpeg") && entry.is_regular_file(failed);
}

// The newest first.
std::vector<fs::path> picturesIn(const fs::path& folder) {
  std::vector<std::pair<fs::file_time_type, fs::path>> found;
  std::error_code failed;
  // Errors are collected, not thrown: a folder that can't be read gives an empty list, and one
  // that fails midway gives what was found so far.
  for (fs::directory_iterator entry(folder, failed), end; !failed && entry != end; entry.increment(failed)) {
    std::error_code gone;
    if (isPicture(*entry)) found.emplace_back(entry->last_write_time(gone), entry->path());
  }
  // Compares the times first, then the paths where times are equal. A file whose time can't be
  // read has the smallest one and comes last.
  std::ranges::sort(found, std::greater());
  std::vector<fs::path> paths;
  for (auto& [time, path] : found) paths.push_back(std::move(path));
  return paths;
}

class FolderGallery : public PhotoGallery {
public:
  void choose(int maxSize, Chosen answer) override {
    const auto chosen = [maxSize, answer = std::move(answer)](const fs::path& file) {
      // An empty path means that nothing was chosen. A path without a picture means that reading
      // failed, and `GalleryLib` tells the two apart by it.
      answer(file.string(), file.empty() ? std::nullopt : PictureList::read(file, maxSize));
    };
    global().openDialog("picture_list").get<PictureList>()->open(picturesIn(engine().device().pictures()), chosen);
  }

  bool add(const std::string& name, const Image& picture) override {
    const fs::path folder = engine().device().pictures();
    std::error_code failed;
    fs::create_directories(folder, failed);
    fs::path path = folder / (name + ".png");
    std::FILE* file = nullptr;
    // The "x" makes opening fail when the file exists, so nothing is overwritten. It tries
    // "a.png", "a (2).png", "a (3).png" and so on; any other error ends the loop without a file.
    for (int number = 2; !(file = std::fopen(path.c_str(), "wbx")) && errno == EEXIST; ++number) {
      path = folder / joined(name, " (", number, ").png");
    }
    if (!file) {
      logWarning(path.string(), " can't be written: ", std::strerror(errno));
      return false;
    }
    const std::string png = writePng(picture);
    const bool written = std::fwrite(png.data(), 1, png.size(), file) == png.size();
    // Closing writes out what is still buffered, so a full disk may show only here. It stands
    // first in the condition because the file must be closed even after a short write.
    if (std::fclose(file) == 0 && written) return true;
    logWarning(path.string(), " can't be written whole");
    fs::remove(path, failed);
    return false;
  }
};

}  // namespace

std::unique_ptr<PhotoGallery> photoGallery() { return std::make_unique<FolderGallery>(); }
