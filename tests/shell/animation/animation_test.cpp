/*
 * Checks the sprite animations by running frames of chosen lengths and noting which picture a
 * sprite shows after each. load puts nodes from a small layout on the stage next to an atlas with
 * a0, a1, a2 and b, and pass turns a number of frames into a text such as "a0 a1 ". Callbacks and
 * messages are gathered in one global text, heard, so their order and number can be compared too.
 * The later fixtures build on this one for sprite groups and for chains of stages.
 */
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "shell/animation/ani_controller.h"
#include "shell/animation/animation.h"
#include "shell/animation/group_animation_player.h"
#include "shell/animation/sprite_animation_controller.h"
#include "shell/animation/sprite_animation_loop.h"
#include "shell/animation/ui_sprite_animation_event.h"
#include "shell/animation/ui_sprite_animation_timer.h"

#include <gmock/gmock.h>

namespace {

std::string heard;

// Takes messages and calls, and writes them down.
struct Ear : Component {
  // Makes hear callable by its name, as the layouts below do.
  static void describe(ClassTable<Ear>& table) { table.operation("hear", &Ear::hear); }
  void hear(std::string what) { heard += what; }
};

struct AnimationTest : testing::Test {
  AnimationTest() {
    // The types must be known before a layout that names them is loaded, also by fixtures that
    // load one as a member.
    registerAnimation();
    registerComponent<Ear>("Ear");
    // The text is global and would still hold what the previous test heard.
    heard.clear();
  }
  Engine engine;

  // The atlas "abc" has the pictures a0, a1, a2 and b; what follows stands in a layout.
  Node& load(const std::string& nodes) {
    const std::string atlas = R"(<pictures><picture name="a0" size="8 8"/><picture name="a1" size="8 8"/>
        <picture name="a2" size="8 8"/><picture name="b" size="8 8"/></pictures>)";
    engine.content().load("box", std::make_unique<Files>(std::map<std::string, std::string>{
                                     {"abc.pictures.xml", atlas}, {"page.layout.xml", "<node>" + nodes + "</node>"}}));
    return loadLayout(engine.stage().scene(), "page", "box");
  }
  static std::string picture(const Node& page, const char* node) {
    return page.findDescendant(node)->get<Sprite>()->picture();
  }
  // What a sprite shows after each of so many frames.
  std::string pass(const Node& page, const char* node, int frames, double seconds) {
    std::string seen;
    // A sprite without a picture adds only the space, so gaps in the expected texts mean an empty
    // sprite.
    for (int i = 0; i < frames; ++i) engine.frame(seconds), seen += picture(page, node) + " ";
    return seen;
  }
};

TEST_F(AnimationTest, ASpriteTellsOfEachPassAndPicture) {
  Node& page = load(R"(<node name="s"><Sprite/><UISpriteAnimation prefix="a" rate="25" passes="1"/></node>)");
  auto& animation = *page.findDescendant("s")->get<UISpriteAnimation>();
  animation.onChangeSprite = [&](int place, const std::string& name) { heard += std::to_string(place) + name + " "; };
  animation.onPlayFinish = [&] { heard += animation.isPlaying() ? "end " : "late"; };
  engine.frame(0.5);
  // At 25 pictures a second one lasts 0.04 seconds, so this frame covers the whole pass. The first
  // picture is not reported as a change, and the animation still counts as playing while the end
  // is told.
  EXPECT_EQ(heard, "1a1 2a2 end ");
  EXPECT_EQ(picture(page, "s"), "a2");
  animation.ResetToBeginning();
  EXPECT_EQ(pass(page, "s", 3, 0.04), "a0 a1 a2 ");
}

TEST_F(AnimationTest, AnEventAnimationSendsItsMessageAfterEachPass) {
  Node& page = load(R"(<node name="ear"><Ear/></node><node name="s"><Sprite/>
      <UISpriteAnimationEvent prefix="a" rate="25" onFinished="ear" onFinishedMethod="hear" onFinishedArgs="!"/></node>)");
  auto& animation = *page.findDescendant("s")->get<UISpriteAnimationEvent>();
  engine.frame(0.3);
  // Three pictures take 0.12 seconds, so two passes end within 0.3.
  EXPECT_EQ(heard, "!!");
  // A method that the receiver lacks, and later a receiver that is gone, must pass without a
  // message.
  animation.onFinishedMethod = "nobody";
  engine.frame(0.3);
  page.findDescendant("ear")->destroy();
  engine.frame(0.3);
  EXPECT_EQ(heard, "!!");
}

TEST_F(AnimationTest, ATimedAnimationFollowsItsScript) {
  Node& page = load(R"(
      <node name="s"><Sprite/><UISpriteAnimationTimer prefix="a">
        <PlayInfoList><one duration="1" spriteBegin="0" spriteEnd="3" beginTime="0.2"/></PlayInfoList></UISpriteAnimationTimer>
      </node>
      <node name="twice"><Sprite/><UISpriteAnimationTimer prefix="a" passes="1"><PlayInfoList>
        <steps duration="0.4" spriteBegin="0" spriteEnd="1" playCount="2"/><none duration="0.1" spriteBegin="-1" spriteEnd="-1"/>
        <last duration="0.1" spriteBegin="2" spriteEnd="2"/></PlayInfoList></UISpriteAnimationTimer></node>)");
  engine.frame(0.02);
  engine.frame(0.02);
  // A picture stands for 0.2 seconds, the last one until the end. There is no a3: the one before it stays.
  EXPECT_EQ(pass(page, "s", 11, 0.1), "a0 a1 a1 a2 a2 a2 a2 a2 a2 a0 a0 ");
  // Its script has long ended by now: 0.4 + 0.1 + 0.1 seconds. The last picture stays.
  EXPECT_EQ(picture(page, "twice"), "a2");
  auto& twice = *page.findDescendant("twice")->get<UISpriteAnimationTimer>();
  EXPECT_FALSE(twice.isPlaying());
  engine.frame(0.02);
  twice.Play();
  // The first part spreads two rounds of a0 and a1 over its 0.4 seconds, 0.1 for each picture. The
  // part from -1 to -1 then empties the sprite for 0.1 seconds, which is the gap in the text,
  // before a2 comes and stays.
  EXPECT_EQ(pass(page, "twice", 7, 0.1), "a1 a0 a1  a2 a2 a2 ");
}

TEST_F(AnimationTest, ALoopRunsRoundOrBackAndForth) {
  Node& page = load(R"(<node name="round"><Sprite/><SpriteAnimationLoop spriteName="a" fps="10"/></node>
      <node name="way"><Sprite/><SpriteAnimationLoop spriteName="a" fps="10" type="PingPong"/></node>)");
  // A picture is due after 0.1 seconds. The second frame reaches 0.14 and shows a0; the 0.04 left
  // over are lost, so the third stays at 0.07 and the fourth moves on. Kept, they would have
  // brought a1 in the third.
  EXPECT_EQ(pass(page, "round", 6, 0.07), " a0 a0 a1 a1 a2 ") << "the rest of the time is dropped";
  // The loop has been running in the frames above; starting it again empties the sprite and begins
  // from the first picture.
  page.findDescendant("way")->get<SpriteAnimationLoop>()->StartAnimation();
  EXPECT_EQ(picture(page, "way"), "");
  // A frame moves by one picture even when it is long enough for two, and the pictures at both
  // ends are shown twice as the direction turns.
  EXPECT_EQ(pass(page, "way", 8, 0.25), "a0 a1 a2 a2 a1 a0 a0 a1 ");
  page.findDescendant("way")->get<SpriteAnimationLoop>()->setPrefix("b");
  EXPECT_EQ(pass(page, "way", 1, 0.25), "b ") << "from the end of a shorter list";
}

struct GroupTest : AnimationTest {
  // The player lists no sprites: it works on the child nodes, counted from 0. This member is
  // filled after the base has registered the types.
  Node& page = load(R"(<GroupAnimationPlayer prefix="a" framesPerSecond="10"/>
      <node name="one"><Sprite/></node><node name="two"><Sprite/></node>)");
  GroupAnimationPlayer& group = *page.get<GroupAnimationPlayer>();
};

TEST_F(GroupTest, ShowsTheSameOnAllItsSprites) {
  EXPECT_EQ(pass(page, "one", 2, 1), "  ") << "it waits";
  group.Play();
  EXPECT_EQ(pass(page, "one", 3, 1), "a1 a2 a0 ") << "one picture a frame until the rate is set";
  // From here the rate of the layout holds, 0.1 seconds a picture, so a frame of 0.11 moves one
  // on.
  group.ResetToBeginning();
  EXPECT_EQ(pass(page, "two", 4, 0.11), "a1 a2 a0 a1 ");
  // The names become b, b, a2. The group stood at index 1, so a2 comes next and then the two new
  // ones.
  group.SetSpriteName({"b", "b"});
  EXPECT_EQ(pass(page, "two", 3, 0.11), "a2 b b ") << "too few new names leave the rest";
}

TEST_F(GroupTest, TellsOfEachPassBeforeItGoesOn) {
  // A pass now runs from a1 to a2.
  group.idxFrom = 1;
  group.next = [&] { heard += picture(page, "one") + std::to_string(group.index()) + " "; };
  group.ResetToBeginning();
  group.Play();
  engine.frame(0.75);
  // 0.75 seconds make seven steps, and every second one ends a pass, which gives three calls. In
  // the callback the index is already back at 1 while the sprites still show a2.
  EXPECT_EQ(heard, "a21 a21 a21 ");
  group.passes = 1;
  // After the last pass the group has stopped before it tells of it, unlike UISpriteAnimation,
  // which still counts as playing then.
  group.next = [&] { heard += group.isPlaying() ? "goes on" : "stands"; };
  // The first picture and its space are cut off; only what follows is compared.
  EXPECT_EQ(pass(page, "one", 3, 0.21).substr(3), "a2 a2 ");
  EXPECT_EQ(heard, "a21 a21 a21 stands");
}

TEST_F(GroupTest, HandlesItsSpritesOneByOne) {
  group.SetPos(1, {7, 0, 0});
  group.spriteAlpha(1, 0.5f);
  group.closeSprite(1);
  // Indexes outside the group, here 9 and -1, are passed over and count as inactive.
  group.activeSprite(9);
  EXPECT_TRUE(group.spriteActive(0));
  EXPECT_FALSE(group.spriteActive(1) || group.spriteActive(-1));
  // Position and alpha in one sum: 7 + 0.5.
  EXPECT_EQ(page.child(1).x() + page.child(1).alpha(), 7.5f);
  group.Play();
  group.HideAll();
  // Hiding leaves an alpha of 0.003, not zero; other tests below look for the same value.
  EXPECT_EQ(page.child(1).alpha(), 0.003f);
  group.Play();
  group.Close();
  // Close, unlike HideAll, takes the nodes themselves out of sight.
  EXPECT_FALSE(group.isPlaying() || page.child(0).isShown());
}

TEST_F(AnimationTest, SymbolsThatWonPlayTheirFramesAndVanish) {
  // The clip loops every 0.1 seconds and its event calls SetSpriteName, which moves the frames on.
  // spriteName holds one pattern per symbol: 0 gives a0, a1 and so on, 1 gives b0, b1.
  Node& page = load(R"(
      <Timeline><clips><clip name="win" length="0.1" loops="yes"><event at="0.1" call="page.SpriteAnimationController.SetSpriteName"/></clip></clips></Timeline>
      <SpriteAnimationController animator="page" aniName="win" spriteName="a{0} b{0}" freeSpriteName="free{0:00}" finalIDX="2" stopIDX="4"/>
      <node name="sprites"><node name="x"><Sprite picture="old"/></node><node name="y"><Sprite/></node><node name="z"><Sprite picture="old"/></node></node>)");
  auto& controller = *page.get<SpriteAnimationController>();
  // One symbol per sprite: none for x, the second for y, and nothing said about z.
  controller.PlayAni({-1, 1}, 0);
  EXPECT_EQ(picture(page, "y"), "b0");
  // The number stops at finalIDX, 2. The atlas has no b1 or b2; picture gives the name that was
  // set.
  EXPECT_EQ(pass(page, "y", 6, 0.1), "b0 b1 b2 b2 b2 b2 ");
  EXPECT_EQ(picture(page, "x") + picture(page, "z"), "oldold");
  EXPECT_EQ(page.findDescendant("x")->alpha(), 0.003f);
  // The 1 chooses the free names, so symbol 0 shows free00. Symbol 5 has no pattern, and the
  // fourth entry has no sprite to go to.
  controller.PlayAni({0, 5, -1, 0}, 1);
  EXPECT_EQ(picture(page, "x") + picture(page, "y"), "free00b2") << "a symbol without frames stays as it is";
  EXPECT_EQ(page.findDescendant("z")->alpha(), 0.003f);
}

struct ChainTest : AnimationTest {
  const std::string stages = R"(
      <node name="ear"><Ear/></node><node name="last"/>
      <node name="ani_sprAnis"><node name="x"><Sprite/><UISpriteAnimation prefix="a" rate="25"/></node>
        <node name="y"><Sprite/><UISpriteAnimation prefix="{y}" rate="25" enabled="no"/></node></node>)";
  Node& start(std::string controller, const std::string& y = "a") {
    std::string nodes = controller + stages;
    nodes.replace(nodes.find("{y}"), 3, y);
    Node& page = load(nodes);
    auto& chain = *page.get<AniController>();
    // InitLion comes before Open, which starts the chain.
    chain.InitLion();
    chain.Open();
    return page;
  }
  const std::string logo = "<AniController change='a1 a2' finalSpr='last' end='ear.Ear.hear(end)'/>";
};

TEST_F(ChainTest, ALogoEndsTwoSecondsAfterItsLastPicture) {
  Node& page = start(logo);
  EXPECT_EQ(page.findDescendant("y")->alpha(), 0.003f);
  // y begins only once x has reached a1, the first name in change.
  EXPECT_EQ(pass(page, "y", 4, 0.04), "a0 a0 a1 a2 ");
  EXPECT_EQ(page.findDescendant("last")->alpha(), 0.003f);
  engine.frame(1.81);
  EXPECT_EQ(page.findDescendant("last")->alpha(), 1);
  EXPECT_EQ(heard, "");
  // 1.81 + 0.21 seconds pass the two seconds after a2; the final sprite came into sight before
  // that. The long frame afterwards shows that the end is called once.
  engine.frame(0.21);
  engine.frame(5);
  EXPECT_EQ(heard, "end");
}

TEST_F(ChainTest, ALogoEndsWhateverHappensToItsPictures) {
  struct Case {
    const char *change, *secondStage;
    double frame;
  };
  // In turn: frames longer than a whole pass, names that never appear, a second stage without
  // pictures, one that never reaches a2, and fewer names than stages.
  for (const auto& [change, second, frame] : {Case{"a1 a2", "a", 1}, Case{"a9 a9", "a", 0.02}, Case{"a1 a2", "missing", 0.02},
                                              Case{"a1 a2", "b", 0.02}, Case{"a1", "a", 0.02}}) {
    SCOPED_TRACE(joined(change, " ", second, " ", frame));
    Node& page = start(joined("<AniController change='", change, "' end='ear.Ear.hear(end)'/>"), second);
    for (double time = 0; time < 5; time += frame) engine.frame(frame);
    // Takes the text and empties it for the next case. An end called twice would read "endend".
    EXPECT_EQ(std::exchange(heard, ""), "end");
    // Otherwise this chain would run on beside the next one.
    page.destroy();
  }
}

TEST_F(ChainTest, TheStarBeginsAnewOneStageInSightAtATime) {
  Node& page = start(R"(<star_AniController change="a1 a1"/>)");
  std::string seen;
  for (int i = 0; i < 11; ++i) {
    engine.frame(0.02);
    for (const char* stage : {"x", "y"}) seen += page.findDescendant(stage)->alpha() == 1 ? stage : "";
  }
  // Eleven letters for eleven frames: exactly one stage is in sight after each. Once y has had its
  // turn, x begins again.
  EXPECT_EQ(seen, "xxyyyxxxyyy");
}

}  // namespace
