// How the lobby's windows write gold, moments, and the texts that a server sends in several languages.
#pragma once

#include <cstdint>
#include <string>

#include "session/json/json.h"

// In the lobby's format.
std::string goldText(double gold);
// A moment of the server's time, as the player's clock shows it.
std::string timeText(int time, const std::string& pattern);
// How long ago that was: in minutes, hours or days, each rounded up, and from thirty days on as a date.
struct AgoFormats {
  std::string minutes, hours, days, date;
};
std::string agoText(const AgoFormats& formats, std::int64_t secondsAgo, std::int64_t localTime);
// Of an object of texts by language: that of the player's, else the "Default" one.
std::string inPlayersLanguage(const JSON::Value& texts);
