// The show of one catch: coins or gems that leap from the fish and fly to the seat, with a banner for the large ones.
//
// The seat holds the win back until the show is over, so its money never runs ahead of what is seen. One class plays
// all kinds; a template's settings and its clip make the difference. The clip calls the operations below on its way,
// and its end recycles the effect.
#pragma once

#include "engine/sound/sound_source.h"
#include "fishing/common/fishing_part.h"

class CoinFlock;
class Label;
class Timeline;

enum class WIN_TYPE { GOLD, CHIP, GEM };

// Where the wins of an item fish's blast go instead of the seat.
class FishingWinCollector : public FishingPart {
public:
  virtual void AddWin(double win) = 0;
  virtual const Node& coinTarget() const = 0;
  virtual int factor() const { return 1; }  // by which its wins are multiplied already
};

struct FishingWin {
  WIN_TYPE winType = WIN_TYPE::GOLD;
  double win = 0, bet = 0;
  int playerIndex = 0;  // the screen seat
  bool isMe = false;
  Vec2 position;                             // on the field
  Ref<FishingWinCollector> collector;        // without one, the win goes to the seat
  bool showsRate = false;                    // if the effect has a label for it
  bool noBorrow = false;                     // the seat does not hold it back
};

class FishingWinEffect : public FishingPart {
public:
  static void describe(ClassTable<FishingWinEffect>& table);

  void Setup(const FishingWin& win);  // and show it
  void Recycle(bool isForcedDone);    // forced, no number rises at the seat

  void OnCoinJumpOver();   // the coins take off
  void OnCoinMoveOver();   // the banner fades
  void OnShowOut();        // the banner has come out, and begins to idle
  void OnShowOn();         // the banner flies to the seat
  void OnWinLabSetEmpty();
  void PlayChipSE();
  void PlayChipSEMuliti(int count);

  void created() override;

private:
  void place();
  void writeLabels();
  double jumpTime() const;
  const Node& destination() const;

  Ref<Timeline> timeline_, ani_;
  Ref<CoinFlock> coins_;
  Ref<Label> winNumLabel_, winRate_;
  Ref<Node> banner_;
  std::string clip_;
  SoundPtr se_;
  std::vector<Colour> fonts_;  // of the number: for the own seat, and for others
  Vec2 outSideLimit_;          // half the width and height of the area into which it is brought
  bool centred_ = false;       // it stands in the middle of the field, wherever the fish was
  bool pacedByWin_ = false;    // the larger the win, the longer the coins leap; the clip counts in such leaps

  FishingWin win_;
  Call ticks_;
};
