/*
 * Fills the hooks of bar and kit with what this game needs: the pays follow the bet, and the marks
 * are set from an entry or a replay record before a spin brings its own. afterLobby sets the bar's
 * hooks once the base class has done its part. The texts for the levels of big wins to skip are
 * looked up there too.
 */
#include "slot_games/ebwl/scene.h"

#include "slot/bar/slot_button_auto_ui.h"
#include "slot/bar/slot_button_controller.h"
#include "slot/kit/scene/slot_sounds.h"
#include "slot_games/ebwl/pay_board.h"
#include "slot_games/ebwl/tiles.h"

void EBWL_SSManager::describe(ClassTable<EBWL_SSManager>& table) {
  table.base<SlotScene>()
      .field("payOutController", &EBWL_SSManager::payOutController)
      .field("skipBigWinValue", &EBWL_SSManager::skipBigWinValue_);
}

EBWL_MJController& EBWL_SSManager::mjAni() const { return dynamic_cast<EBWL_MJController&>(plate()); }

void EBWL_SSManager::afterLobby() {
  SlotScene::afterLobby();
  BarGame& game = bar().game;
  game.randStateInfo = [this](const JSON& entry) {
    reply().addPosAry = ebwl::withMarks({}, entry["randStateInfo"].str());
  };
  game.OnSetBetDo = [this] { SetWinLabel(); };
  game.onBgmResume = [this] {
    if (!reply().haveJpPrize) sounds().resumeMusic();
  };
  // The handler already there is copied into the new one, which calls it and starts the base music
  // before exit.
  game.OnJpInit = [this, play = game.OnJpInit](const JpWin& jpInitData, const Next& exit) {
    play(jpInitData, [this, exit] {
      sounds().playBaseMusic();
      exit();
    });
  };

  std::vector<std::string> skipWins;
  for (std::size_t level = 0; level < skipBigWinValue_.size(); ++level) {
    skipWins.push_back(gameTexts().message("skipWin_" + std::to_string(level)));
  }
  bar().autoUI->SetSpecialSkipWinPrizeLevel(skipWins);
}

void EBWL_SSManager::SetWinLabel() { payOutController->ResetWinLabelNum(reply().magnification, bar().lineBet()); }

void EBWL_SSManager::paintLastPlate(const JSON& entry) {
  // A plate that cannot be read becomes an empty list, which the tiles fill up with random
  // symbols.
  plate().show(readCells(entry["lastReels"], ebwl::cells, ebwl::symbolKinds).value_or(std::vector<int>()));
}

void EBWL_SSManager::onReplay(const JSON& record, ReplayDone done) {
  reply().addPosAry = ebwl::withMarks({}, record["spinResult"]["plusBef"].str());
  SlotScene::onReplay(record, std::move(done));
}
