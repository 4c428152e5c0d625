#include "engine/drawing/jpeg.h"

#include <csetjmp>
#include <cstdio>

#include <jpeglib.h>

#include <jerror.h>

namespace {

// The library leaves a damaged file by a jump, so nothing that needs a destructor may live in the functions it leaves.
struct Decoder {
  jpeg_decompress_struct jpeg{};
  jpeg_error_mgr errors{};
  jpeg_progress_mgr progress{};
  std::jmp_buf damage;

  Decoder() {
    jpeg.err = jpeg_std_error(&errors);
    jpeg.client_data = this;
    errors.error_exit = [](j_common_ptr info) { giveUp(info); };
    errors.emit_message = [](j_common_ptr info, int) {
      if (info->err->msg_code == JWRN_JPEG_EOF) giveUp(info);  // the end is missing
    };
    progress.progress_monitor = [](j_common_ptr info) {
      // A few bytes can ask for the whole picture to be gone over thousands of times; real ones need some ten.
      if (reinterpret_cast<j_decompress_ptr>(info)->input_scan_number > 100) giveUp(info);
    };
  }
  ~Decoder() { jpeg_destroy_decompress(&jpeg); }
  Decoder(const Decoder&) = delete;
  Decoder& operator=(const Decoder&) = delete;

  [[noreturn]] static void giveUp(j_common_ptr info) {
    std::longjmp(static_cast<Decoder*>(info->client_data)->damage, 1);
  }

  bool read(std::string_view file, int largestSide, int wanted, Image& into) {
    if (setjmp(damage)) return false;
    jpeg_create_decompress(&jpeg);
    jpeg.progress = &progress;
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_save_markers(&jpeg, JPEG_APP0 + 1, 0xffff);  // what the camera tells
    jpeg_read_header(&jpeg, TRUE);
    const auto side = static_cast<int>(std::max(jpeg.image_width, jpeg.image_height));
    if (side > largestSide) return false;
    jpeg.scale_num = jpeg.scale_denom = 1;
    while (jpeg.scale_denom < 8 && side / 2 / static_cast<int>(jpeg.scale_denom) >= wanted) jpeg.scale_denom *= 2;
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    into = Image(static_cast<int>(jpeg.output_width), static_cast<int>(jpeg.output_height));
    while (jpeg.output_scanline < jpeg.output_height) {
      JSAMPROW row = into.at(0, static_cast<int>(jpeg.output_scanline));
      jpeg_read_scanlines(&jpeg, &row, 1);
    }
    return true;
  }

  // How often the picture has to be turned by a quarter, against the clock, to stand upright.
  int quartersToTurn() const {
    for (const jpeg_marker_struct* marker = jpeg.marker_list; marker; marker = marker->next) {
      const std::string_view data(reinterpret_cast<const char*>(marker->data), marker->data_length);
      if (data.starts_with(std::string_view("Exif\0\0", 6))) return quartersIn(data.substr(6));
    }
    return 0;
  }

  // The camera's notes are a table of entries with 12 bytes each; the one with the number 0x112 tells how it was held.
  static int quartersIn(std::string_view notes) {
    const bool littleEnd = notes.starts_with("II");
    const auto number = [&](std::size_t at, std::size_t bytes) {
      std::size_t value = 0;
      for (std::size_t i = 0; i < bytes && at + bytes <= notes.size(); ++i) {
        value = value << 8 | static_cast<std::uint8_t>(notes[littleEnd ? at + bytes - 1 - i : at + i]);
      }
      return value;
    };
    const std::size_t table = number(4, 4), entries = number(table, 2);
    for (std::size_t i = 0; i < entries; ++i) {
      const std::size_t entry = table + 2 + i * 12;
      if (number(entry, 2) != 0x112) continue;
      const std::size_t held = number(entry + 8, 2);
      return held == 8 ? 1 : held == 3 ? 2 : held == 6 ? 3 : 0;
    }
    return 0;
  }
};

}  // namespace

std::optional<Image> readJpeg(std::string_view file, int largestSide, int wanted) {
  Decoder decoder;
  Image image;
  if (!decoder.read(file, largestSide, wanted, image)) return std::nullopt;
  const int quarters = decoder.quartersToTurn();
  return quarters == 0 ? std::move(image) : turned(image, quarters);
}
