/*
 * Fills a scrolling list with one tile per file at once, then lets a routine read the pictures one
 * at a time for tiles in or near view. Routine and tiles share the isRead flag, which takes a tile
 * out of the search once its picture is shown or has failed. A click on a tile and closing the
 * list both end in finish, which destroys the node and then answers.
 */
#include "shell/services/picture_list.h"

#include "engine/base/read_file.h"
#include "engine/drawing/picture_view.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/time/lockstep.h"
#include "engine/widgets/button.h"

#include <future>

void PictureTile::describe(ClassTable<PictureTile>& table) {
  table.field("picture", &PictureTile::picture_).field("broken", &PictureTile::broken_);
}

// Counts as read even without an image, or a broken file would be picked again and again and hold
// up the rest.
void PictureTile::show(std::optional<Image> image) {
  isRead = true;
  broken_->setShown(!image);
  if (!image) return;
  picture_->setPicture(engine().pictures().addToPage(std::move(*image)));
  picture_->fit();
}

void PictureList::describe(ClassTable<PictureList>& table) {
  table.field("item_obj", &PictureList::item_obj_)
      .field("noPictures_lab", &PictureList::noPictures_lab_)
      .field("scroll", &PictureList::scroll_)
      .operation("close", &PictureList::close);
}

void PictureList::open(const std::vector<std::filesystem::path>& files, Next next) {
  next_ = std::move(next);
  noPictures_lab_->setShown(files.empty());
  list_.fill(*item_obj_, files.size(), [&](PictureTile& tile, int i) {
    tile.file = files[static_cast<std::size_t>(i)];
    tile.node().setName(tile.file.filename().string());
    tile.node().get<Button>()->click.code = [this, file = tile.file] { finish(file); };
    tiles_.push_back(tile);
  });
  run(readPictures());
}

// The callback is taken out first, so that a second call finds none to answer.
void PictureList::finish(const std::filesystem::path& file) {
  const Next next = std::exchange(next_, {});
  node().destroy();
  if (next) next(file);
}

// Or just beyond the edge, for whoever scrolls.
PictureTile* PictureList::nextInView() const {
  // With a window from 0 to 600 and tiles 100 high, a y between -100 and 700 counts. The first
  // unread tile in the order of the files wins.
  const Rect window = scroll_->node().bounds();
  for (const Ref<PictureTile>& tile : tiles_) {
    const float y = scroll_->node().toLocal(tile->node().worldPosition()).y;
    const float beyond = tile->node().size().y;
    if (!tile->isRead && y > window.y - beyond && y < window.y + window.height + beyond) return tile.get();
  }
  return nullptr;
}

Routine PictureList::readPictures() {
  constexpr int side = 168;
  for (;;) {
    const auto isWanted = [this] { return nextInView() != nullptr; };
    co_await until(isWanted);
    PictureTile* tile = nextInView();
    // std::async copies the path for its thread, and read is static, so the work there touches
    // neither the list nor the tile.
    auto reading = std::async(std::launch::async, read, tile->file, side);
    const auto isRead = [&] { return Lead::isReady(reading); };
    co_await until(isRead);
    tile->show(reading.get());
  }
}

std::optional<Image> PictureList::read(const std::filesystem::path& file, int side) {
  return readPhoto(readFile(file).value_or(""), side);
}
