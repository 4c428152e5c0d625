/*
 * Writes gold, moments and translated texts as strings for the lobby's windows. The formats and
 * the language come from the shell's global state or from the caller, and nothing is kept between
 * calls.
 */
#include "shell/common/written.h"

#include <algorithm>

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"

std::string goldText(double gold) { return formatNumber(gold, common().getValueFormat(0)); }

std::string timeText(int time, const std::string& pattern) {
  return formatTime(static_cast<double>(global().QOR->locationDateTime(time)), pattern);
}

std::string agoText(const AgoFormats& formats, std::int64_t secondsAgo, std::int64_t localTime) {
  constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
  // Rounds up in whole numbers: 61 seconds give (61 + 59) / 60 = 2 minutes. A negative age counts
  // as 0.
  const auto in = [secondsAgo](std::int64_t unit) { return (std::max<std::int64_t>(secondsAgo, 0) + unit - 1) / unit; };
  // The limits look at the seconds before rounding, so 3,599 still reads as 60 minutes and 3,600
  // as 1 hour.
  if (secondsAgo < hour) return formatText(formats.minutes, in(minute));
  if (secondsAgo < day) return formatText(formats.hours, in(hour));
  if (secondsAgo < 30 * day) return formatText(formats.days, in(day));
  return formatTime(static_cast<double>(localTime), formats.date);
}

const JSON::Value& inLanguage(const JSON::Value& values, const std::string& language) {
  return values[values.has(language) ? language : "Default"];
}

std::string inPlayersLanguage(const JSON::Value& texts) { return inLanguage(texts, global().Language).text(); }
