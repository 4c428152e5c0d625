// Loading the gallery with all its pages, beside the XML reader alone on the same files.
#include "engine/base/places.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/scenes/lamp_ring.h"
#include "showroom/gallery.h"

#include <benchmark/benchmark.h>
#include <pugixml.hpp>

namespace {

std::map<std::string, std::string> galleryFiles() {
  std::map<std::string, std::string> files;
  const auto folder = Bundle::open(sourceFolder() / "showroom/content/gallery");
  for (const std::string& path : folder->files()) files[path] = *folder->read(path);
  return files;
}

void gallery(benchmark::State& state) {
  const auto files = galleryFiles();
  Engine engine;
  engine.content().load("app", sourceFolder() / "content/app", Sharing::Common);
  registerComponent<Floating>("Floating");
  registerComponent<Gallery>("Gallery");
  const auto open = [&] { loadLayout(engine.stage().scene(), "gallery", "gallery"); };
  engine.content().load("gallery", std::make_unique<Files>(files));
  open();  // renders the sounds, which players get finished
  for (auto _ : state) {
    state.PauseTiming();
    engine.stage().newScene();
    engine.stage().clean();
    engine.content().load("gallery", std::make_unique<Files>(files));
    state.ResumeTiming();
    open();
  }
}
BENCHMARK(gallery)->Name("layouts/gallery");

void reader(benchmark::State& state) {
  std::vector<std::string> layouts;
  for (const auto& [path, text] : galleryFiles()) {
    if (path.ends_with(".layout.xml")) layouts.push_back(text);
  }
  for (auto _ : state) {
    for (const std::string& text : layouts) {
      pugi::xml_document document;
      benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
    }
  }
}
BENCHMARK(reader)->Name("layouts/gallery/pugixml");

}  // namespace
