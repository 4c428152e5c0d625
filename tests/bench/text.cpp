// Eighty labels that change in every frame, beside bare Pango and Cairo drawing the same texts with an outline.
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/text/format.h"
#include "engine/text/label.h"

#include <benchmark/benchmark.h>
#include <pango/pangocairo.h>

namespace {

// Both benchmarks share these two values, so they handle the same number of texts at the same
// letter size in an iteration.
constexpr int labelCount = 80;
constexpr float letters = 32;

// The step of 0.37 changes the decimals from one frame to the next: label 0 gets 1234568.26 in
// frame 1 and 1234568.63 in frame 2.
std::string amount(int label, int frame) { return formatNumber(1'234'567.89 * (label + 1) + 0.37 * frame, "N2"); }
// Here the words stay and only the number grows, so most of the letters are the same as in the
// frame before.
std::string sentence(int label, int frame) { return formatText("Player {0} wins {1:N0}", label, frame); }

template <auto text>
void labels(benchmark::State& state) {
  Engine engine;
  std::vector<Label*> labels;
  for (int i = 0; i < labelCount; ++i) {
    Node& node = engine.stage().scene().add("label");
    node.setSize({400, 40});
    labels.push_back(&node.add<Label>([](Label& label) {
      label.setFont(Typeface::Bold);
      label.setSize(letters);
      label.setOutline(true);
    }));
  }
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    for (int i = 0; i < labelCount; ++i) {
      Label& label = *labels[static_cast<std::size_t>(i)];
      label.setText(text(i, frame));
      // The mesh is read inside the loop, so work that waits until the mesh is asked for is timed
      // too, and the compiler can't drop it.
      benchmark::DoNotOptimize(label.mesh(1).points().data());
    }
  }
  state.SetItemsProcessed(state.iterations() * labelCount);
}
BENCHMARK(labels<amount>)->Name("text/amounts");
BENCHMARK(labels<sentence>)->Name("text/sentences");

template <auto text>
void pangoAndCairo(benchmark::State& state) {
  cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 400, 40);
  cairo_t* pen = cairo_create(surface);
  PangoLayout* layout = pango_cairo_create_layout(pen);
  PangoFontDescription* font = pango_font_description_from_string("Noto Sans Bold");
  // Pango counts in units of 1/1024, so 32 pixels are passed as 32768.
  pango_font_description_set_absolute_size(font, letters * PANGO_SCALE);
  pango_layout_set_font_description(layout, font);
  int frame = 0;
  for (auto _ : state) {
    ++frame;
    for (int i = 0; i < labelCount; ++i) {
      pango_layout_set_text(layout, text(i, frame).c_str(), -1);
      // One surface serves all texts, so the last one is wiped first. CLEAR would also wipe what
      // is drawn next, hence the return to OVER.
      cairo_set_operator(pen, CAIRO_OPERATOR_CLEAR);
      cairo_paint(pen);
      cairo_set_operator(pen, CAIRO_OPERATOR_OVER);
      cairo_move_to(pen, 4, 0);
      pango_cairo_layout_path(pen, layout);
      cairo_set_source_rgb(pen, 0, 0, 0);
      cairo_set_line_width(pen, 4);
      cairo_stroke(pen);
      // The stroke has used up the path and the current point with it. The white letters must
      // start at the same place to cover the inner half of the line, which leaves 2 of its 4
      // pixels outside.
      cairo_move_to(pen, 4, 0);
      cairo_set_source_rgb(pen, 1, 1, 1);
      pango_cairo_show_layout(pen, layout);
    }
  }
  state.SetItemsProcessed(state.iterations() * labelCount);
  pango_font_description_free(font);
  g_object_unref(layout);
  cairo_destroy(pen);
  cairo_surface_destroy(surface);
}
BENCHMARK(pangoAndCairo<amount>)->Name("text/amounts/pango");
BENCHMARK(pangoAndCairo<sentence>)->Name("text/sentences/pango");

}  // namespace
