// The safe box: gold that the server keeps apart from the wallet.
//
//   bank().deposit(*this, 5000, [this](int error, const JSON&) { show(bank().goldInCase); });
//
// Both moves work in a game too (game_credit.h), and answer when the wallet is back in it. One runs at a time: a
// second one meanwhile is dropped and never answered.
#pragma once

#include "models/bank/turns.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Bank : public BankService, LoginPart {
public:
  enum class STATE { IDLE, LOADING };

  explicit Bank(QOR& session) : LoginPart(session) {}

  // Whether the server has told `goldInCase` yet. The first login asks for it, without waiting.
  bool hasBalance() const { return hasBalance_; }
  void askBalance(const Tracked& owner, std::function<void()> next);

  void deposit(const Tracked& owner, std::int64_t gold, Completion next);
  void withdrawals(const Tracked& owner, std::int64_t gold, const std::string& pwd, Completion next);

  Turns creditMoves;  // these two are for game_credit.h
  bool creditIsOut = false;

private:
  void onFirstLogin(std::function<void()> done) override;
  void takeBalance(const JSON& reply);
  Completion afterMove(bool wasCashedOut, Completion next);

  STATE state_ = STATE::IDLE;
  bool hasBalance_ = false;
};

// That of the present session.
Bank& bank();
