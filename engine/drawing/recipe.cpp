#include "engine/drawing/recipe.h"

#include "engine/drawing/coverage.h"
#include "engine/drawing/recipe_values.h"
#include "engine/drawing/surface.h"

#include <pango/pangocairo.h>

#include <numbers>

namespace {

constexpr double degree = std::numbers::pi / 180;

template <class T> using Owned = std::shared_ptr<T>;
Owned<cairo_t> penOn(cairo_surface_t* surface) { return {cairo_create(surface), cairo_destroy}; }

bool isEffect(const std::string& name) {
  return name == "shadow" || name == "glow" || name == "inner" || name == "rim";
}

constexpr int mostLevels = 10;  // of shapes within shapes: each takes memory for a picture of its own

// Reports what will not be drawn, and attributes that nothing reads.
void check(const DataElement& element, int level) {
  static const auto shapes = splitWords("at size inset angle scale turn alpha fill gradient direction focus");
  static const std::map<std::string, std::vector<std::string>> own = {
      {"box", {"radius"}}, {"circle", {}}, {"ring", {"width"}}, {"star", {"corners", "inner"}}, {"polygon", {"points"}},
      {"line", {"points", "width"}}, {"text", {"value", "font"}}, {"group", {"thick", "side"}}};
  static const std::vector<std::string> around = {"colour", "size", "at", "strength"};
  static const std::vector<std::string> rim = {"width", "fill", "gradient", "direction", "focus"};
  const auto has = [](const std::vector<std::string>& names, const std::string& name) {
    return std::find(names.begin(), names.end(), name) != names.end();
  };
  const auto shape = own.find(element.name);
  const bool isShape = shape != own.end();
  if (!isShape && !isEffect(element.name)) return element.report("\"" + element.name + "\" is no kind of shape");
  for (const auto& [name, value] : element.attributes) {
    const bool known = isShape ? has(shapes, name) || has(shape->second, name)
                                          : has(element.name == "rim" ? rim : around, name);
    if (!known) element.report("\"" + element.name + "\" has no attribute \"" + name + "\"");
  }
  if (level == mostLevels && !element.children.empty()) return element.report("shapes are nested too deeply");
  for (const DataElement& child : element.children) check(child, level + 1);
}

// ---- outlines, around the origin; Cairo's y points down

void traceBox(cairo_t* pen, const Layer& layer, Vec2 size) {
  const double x = size.x / 2, y = size.y / 2, radius = std::min<double>(layer.number("radius"), std::min(x, y));
  cairo_new_sub_path(pen);
  cairo_arc(pen, x - radius, radius - y, radius, -90 * degree, 0);
  cairo_arc(pen, x - radius, y - radius, radius, 0, 90 * degree);
  cairo_arc(pen, radius - x, y - radius, radius, 90 * degree, 180 * degree);
  cairo_arc(pen, radius - x, radius - y, radius, 180 * degree, 270 * degree);
  cairo_close_path(pen);
}

void traceCircle(cairo_t* pen, Vec2 size) {
  if (size.x <= 0 || size.y <= 0) return;
  cairo_save(pen);
  cairo_scale(pen, size.x / 2, size.y / 2);
  cairo_new_sub_path(pen);
  cairo_arc(pen, 0, 0, 1, 0, 360 * degree);
  cairo_close_path(pen);
  cairo_restore(pen);
}

void traceRing(cairo_t* pen, const Layer& layer, Vec2 size) {
  const float width = layer.number("width", 4);
  traceCircle(pen, size);
  traceCircle(pen, {size.x - 2 * width, size.y - 2 * width});
  cairo_set_fill_rule(pen, CAIRO_FILL_RULE_EVEN_ODD);
}

void traceStar(cairo_t* pen, const Layer& layer, Vec2 size) {
  const int corners = std::clamp(static_cast<int>(layer.number("corners", 5)), 3, 100);
  const double inner = layer.number("inner", 0.5f);
  for (int i = 0; i < 2 * corners; ++i) {
    const double angle = i * 180 * degree / corners, reach = i % 2 ? inner : 1;
    cairo_line_to(pen, std::sin(angle) * reach * size.x / 2, -std::cos(angle) * reach * size.y / 2);
  }
  cairo_close_path(pen);
}

void tracePoints(cairo_t* pen, const Layer& layer) {
  const std::vector<float> numbers = layer.numbers("points");
  for (std::size_t i = 0; i + 1 < numbers.size(); i += 2) cairo_line_to(pen, numbers[i], -numbers[i + 1]);
}

// ---- signs and short texts

// A text without a font size fills its box; one with a size stands on the common baseline, as digits of one set must.
struct Sign {
  Owned<PangoLayout> layout;
  double scale = 1, x = 0, y = 0;

  Sign(cairo_t* pen, const Layer& layer, Vec2 size) : layout(pango_cairo_create_layout(pen), g_object_unref) {
    const Owned<cairo_font_options_t> options(cairo_font_options_create(), cairo_font_options_destroy);
    cairo_font_options_set_hint_style(options.get(), CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options.get(), CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_antialias(options.get(), CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(pango_layout_get_context(layout.get()), options.get());
    const std::string name = layer.text("font", "Noto Sans Bold");
    const Owned<PangoFontDescription> font(pango_font_description_from_string(name.c_str()),
                                           pango_font_description_free);
    const double wanted = pango_font_description_get_size(font.get()) / double(PANGO_SCALE);
    pango_font_description_set_absolute_size(font.get(), (wanted > 0 ? wanted : 100) * PANGO_SCALE);
    pango_layout_set_font_description(layout.get(), font.get());
    pango_layout_set_alignment(layout.get(), PANGO_ALIGN_CENTER);
    pango_layout_set_text(layout.get(), layer.text("value", "").c_str(), -1);
    PangoRectangle ink, logical;
    pango_layout_get_extents(layout.get(), &ink, &logical);
    const PangoRectangle& box = wanted > 0 ? logical : ink;
    if (wanted <= 0 && ink.width > 0 && ink.height > 0) {
      scale = std::min(size.x / double(ink.width), size.y / double(ink.height)) * PANGO_SCALE;
    }
    x = -(box.x + box.width / 2.0) / PANGO_SCALE;
    y = -(box.y + box.height / 2.0) / PANGO_SCALE;
  }
  template <class Act> void with(cairo_t* pen, Act act) const {
    cairo_save(pen);
    cairo_scale(pen, scale, scale);
    cairo_move_to(pen, x, y);
    act(pen, layout.get());
    cairo_restore(pen);
  }
};

bool isColoured(cairo_surface_t* surface) {
  cairo_surface_flush(surface);
  const std::uint8_t* data = cairo_image_surface_get_data(surface);
  const int width = cairo_image_surface_get_width(surface), stride = cairo_image_surface_get_stride(surface);
  for (int y = 0; y < cairo_image_surface_get_height(surface); ++y) {
    for (const std::uint8_t *at = data + y * stride, *end = at + width * 4; at != end; at += 4) {
      if (at[0] != at[3] || at[1] != at[3] || at[2] != at[3]) return true;
    }
  }
  return false;
}

// ---- the picture

class Easel {
public:
  Easel(Vec2 size, float density)
      : density_(density),
        width_(std::max(1, static_cast<int>(std::lround(size.x * density)))),
        height_(std::max(1, static_cast<int>(std::lround(size.y * density)))),
        surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width_, height_), cairo_surface_destroy),
        pen_(penOn(surface_.get())) {
    cairo_translate(pen_.get(), width_ / 2.0, height_ / 2.0);
    cairo_scale(pen_.get(), density, density);
  }

  cairo_surface_t* surface() const { return surface_.get(); }

  void drawAll(const DataElement& parent, Vec2 room) {
    if (level_ == mostLevels) return;
    ++level_;
    for (const DataElement& child : parent.children) {
      if (!isEffect(child.name)) draw(Layer(child), room);
    }
    --level_;
  }

private:
  void draw(const Layer& layer, Vec2 room) {
    const float inset = 2 * layer.number("inset");
    const Vec2 size = layer.vector("size", {room.x - inset, room.y - inset}), at = layer.vector("at", {});
    cairo_save(pen());
    cairo_translate(pen(), at.x, -at.y);
    cairo_rotate(pen(), -layer.number("angle") * degree);
    const double scale = layer.number("scale", 1);
    cairo_scale(pen(), scale, scale);
    cairo_push_group(pen());
    // Turned about its upright axis it gets narrower; the sign on it is never seen from behind.
    const double turn = layer.number("turn") * degree;
    cairo_save(pen());
    cairo_scale(pen(), std::max(std::abs(std::cos(turn)), 0.03), 1);
    if (layer.kind() == "group") drawAll(layer.element(), size);
    else drawShape(layer, size);
    cairo_restore(pen());
    const Owned<cairo_pattern_t> drawn(cairo_pop_group(pen()), cairo_pattern_destroy);
    const double thickness = std::min(layer.number("thick"), size.x) * std::sin(turn);
    if (thickness != 0) drawSide(layer, drawn.get(), thickness);
    cairo_translate(pen(), thickness / 2, 0);
    cairo_set_source(pen(), drawn.get());
    cairo_paint_with_alpha(pen(), layer.number("alpha", 1));
    cairo_restore(pen());
  }

  // The edge of a turned coin: its outline in one colour, from the back to the front.
  void drawSide(const Layer& layer, cairo_pattern_t* face, double thickness) {
    const int steps = static_cast<int>(std::ceil(std::abs(thickness) * density_)) + 1;
    setColour(layer.colour("side", {0.3f, 0.2f, 0.05f, 1}));
    for (int i = 0; i < steps; ++i) {
      cairo_save(pen());
      cairo_translate(pen(), thickness * (double(i) / steps - 0.5), 0);
      cairo_mask(pen(), face);
      cairo_restore(pen());
    }
  }

  void drawShape(const Layer& layer, Vec2 size) {
    const bool isText = layer.kind() == "text", isThin = isText || layer.kind() == "line";
    const DataElement* rim = layer.element().child("rim");
    const float rimWidth = rim ? Layer(*rim).number("width", 2) : 0;
    std::optional<Sign> sign;
    if (isText) sign.emplace(pen(), layer, size);
    const Owned<cairo_surface_t> letters = isText ? written(*sign) : nullptr;
    const Coverage shape = isText ? covered(letters.get()) : covered(layer, size, 0);

    // The rim of a thin shape lies around it, behind what it is filled with.
    if (rim && isThin) {
      const Coverage wide = isText ? coveredAround(*sign, rimWidth) : covered(layer, size, rimWidth);
      drawAround(layer, wide);
      within(wide, [&] { fill(Layer(*rim), size); });
    } else {
      drawAround(layer, shape);
    }
    // All of it is cut at the edge in one go, which keeps the edge smooth.
    within(shape, [&] {
      if (isText && !layer.has("fill") && isColoured(letters.get())) paint(letters.get());
      else fill(layer, size);
      drawAll(layer.element(), size);
      drawInner(layer, shape);
      if (!rim || isThin) return;
      trace(pen(), layer, size);
      setFill(Layer(*rim), size);
      cairo_set_line_width(pen(), 2 * rimWidth);  // the outer half lies beyond the edge
      cairo_stroke(pen());
    });
  }

  template <class Draw> void within(const Coverage& shape, Draw draw) {
    cairo_push_group(pen());
    draw();
    cairo_pop_group_to_source(pen());
    mask(shape);
  }

  Coverage covered(const Layer& layer, Vec2 size, float around) {
    Coverage shape(width_, height_);
    const auto stencil = onto(shape.surface());
    trace(stencil.get(), layer, size);
    if (layer.kind() != "line") return cairo_fill(stencil.get()), shape;
    cairo_set_line_width(stencil.get(), layer.number("width", 4) + 2 * around);
    cairo_set_line_cap(stencil.get(), CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(stencil.get(), CAIRO_LINE_JOIN_ROUND);
    cairo_stroke(stencil.get());
    return shape;
  }

  Owned<cairo_surface_t> written(const Sign& sign) {
    const Owned<cairo_surface_t> letters(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width_, height_),
                                         cairo_surface_destroy);
    const auto writer = onto(letters.get());
    cairo_set_source_rgb(writer.get(), 1, 1, 1);
    sign.with(writer.get(), pango_cairo_show_layout);
    return letters;
  }

  Coverage covered(cairo_surface_t* letters) const {
    Coverage shape(width_, height_);
    const auto stencil = penOn(shape.surface());
    cairo_set_source_surface(stencil.get(), letters, 0, 0);
    cairo_paint(stencil.get());
    return shape;
  }

  Coverage coveredAround(const Sign& sign, float width) {
    Coverage shape(width_, height_);
    const auto stencil = onto(shape.surface());
    cairo_set_line_width(stencil.get(), 2 * width / sign.scale);
    cairo_set_line_join(stencil.get(), CAIRO_LINE_JOIN_ROUND);
    sign.with(stencil.get(), [](cairo_t* on, PangoLayout* text) {
      pango_cairo_layout_path(on, text);
      cairo_stroke_preserve(on);
      cairo_fill(on);
    });
    return shape;
  }

  void trace(cairo_t* pen, const Layer& layer, Vec2 size) {
    const std::string& kind = layer.kind();
    if (kind == "box") traceBox(pen, layer, size);
    else if (kind == "circle") traceCircle(pen, size);
    else if (kind == "ring") traceRing(pen, layer, size);
    else if (kind == "star") traceStar(pen, layer, size);
    else if (kind == "polygon" || kind == "line") tracePoints(pen, layer);
    if (kind == "polygon") cairo_close_path(pen);
  }

  // Shadows and glows, which lie behind the shape.
  void drawAround(const Layer& layer, const Coverage& shape) {
    for (const DataElement& child : layer.element().children) {
      if (child.name != "shadow" && child.name != "glow") continue;
      const Layer effect(child);
      const bool dark = child.name == "shadow";
      const Vec2 at = effect.vector("at", {0, dark ? -3.0f : 0.0f});
      setColour(effect.colour("colour", dark ? Colour{0, 0, 0, 0.6f} : Colour{}));
      mask(shape.blurred(pixels(effect.number("size", 8))).strengthened(effect.number("strength", dark ? 1 : 2)),
           at.x * density_, -at.y * density_);
    }
  }

  // Light and shade along the edge.
  void drawInner(const Layer& layer, const Coverage& shape) {
    for (const DataElement& child : layer.element().children) {
      if (child.name != "inner") continue;
      const Layer effect(child);
      const Vec2 at = effect.vector("at", {});
      setColour(effect.colour("colour", {}));
      mask(shape.outside(pixels(effect.number("size", 8)), pixels(at.x), -pixels(at.y))
               .strengthened(effect.number("strength", 1)));
    }
  }

  void setFill(const Layer& layer, Vec2 size) {
    Owned<cairo_pattern_t> colours;
    if (layer.text("gradient", "linear") == "radial") {
      const Vec2 focus = layer.vector("focus", {});
      const double x = size.x / 2, y = size.y / 2;
      colours = {cairo_pattern_create_radial(focus.x / x, -focus.y / y, 0, 0, 0, 1), cairo_pattern_destroy};
      cairo_matrix_t toUnit;
      cairo_matrix_init_scale(&toUnit, 1 / x, 1 / y);
      cairo_pattern_set_matrix(colours.get(), &toUnit);
    } else {
      // From edge to edge of the bounds, whatever the direction.
      const double angle = layer.number("direction", -90) * degree;
      const double reach = (std::abs(std::cos(angle)) * size.x + std::abs(std::sin(angle)) * size.y) / 2;
      const double x = std::cos(angle) * reach, y = -std::sin(angle) * reach;
      colours = {cairo_pattern_create_linear(-x, -y, x, y), cairo_pattern_destroy};
    }
    for (const auto& [at, colour] : layer.stops("fill")) {
      cairo_pattern_add_color_stop_rgba(colours.get(), at, colour.r, colour.g, colour.b, colour.a);
    }
    cairo_set_source(pen(), colours.get());
  }

  void fill(const Layer& layer, Vec2 size) {
    setFill(layer, size);
    cairo_paint(pen());
  }

  void paint(cairo_surface_t* letters) {
    cairo_save(pen());
    cairo_identity_matrix(pen());
    cairo_set_source_surface(pen(), letters, 0, 0);
    cairo_paint(pen());
    cairo_restore(pen());
  }

  void mask(const Coverage& shape, double x = 0, double y = 0) {
    cairo_save(pen());
    cairo_identity_matrix(pen());
    cairo_mask_surface(pen(), shape.surface(), x, y);
    cairo_restore(pen());
  }

  // A pen that stands where the picture's own does.
  Owned<cairo_t> onto(cairo_surface_t* surface) {
    auto pen = penOn(surface);
    cairo_matrix_t place;
    cairo_get_matrix(pen_.get(), &place);
    cairo_set_matrix(pen.get(), &place);
    return pen;
  }

  void setColour(Colour colour) { cairo_set_source_rgba(pen(), colour.r, colour.g, colour.b, colour.a); }
  int pixels(float length) const {
    const auto most = static_cast<float>(std::max(width_, height_));
    return static_cast<int>(std::lround(std::clamp(length * density_, -most, most)));
  }
  cairo_t* pen() const { return pen_.get(); }

  float density_;
  int width_, height_, level_ = 0;
  Owned<cairo_surface_t> surface_;
  Owned<cairo_t> pen_;
};

}  // namespace

Image drawRecipe(const DataElement& recipe, float density) {
  const Vec2 size = Layer(recipe).vector("size", {64, 64});
  constexpr float most = 4096;
  if (size.x <= 0 || size.y <= 0 || size.x * density > most || size.y * density > most) {
    recipe.report("a picture can't be " + recipe.text("size") + " pixels large");
    return Image(1, 1);
  }
  for (const DataElement& shape : recipe.children) check(shape, 1);
  Easel easel(size, density);
  easel.drawAll(recipe, size);
  return imageOf(easel.surface());
}
