/*
 * Opens an SDL window or an unseen one, keeps the scale between its pixels and the design, and
 * paints the widgets in drawing order. Both draw and capture go through paint, which first gathers
 * the clip edges of the panels, then hands each visible mesh with its placement to the painter,
 * and sends them at the end. The stored size is that of the unturned picture: an upright window
 * swaps its sides on the way in, and paint turns the picture on the way out.
 */
#include "engine/drawing/screen.h"

#include "engine/base/log.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/panel.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/view.h"
#include "engine/drawing/widget.h"
#include "engine/engine.h"

#include <SDL.h>

#include <climits>

namespace {

constexpr Vec2 design{1280, 720};
constexpr float faintest = 1.0f / 255;

}  // namespace

struct Screen::Inside {
  std::shared_ptr<SDL_Window> window;
  std::shared_ptr<SDL_Renderer> renderer;
  bool unseen = true;
  Painter painter{engine().pictures().plain()};
  std::vector<std::vector<ClipEdge>> clips;  // of each panel, those of its outer panels included

  // The order counts: the renderer is let go before the window it draws to, and both before SDL's
  // video part ends.
  ~Inside() {
    renderer.reset();
    window.reset();
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
};

Screen::Screen() = default;
Screen::~Screen() = default;

// The tighter side decides: 2560 x 1080 gives min(2, 1.5) = 1.5, and designSize is then about 1707
// x 720.
float Screen::scale() const { return std::min(pixels_.x / design.x, pixels_.y / design.y); }
Vec2 Screen::designSize() const { return pixels_ * (1 / scale()); }
// The design counts from the middle with y upwards: in a window of 1280 x 720 pixel (0, 0) is
// (-640, 360).
Vec2 Screen::toDesign(Vec2 pixel) const {
  return {(pixel.x - pixels_.x / 2) / scale(), (pixels_.y / 2 - pixel.y) / scale()};
}
Vec2 Screen::toWindow(Vec2 point) const {
  return {pixels_.x / 2 + point.x * scale(), pixels_.y / 2 - point.y * scale()};
}

bool Screen::open(const std::string& title, int width, int height) {
  pixels_ = {static_cast<float>(width), static_cast<float>(height)};
  return start(false, title);
}

// Where the display knows no GLX, the same window gets its OpenGL through EGL.
bool Screen::start(bool unseen, const std::string& title) {
  SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
  if (unseen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  for (const char* forceEgl : {"0", "1"}) {
    if (!unseen) SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, forceEgl);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) break;
    // If this try fails, its end destroys the window and closes the video part, so that the next
    // one starts afresh with the other hint.
    auto inside = std::make_unique<Inside>();
    inside->unseen = unseen;
    inside->window = {SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                       static_cast<int>(pixels_.x), static_cast<int>(pixels_.y),
                                       SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI),
                      [](SDL_Window* window) { if (window) SDL_DestroyWindow(window); }};
    if (inside->window) {
      constexpr int needs = SDL_RENDERER_ACCELERATED | SDL_RENDERER_TARGETTEXTURE;
      inside->renderer = {SDL_CreateRenderer(inside->window.get(), -1, needs),
                          [](SDL_Renderer* renderer) { if (renderer) SDL_DestroyRenderer(renderer); }};
    }
    int width = 0, height = 0;
    if (inside->renderer && SDL_GetRendererOutputSize(inside->renderer.get(), &width, &height) == 0) {
      inside_ = std::move(inside);
      resize(width, height);  // fine screens have more pixels than were asked for
      engine().pictures().setScale(scale());
      return true;
    }
  }
  logError("the screen can't draw: ", SDL_GetError());
  return false;
}

void Screen::resize(int width, int height) {
  // An unchanged size stops here, so widgets aren't rebuilt and nobody is told for nothing.
  if (width <= 0 || height <= 0 || pixels_ == Vec2{static_cast<float>(width), static_cast<float>(height)}) return;
  pixels_ = {static_cast<float>(width), static_cast<float>(height)};
  ++looks_;
  resized();
}

void Screen::setUpright(bool upright) {
  if (std::exchange(isUpright_, upright) == upright || !inside_ || inside_->unseen) return;
  SDL_Window* window = inside_->window.get();
  SDL_RestoreWindow(window);
  // Starts out huge, so that without an answer about the display the fit below stays 1.
  SDL_Rect desk{0, 0, INT_MAX, INT_MAX};
  SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(window), &desk);
  int width = 0, height = 0;
  // Height and width are swapped on purpose: 1280 x 720 is to become 720 x 1280. On a desk of 1920
  // x 1080 fit is 1080 / 1280 = 0.84, which gives 607 x 1080.
  SDL_GetWindowSize(window, &height, &width);
  const double fit = std::min({1.0, 1.0 * desk.w / width, 1.0 * desk.h / height});
  SDL_SetWindowSize(window, static_cast<int>(width * fit), static_cast<int>(height * fit));
  if (SDL_GetRendererOutputSize(inside_->renderer.get(), &width, &height) == 0) windowResized(width, height);
}

void Screen::windowResized(int width, int height) {
  if (isUpright_) std::swap(width, height);
  resize(width, height);
}

// Reverses the clockwise turn: in a window of 720 x 1280 the upper right corner (720, 0) is the
// upper left (0, 0) of the unturned picture.
Vec2 Screen::unturned(Vec2 pixel) const { return isUpright_ ? Vec2{pixel.y, pixels_.y - pixel.x} : pixel; }

void Screen::paint(bool upright) {
  engine().pictures().setScale(scale());
  // Changes with the window's size as well as with the pictures, so either makes the widgets'
  // meshes out of date.
  const std::uint32_t look = looks_ + engine().pictures().revision();
  const Vec2 middle = (upright ? Vec2{pixels_.y, pixels_.x} : pixels_) * 0.5f;
  const auto placed = [scale = scale(), middle, upright](const Node& node, const View* view) {
    const Placement place = view ? view->turned() * node.placement() : node.placement();
    // Upright, the design's up points right in the window and its right points down. Otherwise
    // only y is flipped, as window pixels count downwards.
    const auto toWindow = [&](Vec3 way) { return (upright ? Vec3(way.y, way.x) : Vec3(way.x, -way.y)) * scale; };
    return Placement{toWindow(place.right), toWindow(place.up), {}, toWindow(place.origin) + middle};
  };
  const auto& entries = order_.entries();
  const auto& panels = order_.panels();
  auto& clips = inside_->clips;
  clips.resize(panels.size());
  for (std::size_t i = 0; i < panels.size(); ++i) {
    const Panel* panel = panels[i].panel;
    const int outer = panels[i].outer;
    if (outer < 0) clips[i].clear();
    else clips[i] = clips[static_cast<std::size_t>(outer)];
    if (!panel->clips()) continue;
    bool hidden = false;
    const View* view = order_.viewOf(panel->node().layer(), hidden);
    addClipEdges(panel->clipRect(), panel->softness(), placed(panel->node(), view), clips[i]);
  }

  SDL_Renderer* renderer = inside_->renderer.get();
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  for (const auto& [region, widget, panel, view, depth] : entries) {
    // Regions without a widget have a place in the order but nothing to paint.
    if (!widget) continue;
    const Node& node = widget->node();
    const float alpha = node.worldAlpha();
    if (alpha < faintest) continue;
    const Mesh& mesh = widget->mesh(look);
    if (mesh.isEmpty()) continue;
    std::span<const ClipEdge> edges;
    // A negative index means no panel, and the mesh goes without clip edges.
    if (panel >= 0) edges = clips[static_cast<std::size_t>(panel)];
    inside_->painter.add(mesh, placed(node, view), alpha, edges);
  }
  inside_->painter.send(inside_->renderer);
}

void Screen::draw() {
  if (!inside_ || inside_->unseen) return;
  paint(isUpright_);
  SDL_RenderPresent(inside_->renderer.get());
}

Image Screen::capture() {
  // Starts unseen on first use and stays so for later captures; draw then does nothing.
  if (!inside_ && !start(true, "")) return {};
  SDL_Renderer* renderer = inside_->renderer.get();
  Image image(static_cast<int>(pixels_.x), static_cast<int>(pixels_.y));
  const std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> target(
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, image.width, image.height),
      SDL_DestroyTexture);
  SDL_SetRenderTarget(renderer, target.get());
  // Unturned even for an upright window, since the image has the unturned size.
  paint(false);
  // Has to come before the target is set back, or it would read the window instead of the texture.
  if (SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(), image.width * 4) != 0) {
    logError("the screen can't be photographed: ", SDL_GetError());
  }
  SDL_SetRenderTarget(renderer, nullptr);
  return image;
}
