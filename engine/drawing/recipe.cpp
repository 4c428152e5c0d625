/*
 * Draws a tree of shapes with cairo into an image. drawRecipe checks the size, has mistakes in the
 * tree reported and lets an Easel draw it; drawAll and draw go down through the layers, and
 * drawShape paints a single one. The outline of a shape is kept as a Coverage, a mask as large as
 * the whole picture, from which shadows, glows and inner light are made too. Recipes have y
 * upwards, while cairo's y points down: hence the changed signs.
 */
#include "engine/drawing/recipe.h"

#include "engine/drawing/coverage.h"
#include "engine/drawing/outline.h"
#include "engine/drawing/sign.h"
#include "engine/drawing/surface.h"

#include <cairo.h>


namespace {

template <class T> using Owned = std::shared_ptr<T>;
Owned<cairo_t> penOn(cairo_surface_t* surface) { return {cairo_create(surface), cairo_destroy}; }

bool isEffect(const std::string& name) {
  return name == "shadow" || name == "glow" || name == "inner" || name == "rim";
}

constexpr int mostLevels = 10;  // of shapes within shapes: each takes memory for a picture of its own

// Reports what will not be drawn, and attributes that nothing reads.
void check(const DataElement& element, int level) {
  static const auto shapes = splitWords("at size inset angle scale turn alpha fill gradient direction focus paired");
  static const std::map<std::string, std::vector<std::string>> own = {
      {"box", {"radius"}}, {"circle", {}}, {"ring", {"width"}}, {"star", {"corners", "inner"}},
      {"polygon", {"points", "smooth", "symmetric"}}, {"line", {"points", "width", "smooth"}},
      {"text", {"value", "font"}}, {"group", {"thick", "side"}}};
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
  // Level 10 is the last that drawAll reaches, so shapes inside one of that level are left out.
  if (level == mostLevels && !element.children.empty()) return element.report("shapes are nested too deeply");
  for (const DataElement& child : element.children) check(child, level + 1);
}

// Looks for glyphs that bring their own colours. White ink with premultiplied alpha has the same
// value in all four bytes, such as 128 for half a pixel, so a byte that differs shows another
// colour. The flush makes cairo finish its writing before the bytes are read.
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

class Easel {
public:
  // Puts the origin in the middle and makes one unit a pixel of the design: a side of 64 at a
  // density of 1.5 becomes 96 pixels, with 0 at 48.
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

  // The room is the size of the parent, which a child fills if it gives no size. level_ counts the
  // parents being drawn and ends the descent at the depth that check reports.
  void drawAll(const DataElement& parent, Vec2 room) {
    if (level_ == mostLevels) return;
    ++level_;
    for (const DataElement& child : parent.children) {
      if (isEffect(child.name)) continue;
      draw(Layer(child), room);
      if (Layer(child).text("paired", "no") == "yes") drawMirrored(Layer(child), room);
    }
    --level_;
  }

private:
  // Mirrors about the parent's upright middle line: a layer at 20 appears at -20 as well.
  void drawMirrored(const Layer& layer, Vec2 room) {
    cairo_save(pen());
    cairo_scale(pen(), -1, 1);
    draw(layer, room);
    cairo_restore(pen());
  }

  void draw(const Layer& layer, Vec2 room) {
    // The inset counts on both sides: in a room of 100, an inset of 5 leaves 90.
    const float inset = 2 * layer.number("inset");
    const Vec2 size = layer.vector("size", {room.x - inset, room.y - inset}), at = layer.vector("at", {});
    cairo_save(pen());
    cairo_translate(pen(), at.x, -at.y);
    cairo_rotate(pen(), -layer.number("angle") * degree);
    const double scale = layer.number("scale", 1);
    cairo_scale(pen(), scale, scale);
    // The layer gets a surface of its own, so that alpha fades it as a whole and overlapping
    // shapes don't show through each other.
    cairo_push_group(pen());
    // Turned about its upright axis it gets narrower; the sign on it is never seen from behind.
    const double turn = layer.number("turn") * degree;
    cairo_save(pen());
    // At 90 degrees the cosine is 0, and a matrix scaled by 0 can't be inverted, which puts cairo
    // into an error state; 0.03 leaves a thin line.
    cairo_scale(pen(), std::max(std::abs(std::cos(turn)), 0.03), 1);
    if (layer.kind() == "group") drawAll(layer.element(), size);
    else drawShape(layer, size);
    cairo_restore(pen());
    const Owned<cairo_pattern_t> drawn(cairo_pop_group(pen()), cairo_pattern_destroy);
    // With a "thick" of 10 and a turn of 30 degrees this is 5: the side runs from -2.5 towards
    // 2.5, where the face is painted over it. A negative turn swaps the two ends.
    const double thickness = std::min(layer.number("thick"), size.x) * std::sin(turn);
    if (thickness != 0) drawSide(layer, drawn.get(), thickness);
    cairo_translate(pen(), thickness / 2, 0);
    cairo_set_source(pen(), drawn.get());
    cairo_paint_with_alpha(pen(), layer.number("alpha", 1));
    cairo_restore(pen());
  }

  // The edge of a turned coin: its outline in one colour, from the back to the front.
  void drawSide(const Layer& layer, cairo_pattern_t* face, double thickness) {
    // Copies lie less than a pixel apart unless a scale enlarges them: a thickness of 5 at a
    // density of 2 gives 11 copies, 0.45 units apart. Only the alpha of the face counts.
    const int steps = static_cast<int>(std::ceil(std::abs(thickness) * density_)) + 1;
    setColour(layer.colour("side", {0.3f, 0.2f, 0.05f, 1}));
    for (int i = 0; i < steps; ++i) {
      cairo_save(pen());
      cairo_translate(pen(), thickness * (double(i) / steps - 0.5), 0);
      cairo_mask(pen(), face);
      cairo_restore(pen());
    }
  }

  // Paints from back to front: shadows and glows, the rim of a thin shape, the filling, the shapes
  // inside, the inner light, and last the rim of any other shape. When a thin shape has a rim, its
  // shadows follow the wider outline.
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
      // Letters with colours of their own, such as emoji, keep them unless the recipe names a
      // fill.
      if (isText && !layer.has("fill") && isColoured(letters.get())) paint(letters.get());
      else fill(layer, size);
      drawAll(layer.element(), size);
      drawInner(layer, shape);
      // Leaves only the lambda; within still cuts out what was painted.
      if (!rim || isThin) return;
      traceOutline(pen(), layer, size);
      setFill(Layer(*rim), size);
      cairo_set_line_width(pen(), 2 * rimWidth);  // the outer half lies beyond the edge
      cairo_stroke(pen());
    });
  }

  // Draws into a group and lays it down through the shape. A source keeps the place it had when it
  // was set, so mask may change the matrix afterwards.
  template <class Draw> void within(const Coverage& shape, Draw draw) {
    cairo_push_group(pen());
    draw();
    cairo_pop_group_to_source(pen());
    mask(shape);
  }

  // Takes over the pen's matrix, so the mask is turned and scaled like the layer. Only lines heed
  // the last argument: a width of 4 with 2 around gives 8.
  Coverage covered(const Layer& layer, Vec2 size, float around) {
    Coverage shape(width_, height_);
    const auto stencil = onto(shape.surface());
    traceOutline(stencil.get(), layer, size);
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
    // White, because isColoured takes any other colour for a glyph's own.
    cairo_set_source_rgb(writer.get(), 1, 1, 1);
    sign.write(writer.get());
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
    sign.writeWide(stencil.get(), width);
    return shape;
  }

  // Shadows and glows, which lie behind the shape.
  void drawAround(const Layer& layer, const Coverage& shape) {
    for (const DataElement& child : layer.element().children) {
      if (child.name != "shadow" && child.name != "glow") continue;
      const Layer effect(child);
      const bool dark = child.name == "shadow";
      const Vec2 at = effect.vector("at", {0, dark ? -3.0f : 0.0f});
      setColour(effect.colour("colour", dark ? Colour{0, 0, 0, 0.6f} : Colour{}));
      // Offset and blur are in pixels of the picture and don't follow the layer's angle or scale:
      // 3 down at a density of 2 is 6 pixels down.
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
      // Maps the ellipse within the bounds to a circle of radius 1: with 100 by 50, both (50, 0)
      // and (0, 25) come to its edge. Beyond it the last colour goes on, as cairo extends
      // gradients that way by default.
      cairo_matrix_init_scale(&toUnit, 1 / x, 1 / y);
      cairo_pattern_set_matrix(colours.get(), &toUnit);
    } else {
      // From edge to edge of the bounds, whatever the direction.
      const double angle = layer.number("direction", -90) * degree;
      // With 100 by 50, -90 degrees give a reach of 25 and a line from top to bottom. 45 degrees
      // give 53, so that the first and last colours fall on opposite corners.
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

  // A Coverage is as large as the picture, so it is laid on pixel by pixel, without the layer's
  // matrix.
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
  // Limited to the longer side of the picture before it becomes a whole number, so that a huge
  // length doesn't overflow.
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
  // The limit is in pixels, so the largest side depends on the density: 1024 at a density of 4. A
  // size beyond it is reported and gives an image of one pixel.
  if (size.x <= 0 || size.y <= 0 || size.x * density > most || size.y * density > most) {
    recipe.report("a picture can't be " + recipe.text("size") + " pixels large");
    return Image(1, 1);
  }
  for (const DataElement& shape : recipe.children) check(shape, 1);
  Easel easel(size, density);
  easel.drawAll(recipe, size);
  return imageOf(easel.surface());
}
