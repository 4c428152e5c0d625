// The data of a video-poker machine: its pay table, and the hand as the deal and then the draw leave it.
//
// A reply ends at the session's error callback unless it has five known cards and fits its place in the round: a deal
// has "nextMode", a draw has none. The record of a replay holds both; its deal is "reels0" and "holds0".
#pragma once

#include "slot/kit/poker/hand.h"
#include "slot/kit/reply/spin_parser.h"

class PokerData : public SpinParser {
public:
  struct Hand {
    poker::Cards reels{};
    poker::Marks holdArr{};    // after the deal the cards that are held; after the draw those that have won
    int type = poker::NoHand;  // of the last draw
    bool isFirst = false;      // between deal and draw
  };
  using PayRow = std::array<double, poker::TopHand>;  // multiples of the bet, from one pair up

  static void describe(ClassTable<PokerData>& table);

  Hand currentData;
  poker::CheckHold checkHold;
  int royalFlush = poker::TopHand;  // its type; five of a kind has the other top place

  // Of the theme; zeros for a row that it lacks.
  PayRow payRow(int place) const;
  int fiveOfAKind() const { return poker::SecondHand + poker::TopHand - royalFlush; }
  // In the player's language.
  std::string nameOf(int type) const;

  void InitMainData(double lineBet, const JSON& data, Next next) override;  // the deal
  void HandleSecondSpin(const JSON& data, Next next);                       // the draw

protected:
  void readTheme(const JSON& theme) override;
  // What only one machine has in the "spinResult" of a sound reply. The second gives the money won beside the hand.
  virtual void readOwnDeal(const JSON& /*result*/) {}
  virtual double readOwnDraw(const JSON& /*result*/) { return 0; }

private:
  void setLowestPair(int rank) { checkHold.lowestPair = rank; }
  int lowestPair() const { return checkHold.lowestPair; }
  bool readCards(const JSON::Value& reels, bool isDeal);

  std::vector<PayRow> magnificationArr_;
};
