// The pick game of a jackpot: uncovered cells raise the percentage until the bonus is used up, the next one tells which
// pot was won, and the board counts the total. A replay and the power jackpot begin at the board.
//
// It picks by itself for a player who doesn't, and always comes to its end. Hiding it ends everything it does.
#pragma once

#include "engine/base/event.h"
#include "engine/sound/sound_source.h"
#include "slot/jackpots/jp_points.h"
#include "slot/jackpots/jp_win.h"

class JpEndBoard;
class JpGamePick;
class Label;
class Sprite;
class Timeline;

class JpGameManager : public Component {
public:
  enum class STAT {
    NONE,
    OPENING,
    GAMEING,  // the player picks
    AUTO,     // the time is up
    END,      // the final picture has been picked
  };
  static void describe(ClassTable<JpGameManager>& table);

  Hook<void()> onClose;  // once a game: the total stands on the board
  std::vector<Ref<JpGamePick>> picks;

  // The board counts for `runTime` seconds, to the sound of `takeClip`.
  void Open(int room, const JpWin& win, SoundPtr takeClip, double runTime);
  void Close();  // cuts the count short; not in a replay
  STAT stat() const { return stat_; }

  void created() override;
  void step() override;
  void hidden() override;

private:
  void ResetJp();
  void showPots(int room);
  void countDown();
  void climb(double seconds);
  void pickByItself();
  void Pick(JpGamePick& cell);
  void pickFinal(JpGamePick& cell);
  Routine land(int points);
  Routine leadToBoard();
  void revealTheRest();
  void RunEndDo();

  // ---- events of its clips
  void GameStart();
  void OpenTimerAndPleaseChoose() { showTimer(true); }
  void CloseTimerAndPleaseChoose() { showTimer(false); }
  void showTimer(bool shown);
  void OnShowBoard();
  void OnShowEnd();

  Ref<Timeline> animator_;
  Ref<JpEndBoard> end_result_;
  Ref<Label> lb_jp0_, lb_jp1_, lb_percent_, lb_timer_;
  Ref<Node> lb_tip_, TimerObj_, pleaseChooseObj_;
  Ref<Sprite> sp_room_, sp_show_room_;                      // the name and the emblem of the room's pot
  std::vector<std::string> room_sp_names_, pick_rooms_sp_;  // their pictures, by room
  std::string pick_jp_sp_;                                  // the emblem of the game's pot
  Ref<SoundSource> effects_, music_, alarms_;
  SoundPtr jp_bgm_, jp_objclick_, jp_timeout_, jpWinPrelude_, jpWinShow_, roomWinShow_, wildTimeOut_, fireWork_;
  JpPoints::Tables tables_;

  // Seconds.
  double duration_ = 29;      // that the player has for all picks
  int timeWildOnTime_ = 6;    // those below it are heard
  double auto_delay_ = 0.5;   // between two automatic picks
  double delayFly_ = 0.6;     // until the points of a pick have landed
  double mainShowTime_ = 1;   // from the final picture to the clip "end"
  double showOther_ = 0;      // and from there until the other cells open
  double timeOut_ = 15;       // from the final pick until the game closes whatever happens, the count aside
  double percent_speed_ = 5;  // points a second

  JpWin win_;
  SoundPtr takeClip_;
  double run_time_ = 0;
  std::string pick_end_sp_, pick_end_sp2_;  // the emblems of the pot that was won, and of the other
  JpPoints points_;
  STAT stat_ = STAT::NONE;
  double time_ = 0;  // in the present state
  int timer_ = 0;
  double percent_cur_ = 100, percent_landed_ = 100;
  int flying_ = 0;  // picks whose points haven't landed
  bool close_bool_ = true;
};
