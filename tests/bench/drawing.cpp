// Two thousand sprites that all move in every frame, beside a bare loop that sends the same quads straight to the
// graphics card.
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <cstdlib>

namespace {

constexpr int spriteCount = 2000;
constexpr float side = 8;

Vec2 placeOf(int sprite, int frame) {
  const int x = (sprite * 37 + frame) % 1200 - 600, y = (sprite * 11 + frame) % 680 - 340;
  return {static_cast<float>(x), static_cast<float>(y)};
}

// The first frames don't count: the driver compiles its shaders then.
template <class Draw>
void measure(benchmark::State& state, Draw draw) {
  int frame = 0;
  while (frame < 20) draw(++frame);
  for (auto _ : state) draw(++frame);
}

void sprites(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  Engine engine;
  if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
  std::vector<Node*> nodes;
  for (int i = 0; i < spriteCount; ++i) {
    Node& node = engine.stage().scene().add("sprite");
    node.setSize({side, side});
    node.add<Sprite>().setPicture("coin");
    nodes.push_back(&node);
  }
  measure(state, [&](int frame) {
    for (int i = 0; i < spriteCount; ++i) nodes[static_cast<std::size_t>(i)]->setPosition(placeOf(i, frame));
    engine.screen().draw();
  });
}
BENCHMARK(sprites)->Name("drawing/sprites");

void bareLoop(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  SDL_Window* window = SDL_CreateWindow("", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
  if (!renderer) return state.SkipWithError("no renderer");
  SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 96, 96);
  SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  const std::vector<std::uint8_t> pixels(96 * 96 * 4, 255);
  SDL_UpdateTexture(texture, nullptr, pixels.data(), 96 * 4);
  std::vector<int> corners;
  for (int i = 0; i < spriteCount; ++i) {
    for (const int corner : {0, 1, 2, 0, 2, 3}) corners.push_back(i * 4 + corner);
  }
  std::vector<SDL_Vertex> points(4 * spriteCount);
  const SDL_Color white{255, 255, 255, 255};
  measure(state, [&](int frame) {
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
    SDL_RenderClear(renderer);
    for (int i = 0; i < spriteCount; ++i) {
      const Vec2 at = placeOf(i, frame);
      const float left = 640 + at.x - side / 2, top = 360 - at.y - side / 2;
      SDL_Vertex* quad = &points[static_cast<std::size_t>(i) * 4];
      quad[0] = {{left, top + side}, white, {0, 1}};
      quad[1] = {{left + side, top + side}, white, {1, 1}};
      quad[2] = {{left + side, top}, white, {1, 0}};
      quad[3] = {{left, top}, white, {0, 0}};
    }
    SDL_RenderGeometry(renderer, texture, points.data(), 4 * spriteCount, corners.data(), 6 * spriteCount);
    SDL_RenderPresent(renderer);
  });
  SDL_DestroyRenderer(renderer);
  SDL_DestroyWindow(window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
BENCHMARK(bareLoop)->Name("drawing/sprites/bare_loop");

}  // namespace
