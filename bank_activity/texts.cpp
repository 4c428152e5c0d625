#include "bank_activity/texts.h"

#include "session/facade/qor.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

TextTable activityTexts() { return global().tool.texts("common", "Activity"); }
TextTable masterTexts() { return global().tool.texts("common", "Master"); }

std::string GetLastLoginTime(int time) {
  constexpr std::int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
  const TextTable texts = masterTexts();
  const std::int64_t age = std::max<std::int64_t>(std::int64_t{global().QOR->timestamp()} - time, 0);
  const auto in = [age](std::int64_t unit) { return (age + unit - 1) / unit; };
  if (age < hour) return texts.format("lastLogin_m_format", in(minute));
  if (age < day) return texts.format("lastLogin_h_format", in(hour));
  if (age < 30 * day) return texts.format("lastLogin_d_format", in(day));
  return timeText(time, texts.format("lastLogin_all_format"));
}
