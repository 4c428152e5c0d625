/*
 * Plays clips from small layouts held in memory and checks when their cues are called and what a
 * stopped clip leaves behind. The layout ties ShowClips to a Timeline, whose events call the cues
 * by name while frames pass. Cues that the clip doesn't call are made up for by the time play() is
 * done.
 */
#include "slot/kit/show/show_clips.h"

#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "slot/kit/kit.h"

#include <gtest/gtest.h>

namespace {

TEST(ShowClips, CuesHappenOnceAndInOrderWhateverTheClipDoes) {
  const std::map<std::string, std::string> files{
      {"show.layout.xml", R"(<node name="show"><ShowClips/><Timeline clips="kit game"/></node>)"},
      {"kit.clips.xml", R"x(<clips>
         <clip name="timed" length="1"><event at="0.1" call="ShowClips.cue(a)"/></clip>
         <clip name="leaps" length="1"><event at="0.1" call="ShowClips.cue(b); ShowClips.cue(a)"/></clip>
         <clip name="replaced" length="1"><event at="0.1" call="ShowClips.cue(c)"/></clip></clips>)x"},
      {"game.clips.xml", R"(<clips><clip name="replaced" length="1"/></clips>)"}};
  // The bar stands for the middle of the clip.
  const std::pair<const char*, const char*> cases[] = {
      {"timed", "a|bc."}, {"leaps", "ab|c."}, {"replaced", "|abc."}, {"missing", "abc.|"}};

  Engine engine;
  // The kit must be registered before the layout is loaded, since the layout names ShowClips as a
  // component.
  registerSlotKit();
  engine.content().load("show", std::make_unique<Files>(files));
  ShowClips& clips = *loadLayout(engine.stage().scene(), "show", "show").get<ShowClips>();
  for (const auto& one : cases) {
    std::string heard;
    std::vector<ShowClips::Cue> cues;
    // The name is captured by value because the loop variable is gone when the cue is called.
    for (const char* name : {"a", "b", "c"}) cues.push_back({name, [&heard, name] { heard += name; }});
    clips.run([&]() -> Routine {
      co_await clips.play(one.first, cues);
      heard += ".";
    });
    // Fifteen frames make 1.5 seconds, enough for a clip of one second to end.
    for (int frame = 0; frame < 15; ++frame) {
      if (frame == 5) heard += "|";
      engine.frame(0.1);
    }
    EXPECT_EQ(heard, one.second) << one.first;
  }
}

TEST(ShowClips, AClipThatIsCutShortLeavesItsLastPoseOnceAndCallsNothing) {
  const std::map<std::string, std::string> files{
      {"show.layout.xml", R"(<node name="show"><ShowClips/><Timeline clips="kit"/></node>)"},
      {"kit.clips.xml", R"x(<clips><clip name="shake" length="1">
         <track field="x" keys="0:0 0.3:-4 0.6:4 1:0"/><event at="1" call="ShowClips.cue(a)"/></clip></clips>)x"}};
  Engine engine;
  registerSlotKit();
  engine.content().load("show", std::make_unique<Files>(files));
  Node& machine = loadLayout(engine.stage().scene(), "show", "show");
  ShowClips& clips = *machine.get<ShowClips>();
  std::vector<ShowClips::Cue> cues{{"a", [] { ADD_FAILURE() << "the cue was dropped"; }}};
  clips.run(clips.play("shake", std::move(cues)));
  // At 0.4 seconds the shake is between its keys -4 and 4, and the event at 1 is still ahead.
  for (int frame = 0; frame < 4; ++frame) engine.frame(0.1);
  ASSERT_NE(machine.x(), 0);

  // Stopping puts x on its last key, 0, and drops the pending cue.
  clips.stop();
  EXPECT_EQ(machine.x(), 0);
  machine.setX(92);
  // Nothing is playing any more, so a second stop must not write the last pose over a position set
  // since then.
  clips.stop();
  for (int frame = 0; frame < 15; ++frame) engine.frame(0.1);
  EXPECT_EQ(machine.x(), 92);
}

}  // namespace
