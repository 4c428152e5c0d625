/*
 * Checks that setCutText leaves a short name whole and ends a long one in an ellipsis, without
 * shrinking it below 18.
 */
#include "shell/ui/cut_text.h"

#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"

namespace {

TEST(CutText, ALongNameStaysReadable) {
  Engine engine;
  Node& node = engine.stage().scene().add("name");
  node.setSize({290, 48});
  Label& label = node.add<Label>([](Label& made) {
    made.setSize(26);
    made.setBreaksLines(false);
    made.setShrinks(true);
  });
  setCutText(label, "Mai");
  EXPECT_EQ(label.text(), "Mai");
  // The second sign takes several bytes, so a cut in the middle of a character would spoil the
  // expected ending.
  for (const std::string sign : {"w", "ạ"}) {
    std::string name;
    for (int i = 0; i < 90; ++i) name += sign;
    setCutText(label, name);
    EXPECT_GE(label.shownSize(), 18) << sign;
    EXPECT_TRUE(label.text().ends_with(sign + "…")) << label.text();
    EXPECT_GT(label.textSize().x, 250) << "it uses the room that it has";
  }
}

}  // namespace
