// Loading a large screen from its file, beside the XML reader alone on the same file.
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/component_class.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"

#include <benchmark/benchmark.h>
#include <pugixml.hpp>

namespace {

struct Picture : Component {
  std::string picture;
  Colour colour;
  static void describe(ClassTable<Picture>& table) {
    table.field("picture", &Picture::picture).field("colour", &Picture::colour);
  }
};

struct Text : Component {
  std::string text;
  int size = 0;
  static void describe(ClassTable<Text>& table) { table.field("text", &Text::text).field("size", &Text::size); }
};

struct Row : Component {
  Ref<Picture> icon;
  Ref<Text> name_lab, amount_lab;
  Ref<Node> badge;
  static void describe(ClassTable<Row>& table) {
    table.field("icon", &Row::icon).field("name_lab", &Row::name_lab).field("amount_lab", &Row::amount_lab);
    table.field("badge", &Row::badge);
  }
};

// Two hundred rows of a list, each with pictures, texts and references that bind themselves.
const std::string& screen() {
  static const std::string text = [] {
    std::string rows = "<node name=\"List\" size=\"1280 720\">\n";
    for (int i = 0; i < 200; ++i) {
      rows += joined("  <node name=\"row_", i, "\" at=\"0 ", 300 - i * 40, R"(" size="1200 38">
    <Picture picture="row" colour="#202020"/>
    <Row badge="none"/>
    <node name="icon" at="-560 0" size="32 32"><Picture picture="coin"/></node>
    <node name="name_lab" at="-300 0" size="400 30"><Text text="Player of the day" size="24"/></node>
    <node name="amount_lab" at="300 0" size="300 30"><Text text="1,234,567" size="24"/></node>
  </node>
)");
    }
    return rows + "</node>\n";
  }();
  return text;
}

void layout(benchmark::State& state) {
  Engine engine;
  registerComponent<Picture>("Picture");
  registerComponent<Text>("Text");
  registerComponent<Row>("Row");
  const std::map<std::string, std::string> files{{"list.layout.xml", screen()}};
  for (auto _ : state) {
    engine.content().load("bench", std::make_unique<Files>(files));
    loadLayout(engine.stage().scene(), "list", "bench");
    state.PauseTiming();
    engine.stage().newScene();
    engine.stage().clean();
    state.ResumeTiming();
  }
}
BENCHMARK(layout)->Name("layouts/list");

void reader(benchmark::State& state) {
  const std::string& text = screen();
  for (auto _ : state) {
    pugi::xml_document document;
    benchmark::DoNotOptimize(document.load_buffer(text.data(), text.size()));
  }
}
BENCHMARK(reader)->Name("layouts/list/pugixml");

}  // namespace
