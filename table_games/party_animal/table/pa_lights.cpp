/*
 * Stands the bulbs evenly on an ellipse and lets one ticker give each bulb and spotlight a random
 * hue. Play sets the pace and starts the blinking; SetWin halts it and leaves all lamps in one
 * colour until the next Play.
 */
#include "table_games/party_animal/table/pa_lights.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/tween.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

#include <numbers>

namespace {

constexpr double normalFPS = 1.5, rouFPS = 8;
constexpr int hues = 5;  // the first three are those of the tickets
constexpr const char* bulbHues[hues] = {"orange", "green", "yellow", "purple", "blue"};
// The lists differ in order after index 2: 3 is a purple bulb but a blue spot. Only 0 to 2 suit
// SetWin.
constexpr const char* spotHues[hues] = {"red", "green", "yellow", "blue", "purple"};

void light(Sprite& bulb, int hue) { bulb.setPicture(std::string("roulette8003_map_lightbulb_") + bulbHues[hue]); }
void shine(Sprite& spot, int hue) { spot.setPicture(std::string("roulette8003_map_spotlight_") + spotHues[hue]); }

}  // namespace

void paLights::describe(ClassTable<paLights>& table) {
  table.field("bulbs", &paLights::bulbs_).field("spots", &paLights::spots_).field("reach", &paLights::reach_);
}

void paLights::created() {
  for (float place = 0; const auto& bulb : bulbs_) {
    // Of eight bulbs the third has place 2, a quarter turn, and stands at {0, reach_.y}.
    const float angle = 2 * std::numbers::pi_v<float> * place++ / static_cast<float>(bulbs_.size());
    bulb->node().setPosition({reach_.x * std::cos(angle), reach_.y * std::sin(angle)});
  }
}

void paLights::Play(bool fast) {
  blinking_.setInterval(1 / (fast ? rouFPS : normalFPS));
  blinking_.reset();
  for (const auto& bulb : bulbs_) {
    Tween& growth = *bulb->node().get<Tween>();
    growth.stop();
    growth.restart();
  }
}

void paLights::SetWin(int colour) {
  // Without an interval step returns early; otherwise the next tick would paint over the winning
  // colour.
  blinking_.setInterval(0);
  for (const auto& bulb : bulbs_) {
    light(*bulb, colour);
    bulb->node().get<Tween>()->play();
  }
  for (const auto& spot : spots_) shine(*spot, colour);
}

void paLights::step() {
  if (blinking_.advance(engine().clock().frameTime()) == 0) return;
  for (const auto& bulb : bulbs_) light(*bulb, engine().random().whole(0, hues));
  for (const auto& spot : spots_) shine(*spot, engine().random().whole(0, hues));
}
