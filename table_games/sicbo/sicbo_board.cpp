/*
 * Letters the areas from the rules in "areas.json" and switches the board between plain and
 * enlarged. A pane's place in `areas_` is its area number and picks its rule, so both lists must
 * run in the same order. `created` writes everything once, and `oddsOf` then lets others change a
 * label. Both zoom buttons end in `setZoom`, which changes scale, sizes and offsets together.
 */
#include "table_games/sicbo/sicbo_board.h"

#include "engine/drawing/panel.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/text/label.h"
#include "engine/widgets/scroll_view.h"
#include "table_games/dice/dice_texts.h"
#include "table_games/kit/button_bar.h"

JSON sicboAreas(const Node& node) {
  return JSON::Parse(engine().content().read("areas.json", node.bundle()).value_or(""));
}

Label& SicboBoard::oddsOf(int area) const {
  // `at` throws for a number without an area; a negative one becomes huge in the cast and throws
  // as well.
  return *areas_.at(static_cast<std::size_t>(area))->find("odds_lab")->get<Label>();
}

void SicboBoard::created() {
  const JSON rules = sicboAreas(node());
  const TextTable texts = gameTexts(node());
  for (int area = 0; area < std::ssize(areas_); ++area) {
    const JSON::Value& rule = rules[area];
    const Node& pane = *areas_[static_cast<std::size_t>(area)];
    oddsOf(area).setText(texts.format(rule["forEachDie"].boolean() ? "each_format" : "odds_format", rule["pays"].i()));
    if (const Node* totals = pane.find("totals_lab")) {
      const int from = rule["totals"][0].i(), to = rule["totals"][1].i();
      // A range from 4 to 10 reads "4 – 10", while one from 9 to 9 is just "9".
      totals->get<Label>()->setText(formatText(from == to ? "{0}" : "{0} – {1}", from, to));
    }
    if (const Node* dice = pane.find("dice")) {
      // The pane decides how many dice are drawn, so its rule must name a face for each of them.
      for (int i = 0; i < dice->childCount(); ++i) {
        dice->child(i).get<Sprite>()->setPicture("face_" + rule["faces"][i].str());
      }
    }
  }
}

void BoardZoom::describe(ClassTable<BoardZoom>& table) {
  table.field("across", &BoardZoom::across_)
      .field("zoomIn_btn", &BoardZoom::zoomIn_btn_)
      .field("zoomOut_btn", &BoardZoom::zoomOut_btn_)
      .field("zoom", &BoardZoom::zoom_);
}

void BoardZoom::install(ButtonBar& bar) {
  bar.on(zoomIn_btn_->name(), [this] { setZoom(true); });
  bar.on(zoomOut_btn_->name(), [this] { setZoom(false); });
}

void BoardZoom::setZoom(bool isIn) {
  constexpr float bar = 76;  // at the screen's lower edge; the board's window reaches down to it
  zoomIn_btn_->setShown(!isIn);
  zoomOut_btn_->setShown(isIn);
  const float scale = isIn ? zoom_ : 1;
  across_->content->setScale(scale);
  // The height has to grow with the scale for the outer view to scroll over all of it: 400 at 1.5
  // becomes 600.
  across_->node().setSize({across_->node().size().x, across_->content->size().y * scale});
  // Half the range puts the board's middle in view.
  across_->setOffset(across_->range().to / 2);
  const float lowerEdge = bar - engine().screen().designSize().y / 2;
  // With a design height of 1000 the lower edge is 76 - 500 = -424, so a window at y 300 becomes
  // 724 high.
  node().setSize({node().size().x, node().position().y - lowerEdge});
  node().get<ScrollView>()->setOffset(0);
  node().get<Panel>()->setClips(isIn);  // else chips could not fly beyond it
}
