/*
 * Supplies what slot games share: the amount and price of a round, recorded sample spins, and the
 * settings and theme read from content files. A game that overrides nothing here answers with
 * samples and a stored theme. One with its own rules loads its settings and passes them to
 * themeOf.
 */
#include "practice/slots/slot_game.h"

#include <stdexcept>

#include "engine/base/places.h"
#include "practice/core/world.h"
#include "practice/files.h"
#include "practice/secrets.h"

namespace practice {

// The first number multiplies the line bet, the second the bet on all lines: 5 and 2 with 20 lines
// at 0.5 give (5 + 40) x 0.5 = 22.5. "extraWin" is an amount already.
double winOf(const JSON::Value& spinResult, const Spin& spin) {
  const JSON::Value& times = spinResult["totalWin"];
  return (times[0].d() + times[1].d() * spin.lines) * spin.lineBet + spinResult["extraWin"].d();
}

JSON SlotGame::theme(int /*room*/) const { return world_.replies.document("themes/" + id_); }

// A request that chooses a mode continues a round, so it costs nothing.
std::optional<double> SlotGame::bet(const Spin& spin) const {
  return spin.request["modeOpts"].empty() ? spin.lineBet * spin.lines : 0;
}

JSON SlotGame::draw(const Spin& /*spin*/) { return sample(""); }

JSON SlotGame::sample(const std::string& name) const {
  const JSON outcome = world_.replies.document("spins/" + id_, name);
  if (!outcome || !outcome.has("like")) return outcome;
  const JSON whole = world_.replies.document("spins/" + id_, outcome["like"].str());
  // The members of the sample replace those of the one it is like. Only one step is followed.
  for (const auto& [key, value] : outcome) {
    if (whole && key != "like") whole.Set(key, value);
  }
  return whole;
}

JSON SlotGame::contentFile(const std::string& name) const {
  return JSON::Parse(readFileBelow(sourceFolder() / "content" / id_, name).value_or(""));
}

JSON SlotGame::settingsFile() const {
  const JSON settings = contentFile("game.json");
  if (!settings) throw std::runtime_error("content/" + id_ + "/game.json is missing or malformed");
  if (const JSON own = world_.replies.document("paytables/" + id_)) settings.Set("paytable", own);
  return settings;
}

JSON SlotGame::themeOf(const JSON& settings) {
  // The version comes from the settings' text, so it changes with them and the same text gives the
  // same version.
  const std::string version = digestOf(settings.ToString()).substr(0, 12);
  const JSON theme{{"version", version}, {"paytable", settings["paytable"]}};
  if (settings.has("strips")) theme.Add("reels", settings["strips"]);
  for (const char* key : {"sticks", "ids"}) {
    if (settings.has(key)) theme.Add(key, settings[key]);
  }
  return theme;
}

}  // namespace practice
