// A frame of a slot machine that celebrates a super win, with fifteen animated cells and two more rolling numbers,
// beside the time it has at 60 frames a second. It is drawn as well: where there is no graphics card, by the processor.
#include "engine/base/places.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/common/common_manager.h"
#include "shell/effects/effect_manager.h"
#include "shell/numbers/tween_run_num.h"
#include "shell/root/global.h"
#include "shell/shell.h"
#include "slot/slot.h"
#include "tests/bench/support/frame_at_60.h"

namespace {

constexpr const char* machine = R"(
<node name="machine" size="1280 720">
  <include file="backdrop"/>
  <repeat count="15" columns="5" step="150 -150">
    <node name="cell_{i}" at="-300 150" size="140 140"><Sprite/><FrameAnimation prefix="coin_" rate="20"/></node>
  </repeat>
  <repeat count="2" step="400 0">
    <node name="run_{i}" at="-200 -300" size="360 60"><Label font="money" size="46"/><TweenRunNum/></node>
  </repeat>
</node>)";

void superWin(benchmark::State& state) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  setenv("SDL_AUDIODRIVER", "dummy", 0);
  Engine engine;
  if (!engine.screen().open("", 1280, 720)) return state.SkipWithError("no screen");
  registerShell();
  registerSlot();
  engine.content().load("app", sourceFolder() / "content/app", Sharing::Common);
  engine.content().load("common", sourceFolder() / "content/common", Sharing::Common);
  const std::map<std::string, std::string> files{{"machine.layout.xml", machine}};
  engine.content().load("machine", std::make_unique<Files>(files));
  loadLayout(engine.stage().persistent(), "root", "app");
  engine.frame(frameLength);
  global().QORInit();
  global().InstanceCommon();
  global().InstanceSlotTemplates();

  constexpr double amount = 1e10;
  constexpr float ages = 10'000;  // seconds: everything rolls all the time
  Node& scene = loadLayout(engine.stage().scene(), "machine", "machine");
  for (const char* name : {"run_0", "run_1"}) {
    scene.find(name)->get<TweenRunNum>()->StartValue(0.0, amount, ages, "N0", {});
  }
  global().slotEffect->show();
  global().slotEffect->get<EffectManager>()->StartSuperWin(amount, ages, true);  // without a card to share
  const auto frame = [&] {
    engine.frame(frameLength);
    engine.screen().draw();
  };
  for (int i = 0; i < 300; ++i) frame();  // until the air is full and the last title has come
  for (auto _ : state) frame();
}
BENCHMARK(superWin)->Name("wins/super")->Unit(benchmark::kMillisecond)->UseRealTime();

BENCHMARK(frameAt60)->Name("wins/super/frame_at_60")->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
