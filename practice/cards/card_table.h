// A card table: it plays shoe after shoe, and writes the records that both games have alike.
//
// A betting phase is 5 s of dealing and then the time to bet. A result lasts as long as its show, 8 s and 3 s a card,
// and 4 s more. The shuffle takes 10 s.
#pragma once

#include "practice/cards/card_rules.h"
#include "practice/cards/shoe.h"
#include "practice/tables/live_table.h"

namespace practice {

class CardGame;

class CardTable : public LiveTable {
public:
  struct Limits {
    int type = 0;
    std::int64_t least = 0, most = 0;  // on a side; tie and pairs take a tenth of the most
    int betVIP = 0;
  };
  static constexpr const char* lastOfShoe = "lastOfShoe";  // a wish in both games

  CardTable(LiveGame& owner, Setup own, Limits limits);

  const Coup& coup() const { return coup_; }  // the last that was dealt

  JSON listed() const;                       // for "tableList"
  JSON roundRecord(const Seat& seat) const;  // for a push or a sync
  JSON status(const Seat& seat) const;       // for an entry

private:
  const CardGame& cardGame() const;
  std::int64_t mostOn(int area) const;
  int showTime() const { return 8 + 3 * coup_.cards(); }
  void arrangeFor(const std::string& wish);

  void prepareRound() override;
  int bettingTime() const override;
  void draw(const std::string& wish) override;
  double payout(int area, std::int64_t stake) const override;
  int resultTime() const override { return showTime() + 4; }
  int pauseTime() const override { return shoe_.isSpent() ? 10 : 0; }
  bool allows(const Seat& seat, const Stakes& stakes) const override;
  JSON outcome() const override;

  void resultEnded() override;
  void paused() override;
  void phaseBegan() override;
  void betPlaced(const Seat&) override { hasNews_ = true; }
  void seatsChanged() override;
  void secondPassed() override;

  JSON phaseRecord() const;
  JSON lobbyStatus() const;
  JSON history(std::size_t results) const;
  JSON betInfo() const;
  JSON rule() const;

  const Limits limits_;
  Shoe shoe_;
  Coup coup_;
  std::vector<Coup> coups_;  // of this shoe
  std::size_t shown_ = 0;    // how many of them the lobby knows: a result's phase has to end first
  bool hasNews_ = false;     // for "BETINFO"
};

}  // namespace practice
