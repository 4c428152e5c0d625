// Shows the pictures of a folder and lets the player choose one.
//
// Each is read once it comes into view, one after another and on a thread of its own, so that a folder full of photos
// opens at once. The list answers once and is gone then.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/drawing/image.h"
#include "shell/ui/pooled_list.h"

#include <filesystem>

class PictureView;

// One of them.
class PictureTile : public Component {
public:
  static void describe(ClassTable<PictureTile>& table);

  std::filesystem::path file;
  bool isRead = false;
  void show(std::optional<Image> image);

private:
  Ref<PictureView> picture_;
  Ref<Node> broken_;
};

class PictureList : public Component {
public:
  static void describe(ClassTable<PictureList>& table);

  // `next` gets the file; an empty path when the player closes the list.
  using Next = std::function<void(const std::filesystem::path& file)>;
  void open(const std::vector<std::filesystem::path>& files, Next next);
  void close() { finish({}); }

  static std::optional<Image> read(const std::filesystem::path& file, int side);

private:
  void finish(const std::filesystem::path& file);
  PictureTile* nextInView() const;
  Routine readPictures();

  Ref<Node> item_obj_, noPictures_lab_;
  Ref<ScrollView> scroll_;
  std::vector<Ref<PictureTile>> tiles_;
  PooledList<PictureTile> list_;
  Next next_;
};
