// Packed content must look and sound like the folder that it was made from.
#include "engine/packer/packer.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"
#include "engine/sound/sounds.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;

namespace {

const PackedFiles room{
    {"main.layout.xml", R"(<node>
       <node size="40 20"><Sprite picture="red"/></node>
       <node at="50 0" size="10 10"><Sprite picture="spin_000"/></node>
       <node at="70 0" size="10 10"><Sprite picture="spin_002"/></node>
     </node>)"},
    {"shapes.pictures.xml", R"(<pictures>
       <recipe name="tile"><box fill="{colour}" radius="4"/></recipe>
       <picture name="red" like="tile" colour="#ff0000" size="40 20" border="3 4 5 6"/>
       <picture name="spin" like="tile" colour="#0000ff to #00ff00" size="10 10" frames="3"/>
     </pictures>)"},
    {"noises.sounds.xml", "<sounds><sound name='beep' length='0.25'><tone pitch='A4' length='0.2'/></sound></sounds>"},
};

struct PackerTest : testing::Test {
  Engine engine;
  // Declared before the listener that writes to it, so it is built earlier and destroyed later.
  std::vector<std::string> messages;
  LogListener listener{[this](LogLevel, const std::string& text) { messages.push_back(text); }};

  // A window in which the pictures are drawn as finely as the packer draws them.
  Image show() {
    // The middle of this size is the pixel (1280, 720), where the red picture lies.
    engine.screen().resize(2560, 1440);
    Node& main = loadLayout(engine.stage().newScene(), "main", "room");
    EXPECT_EQ(main.childCount(), 3);
    return engine.screen().capture();
  }
  // Leaves the recipes loaded as "room", so a show() right after it draws them and not the
  // finished files.
  PackedFiles finished(const PackedFiles& files) {
    engine.content().load("room", std::make_unique<Files>(files));
    return finishedFiles("room");
  }
};

TEST_F(PackerTest, FinishedFilesShowAndSoundLikeTheirRecipes) {
  const PackedFiles packed = finished(room);
  // The recipes themselves must be gone: the sound has become a wave, the pictures one atlas with
  // its description.
  EXPECT_THAT(packed, ElementsAre(Key("beep.wav"), Key("main.layout.xml"), Key("shapes.json"), Key("shapes.png")));
  const Image drawn = show();
  // Makes sure that something was drawn, as two empty images would be equal too.
  EXPECT_EQ(drawn.at(1280, 720)[0], 255);
  // Read before the packed files are loaded under the same name, after which find answers from
  // those.
  const double seconds = engine.sounds().find("beep", "room")->seconds;

  engine.content().load("room", std::make_unique<Files>(packed));
  EXPECT_EQ(show().pixels, drawn.pixels);
  const PicturePtr red = engine.pictures().find("red", "room");
  EXPECT_EQ(red->size, (Vec2{40, 20}));
  // The recipe's border is "3 4 5 6", and its fourth number is the top.
  EXPECT_EQ(red->border.top, 6);
  EXPECT_THAT(engine.pictures().atlas("shapes", "room")->names("spin"), ElementsAre("spin_000", "spin_001", "spin_002"));
  EXPECT_DOUBLE_EQ(engine.sounds().find("beep", "room")->seconds, seconds);
  // Covers both rounds: neither the recipes nor the packed files may log a message while they load
  // and show.
  EXPECT_THAT(messages, IsEmpty());
}

TEST_F(PackerTest, ArchivesHoldWavesInHalfTheRoomAndGiveThemBackUnchanged) {
  // The length is given because the bytes begin with a zero, at which a plain literal would end.
  // Nine is odd, so the content does not divide into pairs of bytes and must still come back
  // whole.
  const std::string beep = finished(room).at("beep.wav"), loudest("\x00\x80\xff\x7f\x00\x80\xff\x7f!", 9);
  const std::string archive = makeArchive({{"beep.wav", beep}, {"loudest.wav", loudest}});
  // Stricter than it looks, since the archive holds the second wave as well.
  EXPECT_LT(archive.size(), beep.size() / 2);
  const auto bundle = Bundle::fromMemory(archive, "room");
  EXPECT_THAT(bundle->files(), ElementsAre("beep.wav", "loudest.wav"));
  EXPECT_EQ(bundle->read("beep.wav"), beep);
  EXPECT_EQ(bundle->read("loudest.wav"), loudest);
}

}  // namespace
