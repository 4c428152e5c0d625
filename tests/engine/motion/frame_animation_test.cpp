/*
 * Drives picture animations frame by frame and compares what they report and show with an expected
 * record. Most rules sit in a table: a case adjusts a fresh animation of three pictures, runs
 * frames of given lengths and collects the passed pictures, the end calls and the visible picture
 * in one string, so their order is checked too. Two further tests load an animation from a layout,
 * with its pictures found by prefix, and let the end call destroy the animation's own node.
 */
#include "engine/layouts/files.h"
#include "engine/motion/frame_animation.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

using Act = std::function<void(FrameAnimation&)>;

const Act nothing = [](FrameAnimation&) {};
const Act play = [](FrameAnimation& animation) { animation.play(); };
// The restart comes first and goes back to the beginning, then play() sets it going again after
// its passes were used up.
const Act startOver = [](FrameAnimation& animation) { animation.restart(), animation.play(); };
// The frames are captured by value, so the action can be kept in the table after the list of names
// is gone. They carry no atlas, only names.
Act show(const std::vector<std::string>& pictures) {
  FrameAnimation::Frames frames;
  for (const std::string& picture : pictures) frames.push_back({nullptr, picture});
  return [frames](FrameAnimation& animation) { animation.setList(frames); };
}

// An animation of the pictures a, b and c, ten a second. In `told` each picture passed stands with its place, "end" is
// the end call, and every frame ends with "|" and the picture that is seen.
struct Case {
  // Shown by SCOPED_TRACE when the case fails.
  const char* rule;
  Act setUp;
  std::vector<double> frames;
  std::string told;
  // Runs inside the end call, so it can change the animation while a frame is still being worked
  // off.
  Act onEnd = nothing;
};

// At ten a second a picture lasts 0.1 s. A frame of exactly 0.1 therefore still shows a; 0.05 more
// brings b and leaves 0.05 over. In one frame of 0.45, b comes at 0.1, c at 0.2, the end and a at
// 0.3 and b at 0.4. When the end call chooses only x and y although restartAt is 2, the place is
// held to the last one, 1, hence "1y".
const std::vector<Case> cases{
    {"the next picture comes when strictly more than a picture's length has passed",
     nothing, {0.1, 0.05, 0.1}, "|a 1b |b 2c |c "},
    {"a long frame reports every picture that it passes", nothing, {0.45}, "1b 2c end 0a 1b |b "},
    {"a rate of 0 means one picture a frame", [](FrameAnimation& it) { it.rate = 0; }, {0.5, 0.01}, "1b |b 2c |c "},
    {"further passes begin at the restart picture",
     [](FrameAnimation& it) { it.restartAt = 1; }, {0.55}, "1b 2c end 1b 2c end 1b |b "},
    {"after the last pass the last picture stays, and the end is told once",
     [](FrameAnimation& it) { it.passes = 2; }, {0.9, 0.5}, "1b 2c end 0a 1b 2c end |c |c "},
    {"or the first one",
     [](FrameAnimation& it) { it.passes = 1, it.atEnd = FrameAnimation::AtEnd::First; }, {0.9}, "1b 2c end |a "},
    {"or none",
     [](FrameAnimation& it) { it.passes = 1, it.atEnd = FrameAnimation::AtEnd::Hide; }, {0.9}, "1b 2c end | "},
    {"what the end call starts stays started",
     [](FrameAnimation& it) { it.passes = 1; }, {0.9, 0.15}, "1b 2c end 0a |a 1b |b ", startOver},
    {"also when the end is told before the rest is settled",
     [](FrameAnimation& it) { it.passes = 1, it.endsFirst = true; }, {0.35, 0.2}, "1b 2c end 0a |a 1b 2c |c ", play},
    {"the end call may choose other pictures, fewer ones", [](FrameAnimation& it) { it.restartAt = 2; }, {0.35},
     "1b 2c end 1y |y ", show({"x", "y"})},
    {"or more", [](FrameAnimation& it) { it.endsFirst = true; }, {0.35}, "1b 2c end 0v |v ",
     show({"v", "w", "x", "y", "z"})},
    {"fixed steps", [](FrameAnimation& it) { it.steps = FrameAnimation::Steps::Fixed; }, {0.11, 0.01}, "|a 1b |b "},
    {"moved only by calls",
     [](FrameAnimation& it) { it.steps = FrameAnimation::Steps::Calls, it.advance(); }, {0.5}, "1b |b "},
    {"an empty list shows nothing",
     [](FrameAnimation& it) { it.setPrefix("a"), it.setList(FrameAnimation::Frames()), it.restart(); },
     {0.5}, "| "},
    {"a prefix without pictures plays two stand-ins, so that its end comes",
     [](FrameAnimation& it) { it.setPrefix("coin_"), it.restart(); }, {0.25},
     "1coin_1 end 0coin_0 |coin_0 "},
};

TEST(FrameAnimation, KeepsItsRules) {
  for (const auto& [rule, setUp, frames, told, onEnd] : cases) {
    SCOPED_TRACE(rule);
    // A new engine for each case, so no time or node is carried over from the one before.
    Engine engine;
    Node& node = engine.stage().scene().add("coin");
    Sprite& sprite = node.add<Sprite>();
    auto& animation = node.add<FrameAnimation>([](FrameAnimation& made) {
      made.setList(FrameAnimation::Frames{{nullptr, "a"}, {nullptr, "b"}, {nullptr, "c"}});
      made.rate = 10;
    });
    std::string heard;
    animation.passed.add([&](int place, const std::string& name) { heard += joined(place, name, " "); });
    // The word is noted before onEnd acts, so whatever onEnd sets off stands behind "end" in the
    // record.
    animation.end.code = [&] { heard += "end ", onEnd(animation); };
    // This has to follow the two connections above: the case that calls advance() here expects its
    // "1b" in the record before the first frame.
    setUp(animation);
    for (const double frame : frames) {
      engine.frame(frame);
      // A hidden sprite has an empty picture name and leaves just "| ".
      heard += "|" + sprite.picture() + " ";
    }
    EXPECT_EQ(heard, told);
  }
}

// The animation has no Sprite beside it; it moves those below the node "sprites". Its end call
// addresses one of them, a, while the pictures are read from the other, b, so both are seen to be
// served.
TEST(FrameAnimation, FindsItsPicturesByPrefixAndShowsThemOnAGroup) {
  Engine engine;
  const std::string atlas = R"(<pictures>
      <picture name="star" size="8 8" frames="3"><box fill="#ff0000"/></picture><picture name="moon" size="8 8"/>
    </pictures>)";
  const std::string layout = R"(<node>
      <FrameAnimation prefix="star_" rate="0" end="a.Sprite.fit"/>
      <node name="sprites"><node name="a"><Sprite/></node><node name="b"><Sprite/></node></node>
    </node>)";
  engine.content().load("box", std::make_unique<Files>(std::map<std::string, std::string>{
                                   {"sky.pictures.xml", atlas}, {"sky.layout.xml", layout}}));
  Node& sky = loadLayout(engine.stage().scene(), "sky", "box");
  std::vector<std::string> shown;
  for (int i = 0; i < 4; ++i) {
    // Read before the frame, so the first entry is the picture that loading alone has set. With a
    // rate of 0 each frame then moves on by one, and the third wraps around to the start.
    shown.push_back(sky.findDescendant("b")->get<Sprite>()->picture());
    engine.frame(0.1);
  }
  EXPECT_THAT(shown, ElementsAre("star_000", "star_001", "star_002", "star_000"));
  // The wrap made the end call, which fitted a to its picture of 8 x 8.
  EXPECT_EQ(sky.findDescendant("a")->size(), Vec2(8, 8));

  auto& animation = *sky.get<FrameAnimation>();
  // With an empty prefix the atlas decides what is played: three frames of star and one moon make
  // 4.
  animation.sprites[0]->setAtlas(engine.pictures().atlas("sky", "box"));
  animation.setPrefix("");
  EXPECT_EQ(animation.frames().size(), 4u) << "without a prefix it plays all of its atlas";
}

// Both orders of telling the end are tried, as the animation's node is destroyed while its own
// code is still running.
TEST(FrameAnimation, ItsEndMayDestroyIt) {
  for (const bool endsFirst : {false, true}) {
    Engine engine;
    Node& node = engine.stage().scene().add("coin");
    node.add<Sprite>();
    auto& animation = node.add<FrameAnimation>([&](FrameAnimation& made) {
      made.setList(FrameAnimation::Frames{{nullptr, "a"}, {nullptr, "b"}});
      made.endsFirst = endsFirst;
    });
    int ends = 0;
    animation.end.code = [&] { ++ends, node.destroy(); };
    engine.frame(1);
    // A second frame would count another end if the destroyed animation were still being stepped.
    engine.frame(1);
    EXPECT_EQ(ends, 1);
  }
}

}  // namespace
