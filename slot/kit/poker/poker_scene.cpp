/*
 * Connects the parts of a video-poker machine once bar and lobby are ready. It replaces words of
 * the bar, installs the draw and the auto-spin rule, and hooks into the round to count wins and
 * steady the frames. Its accessors give the other poker classes the scene's data and plate in
 * their poker types.
 */
#include "slot/kit/poker/poker_scene.h"

#include "shell/root/global.h"
#include "shell/root/qor_tool.h"
#include "slot/bar/slot_button_auto.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/info/slot_game_info_ui.h"
#include "slot/kit/poker/poker_card.h"
#include "slot/kit/poker/poker_draw.h"
#include "slot/kit/poker/poker_table.h"
#include "slot/kit/poker/stop_on_hand.h"
#include "slot/kit/round/slot_round.h"

void PokerScene::describe(ClassTable<PokerScene>& table) {
  table.base<SlotScene>().field("pokerDraw", &PokerScene::pokerDraw_).field("stopOnHand", &PokerScene::stopOnHand_);
}

// The cast throws std::bad_cast if the layout gives the scene data that are not PokerData; table()
// does the same for the plate.
PokerData& PokerScene::cards() const { return dynamic_cast<PokerData&>(data()); }
PokerTable& PokerScene::table() const { return dynamic_cast<PokerTable&>(plate()); }
PokerDraw& PokerScene::draw() const { return *pokerDraw_; }

// The bar speaks of hands here, in place of spins and lines.
void PokerScene::afterBar() {
  SlotScene::afterBar();
  const JSON words = JSON::Parse(global().tool.GetLanMsg("common", "SlotButton").ToString());
  for (const auto& [section, own] : global().tool.GetLanMsg("common", "PokerBar")) {
    // Replaces single keys, so words that "PokerBar" does not name keep the usual text.
    for (const auto& [key, text] : own) words[section].json().Set(key, text);
  }
  bar().msg_json = {"SlotButton", words};
}

void PokerScene::afterLobby() {
  SlotScene::afterLobby();
  pokerDraw_->Install(*this);
  stopOnHand_->Install(*this);
  round().isCountedWin = [this] { return countRound(); };
  // Once the win animation is over, the winning cards stay framed but stop blinking.
  round().reports.add(*this, [this](const RoundReport& report) {
    if (report.state == BarState::AFTER_ANI) table().steadyFrames();
  });
}

void PokerScene::startRound(const JSON& entry) {
  // Cleared before the base class starts the round, so that a value from the last round does not
  // carry over.
  bar().autoSpin().set(SlotButtonAuto::BetStopBool, 0);
  SlotScene::startRound(entry);
}

// Whether the round leaves the info window's counters alone. Four of a kind stops only the left one.
bool PokerScene::countRound() {
  if (bar().FinalWinOnOver50()) return true;
  if (cards().currentData.type != poker::FourOfAKind) return false;
  // Returning true keeps both counters from being advanced elsewhere, so the right one is moved on
  // here. A big win has already returned above and does not get this far.
  if (!bar().isReplay && !bar().infoIsOpen) info().AddRightValue();
  return true;
}

TextTable pokerTexts() { return global().tool.texts("common", "Poker"); }

// PokerShow cannot be listed, as its present() is left to each machine.
void registerPoker() {
  registerComponent<PokerCard>("PokerCard");
  registerComponent<PokerDraw>("PokerDraw");
  registerComponent<PokerExample>("PokerExample");
  registerComponent<PokerFace>("PokerFace");
  registerComponent<PokerTable>("PokerTable");
  registerComponent<StopOnHand>("StopOnHand");
}
