/*
 * Draws single glyphs with cairo from a font that Pango has loaded. A glyph is first measured with
 * a pen on a tiny surface, then drawn on one just large enough for it, its outline and a margin.
 * Both pens come from the same function, so the measurements fit the drawing. Whether the font has
 * colours is found out once, in the constructor, and decides how its glyphs are painted.
 */
#include "engine/text/face.h"

#include "engine/drawing/surface.h"

#include <cairo-ft.h>
#include <pango/pangocairo.h>

namespace {

// The result belongs to the Pango font, so callers must not destroy it.
cairo_scaled_font_t* scaledFont(PangoFont* font) {
  return pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
}

bool hasColours(PangoFont* font) {
  cairo_scaled_font_t* scaled = scaledFont(font);
  const FT_Face face = cairo_ft_scaled_font_lock_face(scaled);
  const bool coloured = face && FT_HAS_COLOR(face);
  // Each successful lock needs its unlock; the face must not be used after it.
  if (face) cairo_ft_scaled_font_unlock_face(scaled);
  return coloured;
}

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Pen = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

Surface makeSurface(int width, int height) {
  return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

// A white pen that writes letters of that many pixels.
Pen makePen(const Surface& surface, PangoFont* font, float pixels) {
  Pen pen(cairo_create(surface.get()), cairo_destroy);
  cairo_font_options_t* options = cairo_font_options_create();
  // Without hinting the shapes don't snap to whole pixels, which would undo a shift by part of a
  // pixel.
  cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
  cairo_set_font_face(pen.get(), cairo_scaled_font_get_font_face(scaledFont(font)));
  cairo_set_font_size(pen.get(), pixels);
  cairo_set_font_options(pen.get(), options);
  cairo_font_options_destroy(options);
  cairo_set_source_rgb(pen.get(), 1, 1, 1);
  return pen;
}

}  // namespace

// Holds a reference of its own, so the font lives at least as long as this object.
Face::Face(PangoFont* font) : font_(font), coloured_(hasColours(font)) { g_object_ref(font_); }
Face::~Face() { g_object_unref(font_); }

Face::Drawing Face::draw(std::uint32_t glyph, float pixels, float shift, float outline) const {
  const cairo_glyph_t placed{glyph, shift, 0};
  cairo_text_extents_t extents;
  cairo_glyph_extents(makePen(makeSurface(1, 1), font_, pixels).get(), &placed, 1, &extents);
  // Nothing to see, as with a space: the image stays empty.
  if (extents.width <= 0 || extents.height <= 0) return {};

  const double margin = outline + 1;  // leaves the outermost pixels empty, so that edges stay smooth between pixels
  // With a shift of 0.25, a bearing of 1.5, a width of 5 and no outline, left is floor(0.75) = 0
  // and right is ceil(7.75) = 8.
  const double left = std::floor(shift + extents.x_bearing - margin), top = std::floor(extents.y_bearing - margin);
  const double right = std::ceil(shift + extents.x_bearing + extents.width + margin);
  const double bottom = std::ceil(extents.y_bearing + extents.height + margin);

  const Surface surface = makeSurface(static_cast<int>(right - left), static_cast<int>(bottom - top));
  const Pen pen = makePen(surface, font_, pixels);
  cairo_translate(pen.get(), -left, -top);
  if (coloured_) {
    cairo_show_glyphs(pen.get(), &placed, 1);
  } else {
    cairo_set_antialias(pen.get(), CAIRO_ANTIALIAS_BEST);
    cairo_glyph_path(pen.get(), &placed, 1);
    cairo_fill_preserve(pen.get());
    // Half of the line's width falls outside the shape, hence twice the outline. Round joins keep
    // sharp corners from reaching beyond the margin.
    cairo_set_line_join(pen.get(), CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_width(pen.get(), 2 * outline);
    if (outline > 0) cairo_stroke(pen.get());
  }
  return {imageOf(surface.get()), {static_cast<float>(left), static_cast<float>(-top)}};
}
