// Pixels in plain memory.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Four bytes a pixel: red, green, blue, alpha, premultiplied with alpha. Rows run from top to bottom.
struct Image {
  int width = 0, height = 0;
  std::vector<std::uint8_t> pixels;

  Image() = default;
  // All transparent.
  Image(int w, int h) : width(w), height(h), pixels(static_cast<std::size_t>(w) * static_cast<std::size_t>(h) * 4) {}

  std::uint8_t* at(int x, int y) {
    return pixels.data() + (static_cast<std::ptrdiff_t>(y) * width + x) * 4;
  }
  const std::uint8_t* at(int x, int y) const { return const_cast<Image*>(this)->at(x, y); }
};

// Reads a PNG or JPEG of at most 4096 x 4096 pixels. Nothing comes back from a damaged one.
std::optional<Image> readImage(std::string_view file);
// A picture of the user's own, of up to 16384 x 16384 pixels, made smaller until no side is longer than that.
std::optional<Image> readPhoto(std::string_view file, int side);
std::string writePng(const Image& image);

// The same picture in another size.
Image scaled(const Image& image, int width, int height);
// Made smaller until no side is longer than that.
Image fitted(Image image, int side);
// A part of it; what lies outside the image is transparent.
Image cropped(const Image& image, int x, int y, int width, int height);
// Turned against the clock by one, two or three quarters.
Image turned(const Image& image, int quarters);
