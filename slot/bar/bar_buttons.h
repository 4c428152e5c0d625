// The buttons of the control bar, and which of them work when.
//
// Spin, stop and take share one place: the one that is shown is the next thing to do. A stop button that would do nothing
// is grey. A bar of a game's own may lack any of the other buttons.
#pragma once

#include "slot/bar/bar_part.h"
#include "slot/bar/bar_state.h"

class Button;
class Tween;

class BarButtons : public BarPart {
public:
  static void describe(ClassTable<BarButtons>& table);

  enum class Phase { Ready, Running, Take };

  void enter(BarState state);  // the phase of that state, if it begins one
  Phase phase() const { return phase_; }
  void refresh();  // the play type, the info window or the replay has changed

  void offerGamble();
  void withdrawGamble(bool atOnce);
  void setAddAndLess(bool usable);
  Button& spinButton() const { return *spin_btn_; }

  void step() override;

private:
  void gambleMoved();

  Ref<Button> spin_btn_, stop_btn_, take_btn_, gamble_btn_;
  Ref<Button> bet_btn_, maxbet_btn_, addBet_btn_, lessBet_btn_, auto_btn_, info_btn_;
  Ref<Node> spinRunlight_ani_;  // invites a player who waits
  Ref<Tween> gambleTween_;      // from behind the main button to its own place
  // The pictures of the main button.
  std::string spinPicture_, heldPicture_, backPicture_, stopPicture_, stopAutoPicture_;

  Phase phase_ = Phase::Ready;
  double deafFor_ = 0;  // seconds for which a press on stop would have done nothing
};
