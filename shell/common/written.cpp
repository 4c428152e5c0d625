#include "shell/common/written.h"

#include "engine/text/format.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"

std::string goldText(double gold) { return formatNumber(gold, common().getValueFormat(0)); }

std::string timeText(int time, const std::string& pattern) {
  return formatTime(static_cast<double>(global().QOR->locationDateTime(time)), pattern);
}

std::string inPlayersLanguage(const JSON::Value& texts) {
  return texts[texts.has(global().Language) ? global().Language : "Default"].str();
}
