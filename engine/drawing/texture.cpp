/*
 * Collects image parts in plain memory and copies them to a graphics texture when the renderer
 * asks for it. Large images also carry a chain of halved copies for showing them smaller. Blanking
 * is final: it drops the waiting parts and the graphics texture, and later parts are ignored.
 */
#include "engine/drawing/texture.h"

#include "engine/base/log.h"

#include <SDL.h>

namespace {

// Colours come premultiplied. An alpha of 0 then adds light to what lies below.
SDL_BlendMode premultiplied() {
  static const SDL_BlendMode mode = SDL_ComposeCustomBlendMode(
      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD, SDL_BLENDFACTOR_ONE,
      SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
  return mode;
}

}  // namespace

Texture::Texture(Image image) : width_(image.width), height_(image.height) {
  // Each half makes its own half in turn: 256 leads to 128, 64 and 32, where it ends. This must
  // come before the image is moved away below.
  if (std::min(width_, height_) >= 64) half_ = std::make_unique<Texture>(scaled(image, width_ / 2, height_ / 2));
  put(std::move(image), 0, 0);
}

Texture::~Texture() { release(); }

void Texture::put(Image part, int x, int y) {
  if (blank_ || part.width <= 0 || part.height <= 0) return;
  // A page that nobody looks at would else collect all that has ever stood on it.
  std::erase_if(waiting_, [&](const Part& old) {
    return old.x >= x && old.y >= y && old.x + old.image.width <= x + part.width &&
           old.y + old.image.height <= y + part.height;
  });
  waiting_.push_back({std::move(part), x, y});
}

// A factor of 4 goes to the half with 2, then to its half with 1, and so ends at a quarter of the
// size.
Texture& Texture::shrunkBy(float factor) { return factor > 1.5f && half_ ? half_->shrunkBy(factor / 2) : *this; }

void Texture::blank() {
  if (half_) half_->blank();
  blank_ = true;
  waiting_.clear();
  release();
}

void Texture::release() {
  // A renderer that has ended took its textures along, so destroying one then would free it twice.
  if (uploaded_ && !renderer_.expired()) SDL_DestroyTexture(uploaded_);
  uploaded_ = nullptr;
}

SDL_Texture* Texture::upload(const std::shared_ptr<SDL_Renderer>& renderer) {
  if (blank_ || waiting_.empty()) return uploaded_;
  if (!uploaded_) {
    uploaded_ = SDL_CreateTexture(renderer.get(), SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width_, height_);
    if (!uploaded_) {
      logError("a texture of ", width_, " x ", height_, " pixels can't be made: ", SDL_GetError());
      // Blank from here on, so the failure isn't tried and logged again at each drawing.
      blank();
      return nullptr;
    }
    renderer_ = renderer;
    SDL_SetTextureBlendMode(uploaded_, premultiplied());
    SDL_SetTextureScaleMode(uploaded_, SDL_ScaleModeLinear);
  }
  // In the order they were put, so that later parts win.
  for (const Part& part : waiting_) {
    const SDL_Rect place{part.x, part.y, part.image.width, part.image.height};
    SDL_UpdateTexture(uploaded_, &place, part.image.pixels.data(), part.image.width * 4);
  }
  waiting_.clear();
  return uploaded_;
}
