#include "practice/tables/crowd.h"

#include <algorithm>

namespace practice {
namespace {

constexpr int firstGid = 30001;  // the pictures in replies/avatars/ are named by these
constexpr const char* names[] = {"Minh Anh", "Somchai",  "Dara",     "小美",    "LuckyLin", "Bảo Ngọc",
                                 "น้องฟ้า",    "Sophea",   "阿豪",     "Tiger88", "Quốc Huy", "Ploy",
                                 "សុខា",      "Jade",     "Mr. Wen",  "Thu Hà",  "Kittisak", "Bopha",
                                 "大雄",     "NightOwl", "Hoàng Nam", "มะลิ",     "Rithy",    "Coco"};
constexpr int count = std::size(names);

}  // namespace

Stranger meetStranger(Random& random, const std::vector<std::string>& presentGids, double smallestStake) {
  int number = random.whole(0, count);
  const auto gid = [&] { return std::to_string(firstGid + number); };
  for (int tried = 0; tried < count && std::ranges::count(presentGids, gid()) > 0; ++tried) {
    number = (number + 1) % count;
  }
  return {gid(), names[number], random.whole(5, 60), random.whole(1, 4), smallestStake * random.whole(800, 9000)};
}

}  // namespace practice
