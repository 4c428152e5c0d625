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
// Of an object with a value for each language: that of the language, else the "Default" one.
const JSON::Value& inLanguage(const JSON::Value& values, const std::string& language);
std::string inPlayersLanguage(const JSON::Value& texts);
