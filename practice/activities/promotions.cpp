/*
 * Serves the activities, the lottery tickets and the addresses of small pages, and draws pictures
 * from recipes. The constructor reads the recipes and registers one file for each picture; drawn
 * makes the PNG at the first request and keeps it in pngs_. Tickets are not stored but computed
 * anew from player and day.
 */
#include "practice/activities/promotions.h"

#include "engine/drawing/recipe.h"
#include "engine/text/format.h"
#include "practice/activities/times.h"
#include "practice/store/payments.h"

namespace practice {
namespace {

enum Refusal { NoSuchPlayer = 202 };
constexpr const char* recipeFile = "pictures/promotions.pictures.xml";

}  // namespace

Promotions::Promotions(World& world) : Domain(world, "promotions") {
  web("activity/getActivity", &Promotions::list);
  web("activity/getPlayerLottery", &Promotions::tickets);
  web("activity/getFacebookReward", [this](Call&) {
    return success({{"remain", 2}, {"refresh", (today() + 1) * secondsOfADay}});
  });
  file("webview.json", [this](const std::string&, const std::string&) {
    return JSON{{"Default", JSON::Parse({notice("events")})}}.ToString();
  });

  // If the recipes are missing or can't be read, there are simply no pictures.
  recipes_ = readData(world.replies.file(recipeFile).value_or("<pictures/>"), recipeFile).value_or(DataElement());
  for (const DataElement& picture : recipes_.children) {
    if (picture.name != "picture") continue;
    // The handler keeps a reference into recipes_, which therefore must not change after this
    // loop.
    file(picture.text("name") + ".png", [this, &picture](const auto&, const auto&) { return drawn(picture); });
  }
}

// Scripts open no browser, so they go without the pages' server.
std::string Promotions::notice(const std::string& name) const {
  return scripted() ? "http://127.0.0.1/notice/" + name : world().domain<Payments>().pages().addressOfNotice(name);
}

JSON Promotions::list(Call& call) {
  const JSON reply = sample(call);
  const JSON::Value& activities = reply["data"]["list"];
  // Integer division rounds down to a multiple of seven: days 19999 to 20005 all give 19999.
  for (const char* time : {"start", "end"}) countFrom(today() / 7 * 7 * secondsOfADay, activities, time);
  for (const auto& [name, one] : activities) {
    if (const JSON lottery = one["info"]["lottery"].json()) lottery.Set("url", notice("lottery"));
  }
  return reply;
}

// Each day of each player has tickets of its own, the same whenever they are asked for.
JSON Promotions::tickets(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  const bool isLast = call.body["issue"].i() == 1;
  const int day = today() - (isLast ? 1 : 0), midnight = (day + 1) * secondsOfADay;
  // Last issue's midnight has passed, so its tickets count back from there; today's count back
  // from now.
  const int latest = std::min(static_cast<int>(now()), midnight);
  Random chance;
  // Seeding with gid and day is what makes the same ids come out at each call.
  chance.seed(JSON::Value(call.player->gid).i() + day);
  const JSON list(0);
  for (int left = isLast ? 3 : 5; left > 0; --left) {
    // Oldest first, 29 minutes apart: of five, the first lies 8700 seconds back, the last 1740.
    list.Add(JSON{{"gainTime", latest - left * 1740}, {"id", formatNumber(chance.whole(0, 1000000), "000000")}});
  }
  return success({{"lotteryTime", midnight}, {"expireTime", (today() + 1) * secondsOfADay}, {"list", list}});
}

const std::string& Promotions::drawn(const DataElement& picture) {
  constexpr float density = 1.25f;
  // An empty entry means not drawn yet. The reference returned stays valid, as a std::map doesn't
  // move its values.
  std::string& png = pngs_[picture.text("name")];
  if (!png.empty()) return png;
  DataElement whole = picture;
  for (const std::string& like : splitWords(picture.text("like"))) {
    for (const DataElement& recipe : recipes_.children) {
      if (recipe.text("name") == like) whole = mergedRecipe(whole, recipe);
    }
  }
  return png = writePng(drawRecipe(recipeAt(whole, 0), density));
}

}  // namespace practice
