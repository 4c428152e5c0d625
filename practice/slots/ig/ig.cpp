/*
 * Plays a round in two requests: a paid spin may leave a choice open, and a second request with
 * "modeOpts" then draws the free games for the chosen kind. The memory of the spin links the two,
 * holding the open result and the line bet it was made with. Settling writes that memory, `bet`
 * checks a choice against it, and `draw` continues from it.
 */
#include "practice/slots/ig/ig.h"

namespace practice {

namespace {

constexpr int betLevels = 5;

bool isChoice(const Spin& spin) { return !spin.request["modeOpts"].empty(); }

}  // namespace

JSON IG::theme(int /*room*/) const {
  const JSON theme = themeOf(settings_), scatterBet(0);
  for (int level = 0; level < betLevels; ++level) scatterBet.Add(settings_["own"]["coinValues"]);
  theme.Add("scatterBet", scatterBet);
  theme.Add("defaultFreeGame", CoinRules::lockedCoins);
  return theme;
}

std::optional<double> IG::bet(const Spin& spin) const {
  const int kind = spin.request["modeOpts"]["type"].i();
  // A choice needs an open round and the same line bet, so free games won at a small bet cannot be
  // played at a larger one.
  const bool mayChoose = spin.memory.has("open") && spin.memory["lineBet"].d() == spin.lineBet;
  if (isChoice(spin) && (!mayChoose || kind < 0 || kind > CoinRules::lockedCoins)) return std::nullopt;
  return SlotGame::bet(spin);
}

JSON IG::draw(const Spin& spin) {
  if (isChoice(spin)) {
    const int kind = spin.request["modeOpts"]["type"].i();
    return {{"spinResult", rules_.drawFreeGames(spin.memory["open"].json(), kind, spin.random)}};
  }
  const JSON result = rules_.drawPaid(spin.random), outcome{{"spinResult", result}};
  if (result.has("nextMode")) outcome.Add("nextMode", 1);
  return outcome;
}

void IG::settle(const JSON& outcome, const Spin& spin) const {
  // Whatever was open is closed first, so one result allows one choice. `draw` still needs "open"
  // for the free games, so settling has to come after it.
  spin.memory.Remove("open");
  if (!outcome["spinResult"].has("nextMode")) return;
  spin.memory.Add("open", outcome["spinResult"]);
  spin.memory.Set("lineBet", spin.lineBet);
}

void IG::completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const {
  if (spinResult["plate"].has("gStrip")) lastInfo.Set("gStrip", spinResult["plate"]["gStrip"]);
}

}  // namespace practice
