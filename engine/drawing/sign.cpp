/*
 * Lays a text out once with Pango and keeps the scale and offset that put its middle on the pen's
 * origin. A font with a size is centred by its logical box and isn't scaled; one without is laid
 * out at 100 and scaled until its ink fills the box. Both ways of writing go through the same move
 * and leave the pen's state as it was.
 */
#include "engine/drawing/sign.h"

#include <pango/pangocairo.h>

Sign::Sign(cairo_t* pen, const Layer& layer, Vec2 size) : layout_(pango_cairo_create_layout(pen), g_object_unref) {
  // No rounding to whole pixels: a picture looks the same in every size.
  const std::shared_ptr<cairo_font_options_t> options(cairo_font_options_create(), cairo_font_options_destroy);
  cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_NONE);
  cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_OFF);
  cairo_font_options_set_antialias(options.get(), CAIRO_ANTIALIAS_GRAY);
  pango_cairo_context_set_font_options(pango_layout_get_context(layout_.get()), options.get());

  const std::string name = layer.text("font", "Noto Sans Bold");
  const std::shared_ptr<PangoFontDescription> font(pango_font_description_from_string(name.c_str()),
                                                   pango_font_description_free);
  // This is 0 when the font's name holds no size, which chooses the fitting below.
  const double wanted = pango_font_description_get_size(font.get()) / double(PANGO_SCALE);
  pango_font_description_set_absolute_size(font.get(), (wanted > 0 ? wanted : 100) * PANGO_SCALE);
  pango_layout_set_font_description(layout_.get(), font.get());
  pango_layout_set_alignment(layout_.get(), PANGO_ALIGN_CENTER);
  pango_layout_set_text(layout_.get(), layer.text("value", "").c_str(), -1);

  PangoRectangle ink, logical;
  pango_layout_get_extents(layout_.get(), &ink, &logical);
  const PangoRectangle& box = wanted > 0 ? logical : ink;
  if (wanted <= 0 && ink.width > 0 && ink.height > 0) {
    // Ink is measured in Pango units: 50 wide is 51200 of them, so a box of 100 gives a scale of
    // 2. Empty ink, as of a blank text, keeps the scale of 1.
    scale_ = std::min(size.x / double(ink.width), size.y / double(ink.height)) * PANGO_SCALE;
  }
  x_ = -(box.x + box.width / 2.0) / PANGO_SCALE;
  y_ = -(box.y + box.height / 2.0) / PANGO_SCALE;
}

// Scales first, because the offset is measured in the unscaled layout. The caller saves and
// restores the pen.
void Sign::moveTo(cairo_t* pen) const {
  cairo_scale(pen, scale_, scale_);
  cairo_move_to(pen, x_, y_);
}

void Sign::write(cairo_t* pen) const {
  cairo_save(pen);
  moveTo(pen);
  pango_cairo_show_layout(pen, layout_.get());
  cairo_restore(pen);
}

void Sign::writeWide(cairo_t* pen, float width) const {
  cairo_save(pen);
  moveTo(pen);
  // Half of a stroke falls inside the letters, hence the doubling, and the pen is already scaled:
  // a width of 3 at scale 2 is set as 3, drawn as 6, and shows 3 outside.
  cairo_set_line_width(pen, 2 * width / scale_);
  cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
  pango_cairo_layout_path(pen, layout_.get());
  cairo_stroke_preserve(pen);
  cairo_fill(pen);
  cairo_restore(pen);
}
