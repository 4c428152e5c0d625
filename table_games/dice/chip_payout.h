// The chips on the board, and their flights at the end of a round. It decides nothing about money.
//
// The player's own chips show the slip and carry their amount. A payout has three steps: what has lost flies to the
// bank, the wins come from there, and both fly to their owners. Its waits are steps of the round, and end with it.
#pragma once

#include "engine/sound/sound_source.h"
#include "shell/ui/entity_pool.h"
#include "table_games/dice/dice_session.h"

class Label;
class PayBoard;
class Sprite;

// Some chips of one colour on top of each other.
class ChipPile : public Component {
public:
  static void describe(ClassTable<ChipPile>& table);
  // One chip and `level` more, as far as it has them. Without a text it has no tag.
  void show(int level, int rank, const std::string& text);

private:
  std::vector<Ref<Sprite>> discs_;
  Ref<Node> tag_;
  Ref<Label> bet_lab_;
};

class ChipPayout : public Component {
public:
  static void describe(ClassTable<ChipPayout>& table);

  void install(DiceSession& own);
  PayBoard& board() const { return *payTableUI_; }

  void showOwnBet();
  // Draws the others' chips anew.
  virtual void initBetData(const JSON& tableBets);
  void cleanTableCoin();
  void playPayAnimation(std::vector<int> winAreas, std::function<void()> onAfterPayShow);

  Hook<void(const SoundPtr&)> playSE;

protected:
  enum class Whose { Own, Others };
  struct Heap {
    int area = 0, spot = 0;
    Amount amount = 0;
  };

  virtual std::vector<Heap> readOthers(const JSON& tableBets) const = 0;
  virtual int levelOf(Amount amount, Whose whose) const = 0;  // how high its pile is, from 0
  virtual std::string valueParse(Amount amount) const = 0;

  Ref<DiceSession> session;

private:
  struct Lying {
    Ref<ChipPile> pile;
    Whose whose;
    Heap heap;
  };

  const Node* spotOf(Whose whose, const Heap& heap) const;
  Vec3 placeOf(const Node& spot) const;
  ChipPile& lay(Whose whose, const Heap& heap, bool isPrize);
  void removeAll(Whose whose);
  bool hasWon(const Lying& one) const;
  void flyAway(const Lying& one, const Node& target, double seconds);
  void playMoveBetOutEvent();
  void playMoveWinInEvent();
  void playMoveWinOutEvent();

  Ref<PayBoard> payTableUI_;
  Ref<Node> ownCoin_obj_, otherCoin_obj_;  // templates, side by side
  Ref<Node> bankerSide_, playerSide_, othersSide_;
  Vec3 winCoinFix_vec_{22, 10};  // from a bet to its prize
  SoundPtr chipInSound_, chipBackSound_;
  EntityPool<ChipPile> ownPool_, otherPool_;
  std::vector<Lying> lying_;
  std::vector<int> winAreas_;
  std::function<void()> onAfterPayShow_;
};
