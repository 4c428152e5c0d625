/*
 * Turns server entries into downline records, and puts a copy of the list in order for showing.
 * The filter by type comes before the sort, which is stable: records that tie keep the order they
 * came in.
 */
#include "models/activities/downline_record.h"

#include <algorithm>

#include "engine/text/format.h"

namespace {

using Record = activityMasterApprenticeData;

int groupOf(const Record& one) { return one.type == Record::mentor ? 0 : one.heartEnabled ? 1 : 2; }

std::int64_t valueOf(const Record& one, SortKey key) {
  // Absence is the login time negated: logins at 100 and 200 give -100 and -200, so the longer
  // absence is the greater value. Widening comes before the minus, which keeps it from
  // overflowing.
  return key == SortKey::Level ? one.level : key == SortKey::Gold ? one.gold : -std::int64_t{one.lastLoginTime};
}

}  // namespace

Record Record::read(Type type, const JSON::Value& told) {
  return {type, told["gid"].str(), told["nickname"].text(), told["level"].l(), toWhole<std::int64_t>(told["gold"].d()),
          told["lastLoginTime"].i(), told["heart"].i() != 0, told["tip"].text()};
}

Downline sortedDownline(Downline all, DownlineList list, SortKey key, bool mostFirst) {
  const Record::Type wanted = list == DownlineList::Agents ? Record::agent : Record::apprentice;
  if (list != DownlineList::Both) std::erase_if(all, [wanted](const Record& one) { return one.type != wanted; });
  std::ranges::stable_sort(all, [=](const Record& a, const Record& b) {
    // `mostFirst` turns round only the order inside a group, not that of the groups.
    if (groupOf(a) != groupOf(b)) return groupOf(a) < groupOf(b);
    return mostFirst ? valueOf(a, key) > valueOf(b, key) : valueOf(a, key) < valueOf(b, key);
  });
  return all;
}
