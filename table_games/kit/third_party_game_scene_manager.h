// The scene of a game with a server of its own: the base of all live tables and of fishing.
//
// It reads the enter data, has the game connect, and keeps the loading screen until `prepareLoadingDone`. It binds
// back and home to the game's handlers by where the player is, keeps the top bar in step, and brings two sound sources
// that follow the player's volumes; the lobby's music is silent meanwhile.
//
// A handler of back or home must answer. One that does nothing calls `stay`; one that has begun to leave the game calls
// `beginLeaving`, and the answer is given when the session has ended and the money is back in the wallet.
#pragma once

#include <string>

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "shell/root/navigation.h"
#include "shell/scenes/scene_root.h"

class thirdPartyGame;

class thirdPartyGameSceneManager : public SceneRoot {
public:
  using Leave = Navigation::Leave;
  enum Position { InLobby = 1, AtTable = 2, Playing = 3 };  // playing: a bet is down

  static void describe(ClassTable<thirdPartyGameSceneManager>& table) { table.base<SceneRoot>(); }

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string&) override {}
  void created() override;

  std::string gameID;
  Hook<void()> onPrepare;           // once, before the connection
  bool prepareLoadingDone = false;  // lets the loading screen go

  // ---- where the player is. Once leaving the game has begun, these do nothing.
  void setPlayerState(int state, bool openCommon = true, bool openTop = true);
  void setPositionLobby();
  void setPositionTable();
  void setPositionPlaying(bool openCommon = true, bool openTop = true);
  bool isLeaving() const { return isLeaving_; }

  // True when NO window is open: no message box, no common window, none of the game's.
  bool returnHaveWindow() const;

  // ---- the top bar
  // Also the player's money in the game. An amount below 0 stays as it is.
  void setTopValue(double gold, double chip = -1, double gem = -1);
  void setRunTopGold(double end, double time, std::function<void()> next = {});
  void setRunTopCihp(double end, double time, std::function<void()> next = {});
  // Shows what the record has of "gold", "chip" and "gem".
  void showMoneyOf(const JSON& record);
  // The same, but not while playing: that would give the result away.
  void onAssetUpdate(const JSON& money);
  void setTopBtnEnable(bool open);
  void reCheckTopEvent();

  // ---- sound
  void playBGM(const SoundPtr& clip);
  bool BGMIsPlaying(const SoundPtr& clip) const;
  void stopBGM();
  void playSE(const SoundPtr& clip, bool isLoop = false, double delay = 0);  // a loop begins at once
  void stopSE();

  // ---- names, pictures and dates
  std::string returnVipName(int vip, bool addFormat) const;
  void getAvatar(const std::string& gid, AvatarManager::Next next);
  std::string timestampe2date(std::int64_t time, const std::string& format) const;

protected:
  virtual void connectToServer(const std::string& host, int port, const std::string& token) = 0;
  virtual int returnUiOpenCount() const = 0;  // of the game's own windows
  virtual void onLobbyClickBackEvent(const Leave& next) = 0;  // back and home in the game's lobby
  virtual void onTableClickBackEvent(const Leave& next) = 0;
  virtual void onPlayClickBackEvent(const Leave& next) { stay(next); }
  virtual void onTableClickHomeEvent(const Leave& next) = 0;  // also while playing

  // Gives the session the game's id and ties it to the shell: the waiting box, the alerts, the idle watch, the return
  // of the network, and the way to the lobby when it has ended. A game may replace single hooks afterwards.
  void adopt(thirdPartyGame& session);

  static void stay(const Leave& next) { next(nullptr, false); }
  void beginLeaving(const Leave& next);
  // For a home that was pressed too early. By then the player may be elsewhere, where home is another matter.
  void pressHomeWhen(std::function<bool()> isFree);

  JSON prepare_json = nullptr;  // the enter data
  JSON exitData = nullptr;      // what the lobby is told

private:
  using Handler = void (thirdPartyGameSceneManager::*)(const Leave&);
  void installLobbyAndCommon();
  void setIdlePosition(Handler back, Handler home);
  Navigation::LeaveHandler bound(Handler handler);
  void returnToLobby();
  void bringWallet();

  Ref<SoundSource> bgm_audioSource_, se_audioSource_;
  Leave onClickExitBtnCallbackEvent_;
  bool isLeaving_ = false;
  Call goingHome_;
  bool mayLackMoney_ = false;  // after a login, until the server has told how much there is
  bool isBuyingIn_ = false;
};
