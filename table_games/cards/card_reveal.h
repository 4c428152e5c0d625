// Deals the cards of a round, and turns them one by one: the player's first cards, the banker's, then third cards.
#pragma once

#include "table_games/cards/card_record.h"
#include "table_games/cards/show_step.h"

class CardHand;
class CardSqueeze;

class CardReveal : public ShowStep {
public:
  static void describe(ClassTable<CardReveal>& table);

  // Sweeps the last round's cards away, burns some and deals; `round` counts the shoe's results so far.
  void playLicensing(int round, Next onlicensingDone);
  void showCardFace(const CardDeal& deal, Next onCheckingDone);
  // No cards, or those of the deal face down.
  void cleanTable(bool keepTwoCardOnTable);
  void stop() override;

private:
  struct Turn {
    int side = 0, place = 0;
  };

  CardHand& hand(int side) const;
  int firstCards() const;
  const Turn& turn() const { return turns_[now_]; }
  int points() const;  // of the side that is being turned, so far
  void announce(const char* what) const;

  void doLicensing(const Next& done);
  void playCardFlapAudio() { playSound("flap"); }
  void moveCardIn(int side, int place);
  void movePlayerCardIn(int place);
  void moveBankerCardIn(int place);

  void beginTurn();
  void playCheckTargetOS();
  void checkDrawThirdCard();
  void startModelPlay();
  void onCheckCardDone();
  void onPlayTargetOS();
  void onPlayNowCount();
  void checkPairCard();
  void checkNextCard();
  void targetCards(std::optional<int> side);
  void setStage(bool isSet, double seconds);

  Ref<CardHand> playerHand_, bankerHand_;
  Ref<CardSqueeze> squeeze_;
  Ref<Node> shoe_, discards_, burnt_, veil_, playerSeat_, bankerSeat_;
  Vec3 aside_;  // where the banker's hand makes room for the squeeze; the player's goes the other way

  CardDeal deal_;
  std::vector<Turn> turns_;
  std::size_t now_ = 0;
  Call lifted_;
  Next onCheckingDone_;
};
