/*
 * Plays clips on a timeline and compares the calls they make, in order, with an expected record.
 * Clips are written as XML, read into a timeline on a small scene, and their events call a
 * listener that notes each word and may react by playing, stopping or destroying things. A table
 * covers starts, loops, speed and reentrant handlers; further tests cover frame rates, tracks that
 * move fields, mistakes in files and the example of the reference. The record and the reaction are
 * shared globals, so only one scene may be in use at a time.
 */
#include "engine/layouts/files.h"
#include "engine/motion/timeline.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "tests/support/examples.h"

#include <gmock/gmock.h>

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

namespace {

// Emptied whenever a Stand is made, so a test that needs the words of an earlier one has to copy
// them first.
std::string heard;
// Often captures a local Stand by reference. The next Stand resets it before its own node wakes.
std::function<void(const std::string&)> react;

// Notes what clips tell it, and lets a test react to it.
struct Listener : Component {
  // Notes the word before reacting, so it stands in the record even if the reaction throws or
  // destroys this listener.
  void say(const std::string& word) {
    heard += word + " ";
    if (react) react(word);
  }
  static void describe(ClassTable<Listener>& table) { table.operation("say", &Listener::say); }
};

// Goes through the class registered under the name, as clips also address the listener as
// "Listener". The cast holds because that name was registered for this type just before.
Listener& addListener(Node& node) {
  registerComponent<Listener>("Listener");
  return static_cast<Listener&>(ComponentClass::find("Listener")->addTo(node));
}

// One node "show" with a timeline and a listener, and a node "lamp" below it.
struct Stand {
  // The lamp must exist before the fields are read, since tracks name it. The node stays asleep
  // until its clips are read and the end report is connected; only then does waking it set things
  // going.
  explicit Stand(const std::string& clips, const std::string& attributes = "") {
    heard.clear();
    react = nullptr;
    node.add("lamp");
    const auto element = readData("<Timeline " + attributes + "><clips>" + clips + "</clips></Timeline>", "test.xml");
    readFields(&timeline, timeline.componentClass()->fields(), *element, {node, node, "", *element});
    timeline.ended.add([](const std::string& clip) { heard += "(" + clip + ") "; });
    node.wake();
  }
  // The members depend on their order: the list and the log come before the engine, so they catch
  // messages from its making and outlive it. Node, listener and timeline follow because each is
  // built from what stands above it.
  std::vector<std::string> messages;
  LogListener log{[this](LogLevel, const std::string& text) { messages.push_back(text); }};
  Engine engine;
  Node& node = engine.stage().scene().addAsleep("show");
  Listener& listener = addListener(node);
  Timeline& timeline = static_cast<Timeline&>(ComponentClass::find("Timeline")->addTo(node));
  Node& lamp() { return *node.find("lamp"); }
};

// "0:a 0.5:b" makes an event at 0 that says "a" and one at 0.5 that says "b".
std::string clip(const std::string& name, const std::string& attributes, const std::string& events) {
  std::string text = "<clip name=\"" + name + "\" " + attributes + ">";
  // Every word needs a colon: what stands before it becomes the time and the rest the argument of
  // say().
  for (const std::string& event : splitWords(events)) {
    const auto colon = event.find(':');
    text += "<event at=\"" + event.substr(0, colon) + "\" call=\"Listener.say(" + event.substr(colon + 1) + ")\"/>";
  }
  // The mark lets a case start a clip by a name instead of a number.
  return text + "<mark name=\"middle\" at=\"0.5\"/></clip>";
}

using Act = std::function<void(Timeline&)>;

Act play(const std::string& name, double from = 0) {
  return [=](Timeline& timeline) { timeline.play(name, from); };
}
Act speed(double value) {
  return [=](Timeline& timeline) { timeline.setSpeed(value); };
}
Act enabled(bool on) {
  return [=](Timeline& timeline) { timeline.setEnabled(on); };
}
Act shown(bool on) {
  return [=](Timeline& timeline) { timeline.node().setShown(on); };
}
// Runs the two in order within a single call, for handlers that do one thing and at once another.
Act both(const Act& one, const Act& two) {
  return [=](Timeline& timeline) { one(timeline), two(timeline); };
}

// Something that code does between frames, or a frame of so many seconds.
using Move = std::variant<double, Act>;

// In `calls` every frame ends with "|", and "(clip)" is the report of its end.
struct Case {
  const char* rule;
  std::string clips;
  // Maps a word to what is done when the listener hears it, thus in the middle of a frame. Words
  // that are not listed are only noted.
  std::map<std::string, Act> handlers;
  // Here an action happens between frames, unlike those of the handlers.
  std::vector<Move> moves;
  std::string calls;
};

// These clips must be defined above the table, which copies them while it is initialised itself.
const std::string steps = clip("steps", "length='1'", "0:x 0.5:y 1:z");
// A frame of 1.0 passes two whole loops and half of a third, up to its "down". At each seam
// "turn", at the end, comes before the "up" of the next loop.
const std::string roll = clip("roll", "length='0.4' loops='yes'", "0:up 0.2:down 0.4:turn");
// Two events share the moment 0.1, so a handler of the first one shows what becomes of the second.
const std::string pair = clip("pair", "length='1'", "0.1:a 0.1:b 0.2:c");

// Speed 0 in the handler of "a" leaves the clip at 0.1 with "b" still due; after the release a
// frame of 0.05 makes that call, and "c" at 0.2 follows in the next. Where "x" sets speed 5, the
// current frame still moves by 0.1, the next ones by 0.5 each: 0.6 passes "y", 1.1 passes the end.
// A handler that plays something else gives up the rest of its frame, which is why the new clip is
// heard only behind the next "|".
const std::vector<Case> cases{
    {"several loops in one frame, in order: what lies at the end, then what lies at 0",
     roll, {}, {play("roll"), 1.0, 0.2}, "up down turn up down turn up down | turn up | "},
    {"a start at 0 makes its calls in the next frame", steps, {}, {play("steps"), 0.1, 0.9}, "x | y z (steps) | "},
    {"a start exactly on an event leaves it out", steps, {}, {play("steps", 0.5), 0.1, 0.9}, "| z (steps) | "},
    {"a start less than a millisecond away from it does too", steps, {}, {play("steps", 0.4992), 1.0}, "z (steps) | "},
    {"a start between two", steps, {}, {play("steps", 0.3), 1.0}, "y z (steps) | "},
    {"a start at a mark", steps, {}, {Act([](Timeline& t) { t.play("steps", "middle"); }), 1.0}, "z (steps) | "},
    {"a start at the end still makes the closing call", steps, {}, {play("steps", 1), 0.1}, "z (steps) | "},
    {"so does one far beyond it", steps, {}, {play("steps", 48), 0.1, 0.1}, "z (steps) | | "},
    {"a loop takes the fraction", roll, {}, {play("roll", 48.25), 0.2}, "down | "},

    {"a handler plays another clip: the rest of its moment, run and frame is dropped",
     pair + steps, {{"a", play("steps")}}, {play("pair"), 0.8, 0.5}, "a | x y | "},
    {"a handler plays its own clip again", pair, {{"b", play("pair")}}, {play("pair"), 0.8, 0.8}, "a b | a b | "},
    {"the last `play` of a handler counts",
     pair + steps + roll, {{"a", both(play("steps"), play("roll"))}}, {play("pair"), 0.8, 0.1}, "a | up | "},
    {"a replaced run reports no end",
     pair + steps, {}, {play("pair"), 0.5, play("steps"), 1.0}, "a b c | x y z (steps) | "},

    {"speed 0 in a handler stops right behind the event; the release repeats nothing and drops nothing",
     pair, {{"a", speed(0)}}, {play("pair"), 0.8, 0.8, speed(1), 0.05, 0.8}, "a | | b | c | "},
    {"`play` at speed 0 waits for the release, also with what lies at 0",
     steps, {}, {speed(0), play("steps"), 1.0, speed(1), 0.1}, "| x | "},
    {"a stop at the last event holds back the end",
     steps, {{"z", speed(0)}}, {play("steps"), 1.0, 1.0, speed(1), 0.1}, "x y z | | (steps) | "},
    {"another speed in a handler counts from the next frame",
     steps, {{"x", speed(5)}}, {play("steps"), 0.1, 0.1, 0.1}, "x | y | z (steps) | "},
    {"the speed survives `play`", steps + pair, {}, {speed(2), play("pair"), play("steps"), 0.3}, "x y | "},

    {"disabled by a handler",
     pair, {{"a", enabled(false)}}, {play("pair"), 0.8, 0.8, enabled(true), 0.1}, "a | | b c | "},
    {"hidden by a handler",
     pair, {{"a", shown(false)}}, {play("pair"), 0.8, 0.8, shown(true), 0.1}, "a | | b c | "},
    {"stopped and released within one handler it goes on in the next frame",
     pair, {{"a", both(enabled(false), enabled(true))}}, {play("pair"), 0.8, 0.05}, "a | b | "},
    {"`play` while disabled takes effect when enabled",
     steps, {}, {enabled(false), play("steps"), 1.0, enabled(true), 0.1}, "| x | "},

    {"an unknown clip ends in the next frame", steps, {}, {play("steps"), play("none"), 0.1, 0.1}, "(none) | | "},
    {"a clip goes on when a handler throws",
     pair, {{"a", [](Timeline&) { throw std::runtime_error("torn"); }}}, {play("pair"), 1.0}, "a b c (pair) | "},
};

TEST(Timeline, MakesTheCallsOfItsClips) {
  for (const auto& [rule, clips, handlers, moves, calls] : cases) {
    SCOPED_TRACE(rule);
    Stand stand(clips);
    // Replaces the empty reaction that the Stand has just set, so it has to come after it.
    react = [&](const std::string& word) {
      const auto handler = handlers.find(word);
      if (handler != handlers.end()) handler->second(stand.timeline);
    };
    for (const Move& move : moves) {
      if (const Act* act = std::get_if<Act>(&move)) {
        // Playing, enabling or changing speed may not call anything by itself; whatever is due
        // waits for the next frame.
        const std::string before = heard;
        (*act)(stand.timeline);
        EXPECT_EQ(heard, before) << "a call was made between two frames";
      } else {
        stand.engine.frame(std::get<double>(move));
        heard += "| ";
      }
    }
    EXPECT_EQ(heard, calls);
  }
}

// The clip is played from another component's step, in the middle of the frame. None of that
// frame's 0.5 s may count for it, or "x" and "y" would be heard at once.
TEST(Timeline, AClipStartedWithinAFrameBeginsWithTheNextOne) {
  struct Starter : Component {
    void step() override {
      // The flag makes it play just once; otherwise each frame would start the clip anew.
      if (!std::exchange(done, true)) node().get<Timeline>()->play("steps");
    }
    bool done = false;
  };
  Stand stand(steps);
  stand.node.add<Starter>();
  stand.engine.frame(0.5);
  EXPECT_EQ(heard, "");
  stand.engine.frame(0.1);
  EXPECT_EQ(heard, "x ");
}

// In 0.1 s this clip would loop 10000 times. It is cut off after 1000 calls and the timeline stops
// instead of going on in the next frame.
TEST(Timeline, ALoopOfAlmostNoLengthIsStopped) {
  Stand stand(clip("blur", "length='0.00001' loops='yes'", "0:x"));
  stand.timeline.play("blur");
  stand.engine.frame(0.1);
  EXPECT_EQ(heard.size(), 2000u);  // "x " a thousand times
  EXPECT_FALSE(stand.timeline.isRunning());
  EXPECT_THAT(stand.messages, ElementsAre(HasSubstr("\"blur\" made more than 1000 calls in one frame")));
}

// Three clips hand over to each other through their calls: "landed" starts win, a "flash" in every
// ninth round starts close, and "closed" goes back to spin. The rounds 9, 18 and 27 leave win, and
// after the 27th the show ends, as 20 lines are passed.
TEST(Timeline, AShowMakesTheSameCallsAtAnyFrameRate) {
  const std::string show =
      clip("spin", "length='2'", "0:start 0.3:one 0.31:two 0.312:three 1.5:landed") +
      clip("win", "length='0.21' loops='yes'", "0:line 0.07:flash 0.14:flash 0.21:next") +
      clip("close", "length='0.5'", "0:fade 0.5:closed");
  const auto callsAt = [&](std::function<double(int)> frameLength) {
    Stand stand(show);
    int lines = 0;
    react = [&](const std::string& word) {
      if (word == "landed") stand.timeline.play("win");
      // The count is raised first, so the first round runs at 1.7, the second at 0.6 and so on.
      if (word == "line") stand.timeline.setSpeed(++lines % 2 ? 1.7 : 0.6);
      if (word == "flash" && lines % 9 == 0) stand.timeline.play("close");
      // 0.15 of the 2 s is 0.3, exactly on "one", which such a start leaves out.
      if (word == "closed" && lines < 20) stand.timeline.play("spin", 0.15);
    };
    stand.timeline.play("spin");
    // The upper bound keeps a show that does not end from running forever; the check of its last
    // words then fails instead.
    for (int frame = 0; frame < 10'000 && stand.timeline.isRunning(); ++frame) stand.engine.frame(frameLength(frame));
    return heard;
  };
  const std::string calls = callsAt([](int) { return 1.0 / 120; });
  EXPECT_THAT(calls, StartsWith("start one two three landed line flash flash next line "));
  EXPECT_THAT(calls, testing::EndsWith("fade closed (close) "));
  EXPECT_EQ(callsAt([](int) { return 1.0 / 60; }), calls);
  EXPECT_EQ(callsAt([](int) { return 1.0 / 30; }), calls);
  // Every eleventh frame is a hitch of 0.4 s, long enough to hold several calls or a change of
  // clip.
  EXPECT_EQ(callsAt([](int frame) { return frame % 11 == 5 ? 0.4 : 1.0 / 60; }), calls);
}

// ---- tracks

const std::string moving = R"xml(<clip name="move" length="1">
    <track of="lamp" field="x" keys="0:0 0.5:100 1:40"/>
    <track of="lamp" field="hidden" keys="0:no 0.6:yes 0.8:no"/>
    <track of="lamp" field="alpha" keys="0:0 1:1" curve="easeIn"/>
    <event at="0.25" call="Listener.say(quarter)"/><event at="0.7" call="Listener.say(late)"/>
  </clip>)xml";

// One frame passes both events, yet each must see the fields as they are at its own moment, not at
// the frame's end. At 0.25, x is 50 and alpha 0.25^2 = 0.0625. At 0.7, x has gone 0.4 of the way
// from 100 down to 40, which is 76, alpha is 0.49, and the lamp is hidden since 0.6.
TEST(Timeline, TracksStandAtTheMomentOfEachCall) {
  Stand stand(moving);
  std::vector<std::string> seen;
  react = [&](const std::string&) {
    const Node& lamp = stand.lamp();
    seen.push_back(joined(lamp.x(), lamp.isShown() ? " shown " : " hidden ", lamp.alpha()));
  };
  stand.timeline.play("move", 0.1);
  // Playing writes the tracks at once, before a frame has run: a tenth of the clip is a fifth of
  // the way to 100.
  EXPECT_FLOAT_EQ(stand.lamp().position().x, 20);
  stand.engine.frame(1);
  EXPECT_THAT(seen, ElementsAre("50 shown 0.0625", "76 hidden 0.49"));
  EXPECT_EQ(stand.lamp().position().x, 40);
  EXPECT_EQ(stand.lamp().alpha(), 1);
  EXPECT_TRUE(stand.lamp().isShown());
}

TEST(Timeline, WritesOnlyWhenTimeMovesOrAClipIsPlayed) {
  Stand stand(moving);
  // Puts the lamp somewhere by hand and tells whether it is still there after a frame, that is,
  // whether the timeline left it alone.
  const auto placed = [&](float x) {
    stand.lamp().setPosition({x, 0});
    stand.engine.frame(0.1);
    return stand.lamp().position().x == x;
  };
  stand.timeline.play("move");
  EXPECT_FALSE(placed(7));
  stand.timeline.setSpeed(0);
  EXPECT_TRUE(placed(7));
  stand.timeline.setSpeed(1);
  stand.timeline.setEnabled(false);
  // Played while disabled, so nothing is written yet; enabling it then puts the lamp at 100
  // without a frame.
  stand.timeline.play("move", 0.5);
  EXPECT_TRUE(placed(7));
  stand.timeline.setEnabled(true);
  EXPECT_EQ(stand.lamp().position().x, 100);
  stand.engine.frame(1);
  EXPECT_FALSE(stand.timeline.isRunning());
  // A clip that has ended no longer holds its fields.
  EXPECT_TRUE(placed(7));
}

// At speed 2 a frame of 0.3 s reaches 0.6 of the clip. Speed 0, another clip and being disabled
// are all undone by rebind(), so a frame of 0.1 s then stands at 0.2 of "steps" again.
TEST(Timeline, StartsAsItsLayoutSaysAndAgainWhenRebound) {
  Stand stand(steps + pair, "clip='steps' speed='2'");
  stand.engine.frame(0.3);
  EXPECT_EQ(stand.timeline.clip(), "steps");
  EXPECT_FLOAT_EQ(static_cast<float>(stand.timeline.share()), 0.6f);
  stand.timeline.setSpeed(0);
  stand.timeline.play("pair");
  stand.timeline.setEnabled(false);
  stand.timeline.rebind();
  stand.engine.frame(0.1);
  EXPECT_EQ(stand.timeline.clip(), "steps");
  EXPECT_FLOAT_EQ(static_cast<float>(stand.timeline.share()), 0.2f);
}

// The victim is destroyed from within the call at 0.25, while the timeline is still working off
// its frame. Nothing may be logged, then or in the frames after it.
TEST(Timeline, AnEventMayDestroyWhatItLikes) {
  const std::string clips = moving + clip("end", "length='1'", "0:x 0:y");
  for (const char* victim : {"timeline", "lamp", "listener", "node", "scene"}) {
    Stand stand(clips);
    const std::string name = victim;
    react = [&](const std::string&) {
      if (name == "timeline") stand.timeline.destroy();
      if (name == "lamp") stand.lamp().destroy();
      if (name == "listener") stand.listener.destroy();
      if (name == "node") stand.node.destroy();
      if (name == "scene") stand.engine.stage().newScene();
      // Only the first word destroys; those that follow are just noted.
      react = nullptr;
    };
    stand.timeline.play("move");
    stand.engine.frame(0.3);
    // In the other cases the timeline itself is gone, so it may not be touched. Here it lives on
    // and plays a clip whose calls may have lost their listener.
    if (name == "lamp" || name == "listener") stand.timeline.play("end");
    for (int i = 0; i < 3; ++i) stand.engine.frame(0.5);
    EXPECT_THAT(stand.messages, ElementsAre()) << name;
  }
}

// ---- files

TEST(Timeline, AMistakeInAClipIsToldOnceAndLeavesOutOnlyWhatItConcerns) {
  struct Mistake {
    const char *part, *message;
  };
  // Just a piece of each message is given; its place is checked for all of them below.
  for (const auto& [part, message] : {
           Mistake{"<event at='0' call='Listener.shout'/>", "names the operation \"shout\", which Listener"},
           Mistake{"<event at='0' call='Speaker.say'/>", "names the component \"Speaker\""},
           Mistake{"<event at='0' call='nobody.Listener.say(x)'/>", "names the node \"nobody\""},
           Mistake{"<event at='0'/>", "the event has no \"call\""},
           Mistake{"<event at='9' call='Listener.say(x)'/>", "the event at 9 lies outside of the clip \"c\""},
           Mistake{"<track of='lump' field='x' keys='0:1'/>", "no node is named \"lump\""},
           Mistake{"<track of='lamp.Sprout' field='x' keys='0:1'/>", "\"lamp\" has no component \"Sprout\""},
           Mistake{"<track of='lamp' field='name' keys='0 1'/>", "\"0 1\" stands where keys belong"},
           Mistake{"<track of='lamp' field='size' keys='0:1'/>", "has no field \"size\" that a track can move"},
           Mistake{"<track of='lamp' field='x' keys='0:left'/>", "\"left\" is no value for \"x\""},
           Mistake{"<sound at='0'/>", "\"sound\" stands where a track, an event or a mark belongs"},
       }) {
    // This event follows the mistake within the same clip and must be called in both runs.
    const std::string fine = "<event at='0' call='Listener.say(fine)'/></clip>";
    Stand stand("<clip name='c' length='1'>\n" + std::string(part) + fine);
    stand.timeline.play("c");
    stand.engine.frame(1);
    // Playing the clip a second time must not repeat the message.
    stand.timeline.play("c");
    stand.engine.frame(1);
    EXPECT_THAT(stand.messages, ElementsAre(AllOf(StartsWith("test.xml:2: "), HasSubstr(message)))) << part;
    EXPECT_EQ(heard, "fine (c) fine (c) ");
  }
}

// The first file of the example holds the clips and the second the layout. Both are loaded under
// the name "alert", and the log listens from before that, so any complaint about the documented
// example fails the test.
TEST(Timeline, TheExampleOfTheReferenceWorks) {
  std::vector<std::string> messages;
  LogListener log([&](LogLevel, const std::string& text) { messages.push_back(text); });
  Engine engine;
  const auto examples = formatExamples("clips");
  ASSERT_EQ(examples.size(), 2u);
  engine.content().load("box", std::make_unique<Files>(std::map<std::string, std::string>{
                                   {"alert.clips.xml", examples[0]}, {"alert.layout.xml", examples[1]}}));
  Node& alert = loadLayout(engine.stage().scene(), "alert", "box");
  // Already seen before the first frame, as loading starts the clip and writes its tracks.
  EXPECT_FLOAT_EQ(alert.scale().x, 0.8f);
  engine.frame(0.5);
  EXPECT_EQ(alert.get<Timeline>()->clip(), "wait");
  engine.frame(0.25);
  EXPECT_FLOAT_EQ(alert.child(0).angles().z, 90);

  // The copy has to move its own child: at half of "wait" that stands at 180 degrees, while the
  // original keeps its 90.
  Node& copy = copyOf(alert);
  copy.get<Timeline>()->play("wait", 0.5);
  EXPECT_FLOAT_EQ(copy.child(0).angles().z, 180);
  EXPECT_FLOAT_EQ(alert.child(0).angles().z, 90);
  EXPECT_THAT(messages, ElementsAre());
}

}  // namespace
