/*
 * Fetches the two text tables of the room by name and puts the time since a login into words.
 */
#include "bank_activity/texts.h"

#include "session/facade/qor.h"
#include "shell/common/written.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

TextTable activityTexts() { return global().tool.texts("common", "Activity"); }
TextTable masterTexts() { return global().tool.texts("common", "Master"); }

std::string GetLastLoginTime(int time) {
  const TextTable texts = masterTexts();
  const QOR& session = *global().QOR;
  // The elapsed time is taken in 64 bits, so the subtraction cannot overflow an int. The moment
  // itself goes along too, for the format that shows a date.
  return agoText({texts.format("lastLogin_m_format"), texts.format("lastLogin_h_format"),
                  texts.format("lastLogin_d_format"), texts.format("lastLogin_all_format")},
                 std::int64_t{session.timestamp()} - time, session.locationDateTime(time));
}
