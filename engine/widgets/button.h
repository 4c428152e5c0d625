// A touch area that shows how it is handled.
//
// Each of its states has a colour and a picture, which its sprite takes at once. Its label is tinted by as much as the
// colour differs from that of the normal state. By default a pressed button is darker and a disabled one half as
// bright.
//
// How it looks and whether it works are two things: a grey button may work (`setState`), one that is switched off may
// look like all others (`setEnabled`). `setUsable` changes both. While it looks disabled, handling doesn't change that.
#pragma once

#include "engine/sound/sound_source.h"
#include "engine/widgets/touch_area.h"

class Label;
class Sprite;

class Button : public TouchArea {
public:
  enum State : int { Normal, Hover, Pressed, Disabled };
  // What is left out comes from the normal state, and there from the sprite.
  struct Look {
    std::optional<Colour> colour;
    std::string picture;
    static void describe(RecordTable<Look>& table) {
      table.member("colour", &Look::colour).member("picture", &Look::picture);
    }
  };

  static void describe(ClassTable<Button>& table);

  // The sprite and the label that it changes; unless set, the sprite on its own node and no label.
  Ref<Sprite> sprite;
  Ref<Label> label;
  // What a click sounds like; nothing unless set.
  SoundPtr sound;

  State state() const { return state_; }
  void setState(State state);
  // Is told of each new state, after the look has changed.
  Hook<void(State)> stateChanged;

  const Look& look(State state) const { return looks_[state]; }
  void setLook(State state, Look look);
  Colour colour(State state) const;
  void setColour(State state, Colour colour) { setLook(state, {colour, looks_[state].picture}); }
  void setPicture(State state, std::string picture) { setLook(state, {looks_[state].colour, std::move(picture)}); }

  void setUsable(bool usable);

  void created() override;

protected:
  void touchMoved(const Touch& touch) override;
  void touchClicked(const Touch&) override;
  void handlingChanged() override;

private:
  template <State state> const Look& lookOf() const { return looks_[state]; }
  template <State state> void setLookOf(Look look) { setLook(state, std::move(look)); }
  void apply();

  std::array<Look, 4> looks_;
  Colour labelColour_, tinted_;  // the label's own, and what became of it
  State state_ = Normal;
  bool left_ = false;  // the finger has slid off it
};
