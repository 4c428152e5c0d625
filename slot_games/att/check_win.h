// What ATT shows of a win: its parts on the board, frames round its cards, a neon frame that blinks, and a tune that
// goes round until the win is taken. That of a big hand follows a fanfare, and plays on through the take.
#pragma once

#include "engine/base/geometry.h"
#include "slot/kit/poker/poker_show.h"

class ATT_SSManager;
class SoundSource;

class ATT_Main_CheckWin : public PokerShow {
public:
  static void describe(ClassTable<ATT_Main_CheckWin>& table);

  void reset() override;
  void betChanged(int level) override;

  void onDeal();
  void onTake();
  void leaveForOtherGame();  // the gamble or a jackpot takes over

protected:
  Routine present() override;
  void presentWithoutHand() override;
  void clear() override;

private:
  ATT_SSManager& machine() const;
  void playTune(const std::string& name);

  Ref<Node> startLogo_, winFrame_, bigHand_;
  Ref<Label> bigHandName_;
  Ref<SoundSource> winMusic_;
  Colour normalFrame_, specialFrame_;
};
