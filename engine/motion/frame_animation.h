// Shows pictures one after the other, on the sprite of its node or on several at once.
//
// The pictures are a list, or all whose names begin with a prefix, sorted by name; of an atlas without a prefix, all. It
// plays from the start unless its layout says otherwise, and begins anew after each pass. One picture alone stands
// still. Every picture passed is reported, also when a long frame passes several: what follows an animation often waits
// for one certain picture.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/sprite.h"
#include "engine/layouts/action.h"

class FrameAnimation : public Component {
public:
  struct Frame {
    AtlasPtr atlas;  // none: the sprite's own
    std::string picture;
    static void describe(RecordTable<Frame>& table);
  };
  using Frames = std::vector<Frame>;
  enum class Steps { Frames, Fixed, Calls };  // moved by time in each frame, in each fixed step, or only by `advance`
  enum class AtEnd { Hold, First, Hide };     // what stays after the last pass

  static void describe(ClassTable<FrameAnimation>& table);

  std::vector<Ref<Sprite>> sprites;
  double rate = 30;        // pictures a second; 0 for one in each step
  int restartAt = 0;       // the picture at which every further pass begins
  int passes = 0;          // how many there are; 0 for no end
  AtEnd atEnd = AtEnd::Hold;
  bool fits = false;       // each picture gives the sprites its own size
  Steps steps = Steps::Frames;
  bool restartOnShow = false;

  // Called at the end of each pass. The next picture and whether it goes on are settled by then, unless `endsFirst` is
  // set. What the call starts stays started.
  Actions end;
  bool endsFirst = false;
  Event<int, const std::string&> passed;  // the place and name of a picture that has just been shown

  const std::string& prefix() const { return prefix_; }
  // Looks for its pictures anew, also when it is the same. Another one takes the place of a list.
  void setPrefix(std::string prefix);
  const std::optional<Frames>& list() const { return list_; }
  void setList(std::optional<Frames> list);  // counts before the prefix; an empty one shows nothing
  const Frames& frames();                    // what it plays

  bool isPlaying() const { return playing_; }
  void setPlaying(bool playing);
  void play() { setPlaying(true); }
  void pause() { setPlaying(false); }
  void restart();  // shows the first picture; plays only if it did
  void advance();  // to the next picture

  int index() const { return index_; }

  void created() override;
  void nodeShown() override;
  void step() override;
  void fixedStep() override;

protected:
  // For kinds of their own, which tell others besides.
  virtual void tellEnd() { end(); }
  virtual void tellPassed(int place, const std::string& picture) { passed(place, picture); }
  void show(const Frame& frame);

private:
  Frames findFrames() const;
  void showFirst();
  void move(double seconds);
  void endPass();
  void finish();

  std::string prefix_;
  std::optional<Frames> list_;
  std::optional<Frames> frames_;  // found when they are first needed
  int index_ = 0, pass_ = 0;
  double gathered_ = 0;  // time towards the next picture
  bool playing_ = true;
  int starts_ = 0;       // tells whether the end call has started it again
};

std::span<const char* const> choiceNames(FrameAnimation::Steps);
std::span<const char* const> choiceNames(FrameAnimation::AtEnd);

// A word is the name of a picture; an element can name the atlas as well.
template <> struct FieldCodec<FrameAnimation::Frame> {
  static bool read(const DataValue& data, FrameAnimation::Frame& into, const FieldScope& scope);
};
