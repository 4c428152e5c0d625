/*
 * Loads a layout that has a SlotScene and a SpinParser but no SlotRound, prepares and runs the
 * scene, and expects exactly one log entry, which names the absent node.
 */
#include "slot/kit/scene/slot_scene.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "slot/kit/kit.h"

#include <gmock/gmock.h>

namespace {

TEST(SlotScene, ALayoutThatLacksAPartOfTheMachineIsToldWhich) {
  Engine engine;
  registerSlotKit();
  const std::map<std::string, std::string> files{
      {"game.layout.xml", R"(<node name="game"><SlotScene/><node name="gamedata"><SpinParser/></node></node>)"}};
  engine.content().load("game", std::make_unique<Files>(files));
  SlotScene& scene = *loadLayout(engine.stage().scene(), "game", "game").get<SlotScene>();

  std::vector<std::string> errors;
  // Listens only once the layout is loaded, so that what was logged while loading does not count.
  const LogListener log([&](LogLevel, const std::string& text) { errors.push_back(text); });
  scene.run(scene.Prepare("", JSON()));
  EXPECT_THAT(errors, testing::ElementsAre(testing::HasSubstr("no node \"slotcontrol\" has a SlotRound")));
}

}  // namespace
