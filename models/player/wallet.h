// How the wallet follows a request that moves money.
#pragma once

#include <functional>

class JSON;
class Tracked;

// Takes gold, chips and gems from the reply's "player". What the server doesn't mention stays as it is.
void takeWallet(const JSON& reply);
// The same for an answer that pushes may have overtaken. If anything has written the wallet since `walletWrites` was
// `asked`, it is read again before `next`.
void takeWallet(const JSON& reply, int asked, std::function<void()> next);

// Reads it again, after such a request has gone unanswered, or when its answer may be older than what has been told
// since. If that fails too, it stays as it was: unlike with `User::GetProfile`, the session goes on.
void readWallet(const Tracked& owner, std::function<void()> next);
