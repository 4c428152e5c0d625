// A downloaded bundle may hold any bytes: as a recipe, as an atlas and as a PNG or JPEG they do no harm.
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string bytes(reinterpret_cast<const char*>(data), size);
  const std::string atlas = R"({"frames": {"one": {"frame": {"x": 1, "y": 2, "w": 9, "h": 9}}}})";
  Engine engine;
  engine.content().load("own", std::make_unique<Files>(std::map<std::string, std::string>{
                                   {"recipes.pictures.xml", bytes},
                                   {"atlas.json", bytes}, {"atlas.png", writePng(Image(8, 8))},
                                   {"sheet.json", atlas}, {"sheet.png", bytes}}));
  for (const char* name : {"recipes", "atlas", "sheet"}) {
    const AtlasPtr found = engine.pictures().atlas(name, "own");
    std::vector<std::string> names = found ? found->names() : std::vector<std::string>();
    names.resize(std::min<std::size_t>(names.size(), 8));
    for (const std::string& picture : names) found->find(picture);
  }
  return 0;
}
