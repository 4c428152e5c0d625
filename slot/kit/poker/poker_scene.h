// The scene of a video-poker machine. It joins table, draw and the rule of auto-spin to the kit and to the bar, which
// is its own: a payout button takes the place of the main button between deal and draw.
#pragma once

#include "slot/kit/scene/slot_scene.h"

class PokerData;
class PokerDraw;
class PokerTable;
class StopOnHand;

class PokerScene : public SlotScene {
public:
  static void describe(ClassTable<PokerScene>& table);

  PokerData& cards() const;
  PokerTable& table() const;
  PokerDraw& draw() const;

protected:
  void afterBar() override;
  void afterLobby() override;
  void startRound(const JSON& entry) override;

private:
  bool countRound();

  Ref<PokerDraw> pokerDraw_;
  Ref<StopOnHand> stopOnHand_;
};

// What all poker machines say, in the player's language.
TextTable pokerTexts();

void registerPoker();
