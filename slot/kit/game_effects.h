// What a game adds to the kit where no setting can say it. Its class derives from this one and stands on the scene's
// node "gameEffects". Unless overridden, a hook does nothing of its own.
//
// Within each group the hooks stand in the order in which they are called. The kit waits for those that are routines.
#pragma once

#include "engine/nodes/component.h"
#include "slot/kit/reply/spin_data.h"
#include "slot/kit/settings/game_settings.h"

class SlotScene;
class Sprite;
struct ReelStop;

class GameEffects : public Component {
public:
  // ---- the machine
  virtual void Install(SlotScene& scene) { scene_ = &scene; }
  // The player sits down, or a replay begins or ends: nothing of an earlier round may be left.
  virtual void reset() {}
  virtual void betChanged(int /*level*/) {}

  // ---- questions about symbols and prizes
  // Whether a column reel shows this symbol of its strip, or passes over it. Parser and reel both ask.
  virtual bool shows(int /*reel*/, int /*symbol*/) const { return true; }
  // The picture of a symbol. Reels ask anew when they change between base game and free games.
  virtual std::string pictureOf(int symbol) const { return symbolPicture(symbol); }
  // Whether one of the "drops" plays its frames when it lands on this cell, or stands still at once.
  virtual bool dropMoves(int /*cell*/) const { return true; }
  // Whether a picture of the game's own stands on this cell. The show then frames it, but moves no symbol there.
  virtual bool standsOn(int /*cell*/) const { return false; }
  // Moves the symbol of a lit cell, for a prize on so many reels, or leaves that to the kit.
  virtual bool moveLit(Sprite& /*sprite*/, int /*symbol*/, int /*reels*/) { return false; }
  // The seconds after which the cells of a prize go dark again; 0: they stay lit until the next.
  virtual double litTime() const { return 0; }
  // What the bar says of a prize; without a text, the kit's own for lines and scatters.
  virtual std::string prizeText(const SlotData::Prize& /*prize*/) const { return {}; }

  // ---- the roll
  // It is planned, and nothing moves yet.
  virtual void changePlan(std::vector<ReelStop>& /*plan*/, const SpinData& /*spin*/) const {}
  virtual Routine beforeRoll() { co_return; }
  // What a reel rolls on in the current spin, if that differs from the theme's strip. Its length must stay.
  virtual void changeStrip(int /*reel*/, std::vector<int>& /*strip*/) const {}
  // The reels run in any spin; the time until their stops counts from its end.
  virtual Routine beforeStops() { co_return; }
  // The stops wait for this clip too: the one that the settings name for the spin's "hook", or "wildReveal".
  virtual Routine whileRolling(std::string clip);
  virtual void reelLanded(int /*reel*/) {}

  // ---- after a plate, which is still the current one
  // Turns it into the spin's `changed` one, between their two shows.
  virtual Routine changePlate() { co_return; }
  virtual Routine beforeRespin() { co_return; }
  // The spin has won nothing, and the round ends.
  virtual Routine afterLoss() { co_return; }
  virtual void roundOver() {}

  // ---- free games
  // Before each of them but one that the player has just chosen; the plate that was shown is still the current one.
  virtual Routine beforeFreeSpin() { co_return; }
  // The board that tells how many were won is still to come.
  virtual Routine beforeFreeBoard() { co_return; }
  // Behind the cover, just before the plate changes its look.
  virtual void freeGamesBegin() {}
  // That board has gone.
  virtual Routine beforeFirstFreeSpin() { co_return; }
  // The card for a further set of so many has sprung up, still without their number.
  virtual Routine beforeNextSet(int /*added*/) { co_return; }
  virtual Routine beforeFreeTotal() { co_return; }
  // Behind the cover again.
  virtual void freeGamesEnd() {}

protected:
  SlotScene& scene() const { return *scene_; }

private:
  SlotScene* scene_ = nullptr;
};
