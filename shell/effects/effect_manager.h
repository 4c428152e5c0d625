// Celebrates wins in four levels, one at a time: coins and a number; a fountain and stars; diamonds; the whole screen.
//
//   effect.StartBigWin(12500, 6, false);  // counts to 12,500 in 6 seconds
//   effect.StopEffect();                  // the player doesn't want to wait: the whole win, and the last coins fall
//   effect.CloseEffect(false);            // back to the game
//
// It is the object "Effect" of the common bundles. The root makes it, slot games show it while they are on screen.
// Hiding it ends whatever it shows.
#pragma once

#include "engine/sound/sound_source.h"
#include "shell/effects/win_effect_controller.h"
#include "shell/effects/win_windows.h"

class EffectManager : public Component {
public:
  static void describe(ClassTable<EffectManager>& table);

  enum class STATE { IDLE, MEDIWIN, BIGWIN, MEGAWIN, SUPERWIN };
  STATE state = STATE::IDLE;  // the level of the last celebration; its end doesn't change it

  void Install();
  void Init();  // slot games call it while they prepare

  // `time` is how long the count takes. A replay offers no picture to share.
  void StartMediWin(double value, double time, bool isReplay) { start(STATE::MEDIWIN, value, time, isReplay); }
  void StartBigWin(double value, double time, bool isReplay) { start(STATE::BIGWIN, value, time, isReplay); }
  void StartMegaWin(double value, double time, bool isReplay) { start(STATE::MEGAWIN, value, time, isReplay); }
  void StartSuperWin(double value, double time, bool isReplay) { start(STATE::SUPERWIN, value, time, isReplay); }
  void StopEffect();                // the whole win at once; panel and share card stay, particles play out
  void CloseEffect(bool rightNow);  // else the last coins and jewels still fall

  void OpenShareWindow(int winType, bool isReplay, double value);
  void openShareWindow(int type, std::int64_t score, int direct);
  void closeShareWindow();

  // One-shots on the first source, loops on the second.
  void playSE(int idx, const SoundPtr& se, bool isLoop);
  void playSE(const SoundPtr& se) { playSE(0, se, false); }
  void stopSE();

  // ---- rewards; `callback` is called when the player has seen them
  using Seen = std::function<void(bool)>;
  void lvUp(int lv, int nextLV, const JSON& item, Seen callback);
  void gPartyGift(const JSON& item, Seen callback);
  void raffleGift(const JSON& item, Seen callback);

  void hidden() override { CloseEffect(true); }

private:
  struct Level;
  static const Level* levelOf(STATE state);
  void start(STATE level, double value, double time, bool isReplay);

  std::vector<Ref<SoundSource>> audio_player_;
  std::vector<SoundPtr> coin_clip_;  // for a medium win, and for all above
  Ref<WinEffectController> L_MediWin_, L_BigWin_, L_MegaWin_, L_SuperWin_;
  Ref<WinEffectController> P_MediWin_, P_BigWin_, P_MegaWin_, P_SuperWin_;  // for games that are shown upright
  Ref<RewardWindow> lvUpWithGift_, gPartyUI_, raffleUI_;
  Ref<ShareCard> shareUI_;
  Call countEnds_;
};
