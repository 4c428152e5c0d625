// How money moves from a reply into the player's model, and from there into text.
#pragma once

#include "session/facade/services.h"

// Replies differ in which of their decimals count.
enum class MoneyRule {
  EntryAndBuy,  // the wallet in whole numbers; the credit with decimals, but whole gems
  ExitAndKeep,  // the wallet with decimals; the credit cut to whole numbers
  Profile,      // the wallet alone, as sent: "gold", "chip" and "gem" stand in the reply itself
};

// Writes the wallet from the reply's "player" and the machine's credit from its "mac". What the server doesn't mention
// stays as it is; but the credit ends with the stay at the machine, and what a profile leaves out is 0.
void applyMoney(const JSON& reply, MoneyRule rule);

// An amount as the player sees it in that position: as it is in table games, in the room's money at a machine, and in
// the lobby's format anywhere else.
double shownMoney(double value, UserService::USERSTATE position);
std::string moneyFormat(UserService::USERSTATE position);
