/*
 * Runs the paid spin and the choice of free games as two requests. draw leaves the round open
 * through nextMode when the paid result has it, and a later choice draws all its free games at
 * once from the round that settle kept.
 */
#include "practice/slots/games/ig/ig.h"

#include "practice/slots/kit/open_choice.h"

namespace practice {

namespace {

constexpr int betLevels = 5;

}  // namespace

JSON IG::theme(int /*room*/) const {
  const JSON theme = themeOf(settings()), scatterBet(0);
  for (int level = 0; level < betLevels; ++level) scatterBet.Add(own()["coinValues"]);
  theme.Add("scatterBet", scatterBet);
  theme.Add("defaultFreeGame", CoinRules::lockedCoins);
  return theme;
}

std::optional<double> IG::bet(const Spin& spin) const {
  // The kinds are 0 and 1, so the number of options is 2.
  return isRefusedChoice(spin, CoinRules::lockedCoins + 1) ? std::nullopt : SlotGame::bet(spin);
}

JSON IG::draw(const Spin& spin) {
  if (isChoice(spin)) return {{"spinResult", rules().drawFreeGames(openRoundOf(spin), optionOf(spin), spin.random)}};
  const JSON result = rules().drawPaid(spin.random), outcome{{"spinResult", result}};
  if (result.has("nextMode")) outcome.Add("nextMode", 1);
  return outcome;
}

void IG::settle(const JSON& outcome, const Spin& spin) const { keepOpenRound(outcome, spin); }

JSON IG::told(const JSON& reply, const Spin& spin) const {
  if (!isChoice(spin)) return reply;
  // Parsed anew from its text, so that removing totalWin leaves the caller's reply whole.
  const JSON shorter = JSON::Parse(reply.ToString());
  shorter["spinResult"].json().Remove("totalWin");
  return shorter;
}

void IG::completeLastInfo(const JSON& lastInfo, const JSON& spinResult) const {
  if (spinResult["plate"].has("gStrip")) lastInfo.Set("gStrip", spinResult["plate"]["gStrip"]);
}

}  // namespace practice
