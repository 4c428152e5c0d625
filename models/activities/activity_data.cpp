/*
 * Reads promotions from the server's entries and judges by player and time whether one still has
 * something to offer or should count as unread. Reading refills only the listed fields, so it can
 * run over a copy that holds loaded pictures.
 */
#include "models/activities/activity_data.h"

#include "shell/common/written.h"

namespace {

// One text for all languages, or one for each.
std::string readText(const JSON::Value& text, const std::string& language) {
  return (text.isObject() ? inLanguage(text, language) : text).text();
}

}  // namespace

void ACTIVITY::read(const JSON::Value& entry, const std::string& language) {
  activityID = entry["activityID"].i();
  activityType = entry["activityType"].str();
  viewType = entry["viewType"].i();
  title = readText(entry["title"], language);
  userUiTitle = readText(entry["userUiTitle"], language);
  updateCD = entry["updateCD"].i();
  priority = entry["priority"].i();
  start = entry["start"].i();
  end = entry["end"].i();
  showInUserUI = entry["showInUserUI"].boolean() || entry["showInUserUI"].i() == 1;
  // A missing record becomes -1, which keeps it apart from a progress of 0.
  record = entry["record"].exist() ? entry["record"].l() : -1;
  info = entry["info"].json();
}

bool ACTIVITY::IsPass(const USERDATA& player) const {
  if (activityType == "buy") return !player.hasFlag(USERDATA::hasPurchased);
  return activityType != "bindFacebook" || player.fbid.empty();
}

bool ACTIVITY::asksToBeRead(const USERDATA& player, int now) const {
  // The end itself is outside: with start 100 and end 200, an ordinary activity counts from 100
  // through 199. The two special kinds below don't look at the start.
  if (end >= 1 && now >= end) return false;
  if (activityType == "buy") return player.vip == 0;
  if (activityType == "bindFacebook") return player.fbid.empty();
  return now >= start;
}
