/*
 * Reads the JSON of an atlas at once and registers each picture with its size, its border and a
 * function that draws it. The pixels come later: the first draw reads and decodes the sheet, then
 * each draw cuts out its frame, undoes the turning and trimming, and makes it smaller if the
 * screen needs less. All draw functions of an atlas share one sheet, which lives as long as one of
 * them does.
 */
#include "engine/drawing/painted_atlas.h"

#include "engine/base/log.h"

#include <nlohmann/json.hpp>

namespace {

// The large image, decoded when it is first needed.
class Sheet : public PictureSet::Sheet {
public:
  Sheet(std::string name, ReadSheet read) : name_(std::move(name)), read_(std::move(read)) {}

  // Only reads the file; decoding is left to `image`. A missing file counts as an empty one, so
  // that it fails there with the same message.
  void fetch() override {
    if (!file_) file_ = read_().value_or("");
  }

  const Image& image() {
    if (!image_) {
      fetch();
      // Takes the file out of its member, so the packed bytes are freed as soon as they are
      // decoded.
      image_ = readImage(*std::exchange(file_, std::nullopt));
      if (!image_) {
        logWarning(name_, ": its PNG is missing or damaged");
        damaged_ = true;
        image_ = Image();
      }
    }
    return *image_;
  }

  void letGo() override {
    // The next `image` reads and decodes the sheet again. A damaged one keeps its empty image
    // instead, so it is not tried again and the warning comes once.
    if (!damaged_) image_.reset();
  }

private:
  std::string name_;
  ReadSheet read_;
  std::optional<std::string> file_;
  std::optional<Image> image_;
  bool damaged_ = false;
};

struct Frame {
  int x, y, width, height;         // on the sheet
  bool turned;                     // lies there turned clockwise by a quarter
  int left, top;                   // transparent edges that were cut off
  int fullWidth, fullHeight;
};

Frame frameOf(const nlohmann::json& entry) {
  const auto& on = entry.at("frame");
  // Width and height are those of the upright picture, even if it lies turned. Without the entries
  // for the full size, nothing counts as cut off.
  Frame frame{on.at("x"), on.at("y"), on.at("w"), on.at("h"), entry.value("rotated", false), 0, 0, 0, 0};
  const auto full = entry.value("sourceSize", nlohmann::json::object());
  const auto within = entry.value("spriteSourceSize", nlohmann::json::object());
  frame.left = within.value("x", 0), frame.top = within.value("y", 0);
  frame.fullWidth = full.value("w", frame.width), frame.fullHeight = full.value("h", frame.height);
  // Keeps a wrong file from asking for empty or huge images; the exception is caught in
  // `addPainted`.
  for (const int length : {frame.width, frame.height, frame.fullWidth, frame.fullHeight}) {
    if (length < 1 || length > 4096) throw std::runtime_error("a picture of " + std::to_string(length) + " pixels");
  }
  return frame;
}

Image cutOut(const Image& sheet, const Frame& frame) {
  // A turned picture of 30 x 50 covers 50 x 30 on the sheet, so the sides are swapped for the cut
  // and come right again by the quarter turn.
  Image part = frame.turned ? turned(cropped(sheet, frame.x, frame.y, frame.height, frame.width), 1)
                            : cropped(sheet, frame.x, frame.y, frame.width, frame.height);
  // Starting at a negative place puts the trimmed edges back: with `left` 3, the first three
  // columns lie outside the part and are transparent.
  return cropped(part, -frame.left, -frame.top, frame.fullWidth, frame.fullHeight);
}

}  // namespace

void addPainted(PictureSet& to, const std::string& json, const std::string& fileName, ReadSheet readSheet) {
  const auto sheet = std::make_shared<Sheet>(fileName, std::move(readSheet));
  const auto add = [&](std::string name, const nlohmann::json& entry, float scale) {
    if (name.ends_with(".png")) name.resize(name.size() - 4);
    const Frame frame = frameOf(entry);
    // A missing border means four zeros; one with fewer than four numbers throws below.
    const auto border = entry.value("border", std::vector<float>(4));  // our own addition: left, bottom, right, top
    const Vec2 size{static_cast<float>(frame.fullWidth) / scale, static_cast<float>(frame.fullHeight) / scale};
    const auto draw = [sheet, frame, scale](float density) {
      if (sheet->image().pixels.empty()) return Image();
      const Image image = cutOut(sheet->image(), frame);
      // A sheet of scale 2 at density 1 halves a picture of 100 pixels to 50. Where the sheet is
      // no finer than the screen, its pixels are kept as they are.
      if (scale <= density) return image;
      // Made smaller here, where it is done well, rather than by the graphics card.
      const auto smaller = [share = density / scale](int length) {
        return std::max(1, static_cast<int>(std::lround(static_cast<float>(length) * share)));
      };
      return scaled(image, smaller(image.width), smaller(image.height));
    };
    to.add(name, {size, {border.at(0), border.at(1), border.at(2), border.at(3)}, draw, sheet, sheet.get()});
  };
  try {
    const auto document = nlohmann::json::parse(json);
    // The scale may be written as text or as a number. If it is missing, zero or negative, 1 is
    // used.
    const auto about = document.value("meta", nlohmann::json::object()).value("scale", nlohmann::json("1"));
    const float scale = about.is_string() ? std::stof(about.get<std::string>()) : about.get<float>();
    for (const auto& [name, entry] : document.at("frames").items()) {
      // Some tools write a list, with the names inside.
      add(entry.value("filename", name), entry, scale > 0 ? scale : 1);
    }
  } catch (const std::exception& error) {
    logWarning(fileName, ": damaged atlas: ", error.what());
  }
}
