/*
 * Settles what a caught item fish still owes: whom a blast takes, what all blasts are worth and
 * when the next is due. The die and the points are drawn once, at construction, so itemInfo and
 * worth match the blasts that follow. After a blast, goOn moves on to the next point.
 */
#include "practice/fishing/blasts.h"

#include <algorithm>

namespace practice {

namespace {

constexpr float goldenReach = 400, seriesReach = 260;  // as the client's templates have them
constexpr double firstOfSeries = 3, gap = 3;           // seconds

}  // namespace

Blasts::Blasts(const Sea::Fish& item, double stake, int pips, Random& random, double now)
    : item_(item), stake_(stake), due_(now), points_{item.position} {
  // The upper bound of whole is left out, so a throw gives 1 to 6. An ordered 9 counts as 6.
  const int die = pips > 0 ? std::min(pips, 6) : random.whole(1, 7);
  if (type() == "I003") factor_ = die;
  if (type() != "I002") return;
  due_ += firstOfSeries;
  points_.resize(static_cast<std::size_t>(die));
  for (Vec2& point : points_) {
    point = {static_cast<float>(random.whole(-440, 440)), static_cast<float>(random.whole(-170, 170))};
  }
}

JSON Blasts::itemInfo() const {
  if (type() == "I003") return {{"dice", factor_}};
  if (type() != "I002") return nullptr;
  const JSON steps(0);
  for (const Vec2 point : points_) steps.Add(JSON{{"v", std::vector{point.x, point.y}}});
  return {{"serial", JSON{{"step", steps}, {"gap", gap}}}};
}

bool Blasts::reaches(Vec2 point, const Sea::Fish& fish) const {
  const float distance = Vec3(fish.position - point).length();
  return !spares(fish) && (type() == "I001" || distance <= (type() == "I002" ? seriesReach : goldenReach));
}

std::vector<Sea::Fish> Blasts::victims(std::vector<Sea::Fish> inView) const {
  std::erase_if(inView, [this](const Sea::Fish& fish) { return !reaches(points_.front(), fish); });
  return inView;
}

double Blasts::worth(const std::vector<Sea::Fish>& inView) const {
  double sum = 0;
  for (const Sea::Fish& fish : inView) {
    // A fish counts once however many points reach it, since the first blast takes it.
    if (std::ranges::any_of(points_, [&](Vec2 point) { return reaches(point, fish); })) sum += fish.payout;
  }
  return sum * factor_;
}

bool Blasts::goOn() {
  // Points are used from the front, where victims looks, so call victims first.
  points_.erase(points_.begin());
  due_ += gap;
  return !points_.empty();
}

}  // namespace practice
