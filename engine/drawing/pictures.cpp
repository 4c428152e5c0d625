#include "engine/drawing/pictures.h"

#include "engine/drawing/pages.h"

struct Pictures::Inside {
  Pages pages;
  std::map<std::string, PicturePtr, std::less<>> tiles;
};

Pictures::Pictures() : inside_(std::make_unique<Inside>()) {}
Pictures::~Pictures() = default;

PicturePtr Pictures::find(std::string_view picture, std::string_view /*bundle*/, const AtlasPtr& atlas) {
  if (picture.empty()) return nullptr;
  if (PicturePtr found = atlas ? atlas->find(picture) : nullptr) return found;
  PicturePtr& tile = inside_->tiles[std::string(picture)];
  if (!tile) {
    Image image(64, 64);
    for (std::size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = i % 4 == 3 ? 255 : 96;
    tile = addToPage(image, std::string(picture));
  }
  return tile;
}

AtlasPtr Pictures::atlas(std::string_view /*name*/, std::string_view /*bundle*/) { return nullptr; }

TexturePtr Pictures::makeTexture(Image image) { return std::make_shared<Texture>(std::move(image)); }

PicturePtr Pictures::whole(TexturePtr texture) {
  const Vec2 size{static_cast<float>(texture->width()), static_cast<float>(texture->height())};
  return std::make_shared<Picture>(Picture{"", std::move(texture), {0, 0, 1, 1}, size, {}});
}

PicturePtr Pictures::addToPage(const Image& image, std::string name, float density) {
  return inside_->pages.add(image, std::move(name), density);
}

TexturePtr Pictures::plain() { return inside_->pages.first(); }

void Pictures::unload(std::string_view /*bundle*/) {}
void Pictures::dropUnused() {}
