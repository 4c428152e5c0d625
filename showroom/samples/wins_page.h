// The page "wins": each celebration, and the ways to end it.
#pragma once

#include "engine/layouts/component_class.h"
#include "engine/nodes/node.h"

class EffectManager;
class WinEffectController_card;

class WinsPage : public Component {
public:
  static void describe(ClassTable<WinsPage>& table);

  // ---- for the buttons
  void start(int level);         // 1 to 4
  void startUpright(int level);  // as in a game that is shown upright on a turned screen
  void replay();                 // a super win that has been seen before
  void showCard();
  void stop();
  void close(bool rightNow);

  void shown() override;
  void hidden() override;

private:
  void celebrate(int level, bool upright, bool isReplay);
  void turn(bool upright);

  Ref<Node> ends_;  // the buttons for a celebration that runs
  Ref<WinEffectController_card> winCard_;
  Ref<EffectManager> effect_;
  Ref<Node> top_;  // the top bar, while another one stands in for it
};
