// The scene of a slot or poker game: all that is the same in every one of them.
//
// It enters the game in the player's room, takes over the shared pieces (machine lobby, control bar, win effects,
// double-up, jackpot), seats the player, asks the keep question, answers the back key and the home button, and shows
// one of its views at a time. What it binds on shared pieces is released with it.
//
// A game gives its `setup`, its data and its info window, and overrides the hooks it needs. The two lists of steps,
// `InstallSlotGame` and `EnterMacEvent`, are written here once. Rooms and machines are in slot_game_seats.cpp.
#pragma once

#include "session/completion.h"
#include "shell/root/navigation.h"
#include "shell/root/text_table.h"
#include "shell/scenes/scene_root.h"
#include "slot/bar/bar_game.h"

#include <map>

class EffectManager;
class Gamble_gameController;
class JpBlack;
class MacLobbyUI;
class ScreenFit;
class SlotButtonController;
class SlotGameData;
class SlotGameInfoUI;
class View;

class SlotGameSceneManager : public SceneRoot {
public:
  using Next = std::function<void()>;
  using TakeMacStatus = std::function<void(const std::string& macStatus)>;  // a character for each machine
  using ReplayDone = std::function<void(bool entry)>;  // whether the player wants to play that machine

  // The steps of a machine entry; each but `Answer` is a hook below.
  enum class EntryStep { PaintLastPlate, StartRound, Answer };

  // What differs from game to game. It is filled before the scene prepares.
  struct Setup {
    int column = 0, row = 0;              // cells on a reel, and reels
    BarSetup bar;                         // the scene adds id, data, effects and camera
    std::string gameLogo;                 // a picture of the game's bundle, for the machine lobby
    std::vector<std::string> textTables;  // of the game's bundle
    JSON game_config = nullptr;           // the pay table, for `Slot`
    std::vector<EntryStep> entry{EntryStep::PaintLastPlate, EntryStep::StartRound, EntryStep::Answer};
  };

  static void describe(ClassTable<SlotGameSceneManager>& table);

  // ---- from the layout, under these names
  Ref<ScreenFit> root;
  Ref<View> myCamera;
  Ref<Node> MacLobby_obj;               // the shared one unless set
  Ref<Node> MacRoom_obj;                // the machine; hidden at first
  Ref<SlotButtonController> mSlotbtns;  // a bar of the game's own
  Ref<SlotGameData> gamedata;
  Ref<SlotGameInfoUI> infoWindow;

  // ---- known while the game is installed, and from then on
  Setup setup;
  std::string game_id;
  Ref<SlotButtonController> slotbtns;  // the bar in use
  Ref<EffectManager> effect;
  Ref<Node> Gamble_obj, Jp_obj;
  JSON gameParameterJson = nullptr;  // the operator's "games/ID.json", once it has come
  // One of `setup.textTables`, in the player's language.
  const TextTable& texts(const std::string& table) const;

  Hook<void()> OnExitMacDo;  // the player leaves the machine

  Routine Prepare(std::string preScene, JSON arg) override;
  void OnRelease(const std::string& nextScene) override;

  // ---- views: machine lobby, machine room, free games, double-up
  void ML2MR(int mac, bool isReplay, const JSON& replayInfo);
  void MR2ML();
  void MR2FG(int gameTime);
  void FG2MR();
  void MR2Gamble();
  void Gamble2MR();
  void OnCloseEffect();

  // ---- the shared double-up and jackpot game
  Gamble_gameController& gamble() const;
  JpBlack& jackpotGame() const;
  // At each machine. `over` is called when the machine is back, with the credit that a double-up has left.
  // A game with a double-up of its own replaces both, and ends it with `keepGambled`.
  virtual void installGamble(const JSON& entry, Next over);
  virtual void playGamble(double win);
  void keepGambled(double gold, double chip);
  // For the bar's `OnJpInit`. That of a replay stands until `Jp_obj` is hidden.
  void playJackpot(const JpWin& win, Next exit);

  // ---- rooms and machines
  void EnterGame(int room, TakeMacStatus next, bool isAuto);
  void ExitGame(int room, Next next);
  void GetThemePlayer(int page, Completion next);
  // `next` gets 0, or 201, 205, 206, 209 or 210 once the player has been told why not.
  void EnterMac(int mac_no, int lastInfoFlag, const std::string& pw, Completion next, bool fromLogin, bool isBackKeep);
  // Whether the player may sit down. If not, the player is told, and `refused` gets 201 or 210.
  bool passesRoomRule(bool isBackKeep, const Completion& refused);
  bool passesLevel(const Completion& refused);
  void ExitMac(Completion next);
  void KeepMac(const std::string& pw, Completion next);
  void BuyMac(Completion next);
  // The keep question; answers whether the player has left the machine.
  void CheckKeepState(int openType, std::function<void(bool)> next);
  void OnBackEvent(Navigation::Leave next);
  void OnHomeEvent(Navigation::Leave next);

protected:
  // Text tables, control bar, info window, jackpot object, game data, machine lobby, list of players, top bar, replay
  // hooks, `InitLobby`, `next`.
  void InstallSlotGame(const std::string& macStatus, Next next);
  // The steps of `setup.entry`.
  virtual void EnterMacEvent(int err, const JSON& data, Completion next);
  void InitSlotBtn();
  void InitJpObj();

  // ---- hooks of the installation
  virtual void beforeBar() {}
  virtual void afterBar() {}  // the bar has forgotten the last game: its hooks are set here
  virtual void afterLobby() {}

  // ---- hooks of a machine entry; both get its reply
  virtual void paintLastPlate(const JSON& /*entry*/) {}
  virtual void startRound(const JSON& /*entry*/) {}

  // ---- replays: the machine's info window begins one, the bar asks for the rest
  virtual void onReplay(const JSON& record, ReplayDone done) = 0;
  virtual void onReplayAgain() = 0;
  virtual void onReplayDone() = 0;
  virtual void onReplayExit(bool entry) = 0;

private:
  void takeSharedPieces();
  Routine chooseRoom(bool isLogin, bool isAuto);
  Routine seatPlayer(int named);
  void hideBar();
  void watchGoodTime();
  bool isPortrait() const;
  static void turn(bool upright);

  void takeSeat(int mac_no, int lastInfoFlag, const JSON& reply, const Completion& next);
  void tellRefusal(int error, int lastInfoFlag, const JSON& reply, const Completion& next);
  static Completion afterLeaving(Completion next);
  void setPosition(NOWSTATE position);
  bool mayLeave() const;

  Ref<MacLobbyUI> macLobby_;
  Call goodTimeWatch_;
  std::map<std::string, TextTable> texts_;
};
