// Reads the wallet again, after a request that moves money has gone unanswered.
#pragma once

#include <functional>

class Tracked;

// Unlike with `User::GetProfile`, the session goes on if that fails; `next` then isn't called.
void readWallet(const Tracked& owner, std::function<void()> next);
