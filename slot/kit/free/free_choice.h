// The panel on which the player chooses a kind of free games, after a spin whose reply has a "nextMode".
//
// Only the first choice counts, be it a press, auto-spin's or the countdown's, which stands still without a network.
// The choice goes to the server as a spin without a bet, and the reply brings the free games. A replay asks nobody: it
// shows the kind that was recorded.
//
// Each of its `options` is a node whose button calls `choose` with its place. Its child "taken" is shown on the chosen
// one, while the others fade.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class Label;
class SlotScene;

class FreeChoice : public Component {
public:
  static void describe(ClassTable<FreeChoice>& table);

  Event<> opens;  // after auto-spin has had its turn, so a listener may still choose

  void Install(SlotScene& scene) { scene_ = &scene; }
  // Opens it, and ends when the game's data has the free games; after a failure, never. It stays until it is closed.
  Routine ask();
  void choose(int option);
  void close() { node().hide(); }
  bool isWaiting() const { return node().isShown() && chosen_ < 0; }

private:
  void open();
  void chooseForAutoSpin();
  Routine countDown();
  void tellTime(int left);
  bool accept(const JSON& reply);

  std::vector<Ref<Node>> options_;
  Ref<Label> countdown_;       // without one, the line above the bar counts
  int resetTime_ = 10;         // seconds
  int timeOutSelect_ = 0;      // unless the theme has a "defaultFreeGame"
  double takenSeconds_ = 0.9;  // from the choice to the request
  bool inReplays_ = true;      // else a replay passes it over

  SlotScene* scene_ = nullptr;
  int chosen_ = -1;
};
