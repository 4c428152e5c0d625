/*
 * Reads the server's special packages and decides whether a group of them is shown to a player.
 * Each product becomes a rule (who, when, how often) and a view (pictures, tip, countdown). The
 * first package of a group speaks for all of them, so a group must not be empty; only the
 * purchases are summed over the whole group. `checkCanShowInList` asks the rule first, then the
 * period of sale and last the countdown, which it may start itself.
 */
#include "models/store/package_group.h"

#include "engine/text/format.h"

namespace {

using ViewInfo = StorePackageData::ViewInfo;

constexpr int bankruptType = 3, personalType = 5;
constexpr int day = 86400, offsetOfTheDay = 8 * 3600, keptFrom = 120;

StorePackageData::Rule readRule(const JSON::Value& product) {
  const JSON::Value& options = product["clientOptions"];
  // The place of the first '1' counts, from 1 on: "0100" gives a `repeatType` of 2, and a text
  // without a '1' gives 0.
  const std::size_t period = product["crontab"].str().find('1');
  StorePackageData::Rule rule{.unlockLevel = options["level"].i(),
                              .maxCount = product["reuse"].i(),
                              .startTime = product["start"].i(),
                              .expireTime = product["expired"].i(),
                              .repeatType = period == std::string::npos ? 0 : static_cast<int>(period) + 1,
                              .countDownCD = options["countDownCD"].i()};
  for (const auto& [_, dealer] : product["dealers"]) rule.store_list.push_back(dealer.str());
  for (const auto& [_, isOn] : options["vip"]) rule.vipEnabled.push_back(isOn.i() == 1);
  // Only the personal type is limited to certain players; for the others the list stays empty,
  // which lets everybody pass.
  if (product["type"].i() != personalType || !options.exist()) return rule;
  for (const auto& [_, gid] : options["gids"]) rule.gid_list.push_back(gid.str());
  // An empty list would open the package to everybody, so a personal one without gids gets an
  // entry that stands for no player.
  if (rule.gid_list.empty()) rule.gid_list = {"nullGIDs"};
  return rule;
}

// "img_LANGUAGE_GAME" goes before "img_Default_GAME".
std::map<std::string, std::string> readPictures(const JSON::Value& options, const std::string& language) {
  std::map<std::string, std::string> pictures{{"Default", options["img"].text()}};
  // The language comes second so that its picture replaces the default one of the same game.
  for (const std::string& prefix : {std::string("img_Default_"), "img_" + language + "_"}) {
    for (const auto& [key, path] : options) {
      if (!key.starts_with(prefix)) continue;
      // The game is what lies between the prefix and the next '_': "img_Default_abc_2" gives
      // "abc". Without another '_' the count gets huge, and `substr` takes the rest of the key.
      pictures[key.substr(prefix.size(), key.find('_', prefix.size()) - prefix.size())] = path.str();
    }
  }
  return pictures;
}

ViewInfo readView(const JSON::Value& product, const std::string& language) {
  const JSON::Value& options = product["clientOptions"];
  if (!options.exist()) return {};
  // Types 2 to 4 have a view of their own number and all others view 1, unless the options name a
  // "viewType".
  const int type = product["type"].i(), usualView = type >= 2 && type <= 4 ? type : 1;
  return {.viewType = options.has("viewType") ? options["viewType"].i() : usualView,
          .layer = options["layer"].i(),
          .percent = options["percent"].d(),
          .countDownType = options["countDownType"].i(),
          .tip = (options[options.has("tip_" + language) ? "tip_" + language : "tip"]).text(),
          .img_dic = readPictures(options, language)};
}

}  // namespace

StorePackageData::StorePackageData(const JSON::Value& product, const std::string& language)
    : ID(product["pid"].str()),
      isBankrupt(product["type"].i() == bankruptType),
      content{product["currency"].str(), Decimal(product["price"]), Decimal(product["clientOptions"]["originPrice"]),
              product["gold"].d() + product["bonusGold"].d()},
      rule(readRule(product)),
      viewInfo(readView(product, language)) {}

int StorePackageGroup::returnCanBuyCount() const {
  if (first().rule.maxCount < 1) return -1;
  // The limit holds for the group together: with a `maxCount` of 5 and packages bought 2 and 1
  // times, 2 are left. Buying beyond it gives 0, not a negative number.
  double left = first().rule.maxCount;
  for (const StorePackageData& one : package_list) left -= one.rule.nowCount;
  return std::max(toWhole<int>(left), 0);
}

bool StorePackageGroup::checkRuleIsPass(const USERDATA& player) const {
  const StorePackageData::Rule& rule = first().rule;
  // A negative level turns into a huge index here, which then fails the check against the size.
  const auto vip = static_cast<std::size_t>(player.vip);
  const bool isMeant = rule.gid_list.empty() || std::ranges::count(rule.gid_list, player.gid) > 0;
  const bool vipPasses = rule.vipEnabled.empty() || (vip < rule.vipEnabled.size() && rule.vipEnabled[vip]);
  return returnCanBuyCount() > 0 && isMeant && !rule.store_list.empty() && vipPasses && player.lv() >= rule.unlockLevel;
}

bool StorePackageGroup::checkCanShowInList(const USERDATA& player, int now) {
  const StorePackageData::Rule& rule = first().rule;
  const ViewInfo& view = first().viewInfo;
  if (!checkRuleIsPass(player)) return false;
  // The start counts as inside the period and the end as outside. Without an `expireTime` the
  // `startTime` is not looked at either.
  if (rule.expireTime >= 1 && (now >= rule.expireTime || now < rule.startTime)) return false;
  if (view.countDownType == ViewInfo::UntilExpiry) startCountDown(now);
  else if (view.countDownType < 1 || view.countDownType > ViewInfo::Daily || rule.countDownCD < 1) return true;
  else if (view.countDownType == ViewInfo::Daily && view.countDownTime < 1) startCountDown(now);
  return now < view.countDownTime;
}

void StorePackageGroup::startCountDown(int now) {
  ViewInfo& view = package_list.front().viewInfo;
  const double length = first().rule.countDownCD;
  // A countdown with more than 120 seconds to go is left alone, so repeated calls don't push its
  // end further away. The subtraction is done in double, where it cannot overflow.
  if (static_cast<double>(view.countDownTime) - now > keptFrom) return;
  const int startOfDay = now / day * day - offsetOfTheDay;
  if (view.countDownType == ViewInfo::Daily) view.countDownTime = toWhole<int>(startOfDay + length);
  if (view.countDownType == ViewInfo::UntilExpiry) view.countDownTime = first().rule.expireTime;
  if (view.countDownType == ViewInfo::StartedByClient && length > 0) view.countDownTime = toWhole<int>(now + length);
}

std::string StorePackageGroup::returnImgURL(const std::string& gameID) const {
  const auto& pictures = first().viewInfo.img_dic;
  // A game without a picture of its own gets the default one. The map is empty if the product had
  // no options, and then the answer is an empty text.
  const auto found = pictures.find(pictures.contains(gameID) ? gameID : "Default");
  return found == pictures.end() ? "" : found->second;
}
