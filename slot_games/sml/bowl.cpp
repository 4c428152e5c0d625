/*
 * Pays the treasure bowl as a chain of coroutines: pay awaits the whirling number, then takes the
 * stakes one after another and awaits a lamp sweep before it raises the board's win. The
 * multiplier comes from the reply, which must therefore be read before pay starts. The sweeps draw
 * on the light manager's lamps and leave the long route dark, so pay sets the arrival light of
 * both plates at the end.
 */
#include "slot_games/sml/bowl.h"

#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"
#include "engine/text/label.h"
#include "engine/time/ticker.h"
#include "shell/numbers/tween_run_num.h"
#include "slot_games/sml/plate_run.h"
#include "slot_games/sml/scene.h"

void SML_TreasureBowlLabelController::describe(ClassTable<SML_TreasureBowlLabelController>& table) {
  using Self = SML_TreasureBowlLabelController;
  table.field("TreasureBowlLab", &Self::TreasureBowlLab_)
      .field("treasureBowlTweenRunNum", &Self::treasureBowlTweenRunNum_)
      .field("coins", &Self::coins_)
      .field("rate", &Self::rate_)
      .field("totalTimeRate", &Self::totalTimeRate_)
      .field("bowlWaitTime", &Self::bowlWaitTime_);
}

void SML_TreasureBowlLabelController::Init() {
  TreasureBowlLab_->setText("0");
  treasureBowlTweenRunNum_->StopValue();
  treasureBowlTweenRunNum_->node().get<Label>()->setText("");
  coins_->hide();
}

Routine SML_TreasureBowlLabelController::pay(SML_SSManager& game) {
  co_await drawNumber(game);
  coins_->show();
  SML_LightManager& board = *game.lightManager;
  // With stakes of 2 and 5, a multiplier of 10 and a win that starts at 0, the count runs from 0
  // to 20 and then from 20 to 70.
  double bowlStart = 0;
  for (const int units : game.bet->bets()) {
    if (units == 0) continue;
    co_await sweep(game);
    board.win += static_cast<double>(units) * game.reply().bowlMultiplier;
    const auto time = static_cast<float>(game.board.bowlRollTime);
    treasureBowlTweenRunNum_->StartValue(bowlStart, board.win, time, SlotGameData::totalwinFormat(), {});
    bowlStart = board.win;
  }
  for (const int ring : {0, 1}) board.plate(ring).SetArrivalLight();
}

Routine SML_TreasureBowlLabelController::drawNumber(SML_SSManager& game) {
  SML_AudioController& audio = *game.audioController;
  const int sound = audio.SetAudioPlayer(true, "BonusPay");
  Ticker ticker(rate_);
  for (double totalTime = 0; totalTime < totalTimeRate_; totalTime += engine().clock().frameTime()) {
    // However many ticks a long frame holds, the number changes once at most.
    if (ticker.advance(engine().clock().frameTime()) > 0) {
      TreasureBowlLab_->setText(std::to_string(engine().random().whole(0, 1000)));
    }
    co_await nextFrame();
  }
  audio.StopEffectAudio(sound);
  audio.SetAudioPlayer(false, "BarNotice");
  TreasureBowlLab_->setText(std::to_string(game.reply().bowlMultiplier));
  co_await seconds(bowlWaitTime_);
}

Routine SML_TreasureBowlLabelController::sweep(SML_SSManager& game) {
  constexpr int sweeps = 5, lampsInATick = 3;
  Lamps& lamps = game.lightManager->lamps;
  const int sound = game.audioController->SetAudioPlayer(true, "Bonusunm");
  for (int turn = 0; turn < sweeps; ++turn) {
    int lit = 0;
    for (const int place : game.board.treasureBowlPath) {
      // The wait comes before the 1st, 4th and 7th lamp and so on, so seven places take three
      // ticks.
      if (lit++ % lampsInATick == 0) co_await seconds(game.board.treasureBowlRate);
      lamps.set(Lamps::longRoute()[place], true);
    }
    co_await seconds(2 * game.board.treasureBowlRate);
    // No lamp is numbered -1, so this darkens the whole route, kept lamps included.
    lamps.showOnly(Lamps::longRoute(), -1);
  }
  game.audioController->StopEffectAudio(sound);
}
