#include "shell/root/way_back.h"

#include "engine/nodes/node.h"
#include "shell/root/global.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_loader.h"

void WayBack::begin(std::function<void()> failed) {
  end();
  auto& way = global().node().add<WayBack>();
  way.failed_ = std::move(failed);
  way.after(patience, [] { fail(); }, Follow::GameTime);
}

bool WayBack::fail() {
  auto* way = global().node().get<WayBack>();
  if (!way) return false;
  if (const auto failed = std::exchange(way->failed_, {})) failed();
  return true;
}

void WayBack::end() {
  if (auto* way = global().node().get<WayBack>()) way->destroy();
}

// A game has let the player in once its scene stands and has a way out.
void WayBack::step() {
  const SceneLoader& loader = SceneLoader::now();
  if (global().navigation.OnHomeEvent && !loader.loading() && !loader.hasMore()) end();
}
