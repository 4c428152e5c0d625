/*
 * Makes up the other players from a fixed list of names. An id is firstGid plus the place in that
 * list, so a profile can be built again from id or name with nothing stored; a change in the order
 * of names gives them other ids.
 */
#include "practice/tables/crowd.h"

#include <algorithm>

#include "session/facade/user_data.h"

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
  // Goes on from a random place past those present, and from the last name to the first. After a
  // full round it gives up, so somebody is met twice only if all are present.
  for (int tried = 0; tried < count && std::ranges::count(presentGids, gid()) > 0; ++tried) {
    number = (number + 1) % count;
  }
  return {gid(), names[number], random.whole(5, 60), random.whole(1, 4), smallestStake * random.whole(800, 9000)};
}

JSON profileOfStranger(const std::string& gid, const std::string& nickname) {
  for (int number = 0; number < count; ++number) {
    const std::string ownGid = std::to_string(firstGid + number), name = names[number];
    // With a gid the nickname is ignored. "30020" is place 19, "NightOwl", with level 5 + 2 * 19 =
    // 43.
    if (gid.empty() ? nickname != name : gid != ownGid) continue;
    USERDATA record;
    record.InitFlag(USERDATA::ownAvatar, '1');
    record.InitFlag(USERDATA::replayNickname, name == "NightOwl" ? '1' : '0');
    return {{"gid", ownGid}, {"nickname", name}, {"flags", record.flags}, {"level", 5 + 2 * number}, {"vip", 1}};
  }
  return nullptr;
}

}  // namespace practice
