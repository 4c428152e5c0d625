// A player who sits at a video-poker machine.
#pragma once

#include "slot/bar/slot_button_auto_ui.h"
#include "slot/kit/poker/poker_draw.h"
#include "slot/kit/poker/poker_scene.h"
#include "slot/kit/poker/poker_table.h"
#include "tests/support/machine_test.h"

class PokerTest : public MachineTest {
protected:
  static constexpr const char* spinRoute = "slotGame.macHandler.spin";

  PokerScene& poker() const { return dynamic_cast<PokerScene&>(scene()); }
  const PokerData::Hand& hand() const { return poker().cards().currentData; }
  std::string textOf(const char* name) const { return scene().node().findDescendant(name)->get<Label>()->text(); }

  void deal(const std::string& sample) {
    spin(sample);
    await([this] { return shown("payoutBtn"); });
  }
  // With the holds that the machine suggests, up to the take.
  void win(const std::string& sample) {
    deal(sample);
    tap("payoutBtn");
    awaitBar(BarState::GAME_END);
  }
  void startAuto(int tempo) {
    bar().ClickAuto();
    bar().autoUI->ClickTempo(tempo);
    bar().autoUI->ClickStart();
  }
};
