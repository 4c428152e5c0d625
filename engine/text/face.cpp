#include "engine/text/face.h"

#include <cairo-ft.h>
#include <pango/pangocairo.h>

namespace {

cairo_scaled_font_t* scaledFont(PangoFont* font) {
  return pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
}

bool hasColours(PangoFont* font) {
  cairo_scaled_font_t* scaled = scaledFont(font);
  const FT_Face face = cairo_ft_scaled_font_lock_face(scaled);
  const bool coloured = face && FT_HAS_COLOR(face);
  if (face) cairo_ft_scaled_font_unlock_face(scaled);
  return coloured;
}

// A piece of memory to draw on, and Cairo's pen for it.
class Canvas {
public:
  Canvas(cairo_format_t format, int width, int height)
      : surface_(cairo_image_surface_create(format, width, height)), pen_(cairo_create(surface_)) {}
  ~Canvas() {
    cairo_destroy(pen_);
    cairo_surface_destroy(surface_);
  }
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  cairo_t* pen() const { return pen_; }

  Image image() const {
    cairo_surface_flush(surface_);
    Image image;
    image.width = cairo_image_surface_get_width(surface_);
    image.height = cairo_image_surface_get_height(surface_);
    image.pixels.reserve(static_cast<std::size_t>(image.width) * static_cast<std::size_t>(image.height) * 4);
    const bool coloured = cairo_image_surface_get_format(surface_) == CAIRO_FORMAT_ARGB32;
    for (int y = 0; y < image.height; ++y) {
      const std::uint8_t* row = cairo_image_surface_get_data(surface_) + y * cairo_image_surface_get_stride(surface_);
      for (int x = 0; x < image.width; ++x) {
        if (coloured) {
          const std::uint32_t pixel = reinterpret_cast<const std::uint32_t*>(row)[x];
          for (const int shift : {16, 8, 0, 24}) image.pixels.push_back(static_cast<std::uint8_t>(pixel >> shift));
        } else {
          image.pixels.insert(image.pixels.end(), 4, row[x]);
        }
      }
    }
    return image;
  }

private:
  cairo_surface_t* surface_;
  cairo_t* pen_;
};

}  // namespace

Face::Face(PangoFont* font) : font_(font), coloured_(hasColours(font)) { g_object_ref(font_); }
Face::~Face() { g_object_unref(font_); }

Face::Drawing Face::draw(std::uint32_t glyph, float pixels, float shift, float outline) const {
  const auto prepare = [&](cairo_t* pen) {
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_set_font_face(pen, cairo_scaled_font_get_font_face(scaledFont(font_)));
    cairo_set_font_size(pen, pixels);
    cairo_set_font_options(pen, options);
    cairo_font_options_destroy(options);
  };
  cairo_glyph_t placed{glyph, shift, 0};
  cairo_text_extents_t extents;
  {
    const Canvas probe(CAIRO_FORMAT_A8, 1, 1);
    prepare(probe.pen());
    cairo_glyph_extents(probe.pen(), &placed, 1, &extents);
  }
  if (extents.width <= 0 || extents.height <= 0) return {};

  const double margin = outline + 1;  // leaves the outermost pixels empty, so that edges stay smooth between pixels
  const double left = std::floor(shift + extents.x_bearing - margin), top = std::floor(extents.y_bearing - margin);
  const double right = std::ceil(shift + extents.x_bearing + extents.width + margin);
  const double bottom = std::ceil(extents.y_bearing + extents.height + margin);

  const Canvas canvas(coloured_ ? CAIRO_FORMAT_ARGB32 : CAIRO_FORMAT_A8, static_cast<int>(right - left),
                      static_cast<int>(bottom - top));
  cairo_t* pen = canvas.pen();
  prepare(pen);
  cairo_translate(pen, -left, -top);
  if (coloured_) {
    cairo_show_glyphs(pen, &placed, 1);
  } else {
    cairo_set_antialias(pen, CAIRO_ANTIALIAS_BEST);
    cairo_glyph_path(pen, &placed, 1);
    cairo_fill_preserve(pen);
    cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_width(pen, 2 * outline);
    if (outline > 0) cairo_stroke(pen);
  }
  return {canvas.image(), {static_cast<float>(left), static_cast<float>(-top)}};
}
