// An image in the graphics memory.
//
// It can be made at any time, with or without a display: what is put into it waits in plain memory until it is first
// drawn. Once its bundle is unloaded it draws nothing.
#pragma once

#include "engine/base/geometry.h"
#include "engine/drawing/image.h"

#include <memory>
#include <optional>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

class Texture {
public:
  explicit Texture(Image image);
  Texture(int width, int height) : width_(width), height_(height) {}  // only what is put into it may be shown
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  int width() const { return width_; }
  int height() const { return height_; }

  // Replaces a part, counted from the upper left.
  void put(Image part, int x, int y);

  // From now on it draws nothing.
  void blank();
  bool isBlank() const { return blank_; }

  // For what is shown smaller by that factor: the same image in a size near to it, so that fine detail doesn't flicker.
  // What was put together from parts has none.
  Texture& shrunkBy(float factor);
  bool hasSmallSizes() const { return half_ != nullptr; }

  // A point of plain white, if it has one: plain quads can then be drawn together with its pictures.
  const std::optional<Vec2>& white() const { return white_; }
  void setWhite(Vec2 part) { white_ = part; }

  // For the renderer: the uploaded texture, or null when there is nothing to draw.
  SDL_Texture* upload(const std::shared_ptr<SDL_Renderer>& renderer);

private:
  struct Part {
    Image image;
    int x, y;
  };
  void release();

  int width_, height_;
  bool blank_ = false;
  std::optional<Vec2> white_;
  std::unique_ptr<Texture> half_;  // the image at half its size
  std::vector<Part> waiting_;
  SDL_Texture* uploaded_ = nullptr;
  std::weak_ptr<SDL_Renderer> renderer_;  // which frees its textures when it ends
};
using TexturePtr = std::shared_ptr<Texture>;
