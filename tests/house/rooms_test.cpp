// Holds the rooms to their order: a room uses those above it, never those below.
#include "engine/base/places.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

std::vector<std::string> roomsFromTheTop() {
  std::ifstream file(sourceFolder() / "CMakeLists.txt");
  const std::string text((std::istreambuf_iterator<char>(file)), {});
  const std::regex declaration(R"((?:^|\n)room\((\w+))");
  std::vector<std::string> rooms;
  for (std::sregex_iterator at(text.begin(), text.end(), declaration), end; at != end; ++at) rooms.push_back((*at)[1]);
  return rooms;
}

// The rooms that a source includes files of.
std::vector<std::string> roomsUsedBy(const std::filesystem::path& source) {
  std::ifstream file(source);
  const std::regex include("^#include \"(\\w+)/");
  std::vector<std::string> rooms;
  std::smatch found;
  for (std::string line; std::getline(file, line);) {
    if (std::regex_search(line, found, include)) rooms.push_back(found[1]);
  }
  return rooms;
}

TEST(Rooms, UseOnlyThoseAboveThem) {
  const auto rooms = roomsFromTheTop();
  ASSERT_THAT(rooms, testing::Contains("engine"));
  for (std::size_t own = 0; own < rooms.size(); ++own) {
    int sources = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sourceFolder() / rooms[own])) {
      const auto kind = entry.path().extension();
      if (kind != ".cpp" && kind != ".h") continue;
      ++sources;
      for (const std::string& used : roomsUsedBy(entry.path())) {
        const auto place = static_cast<std::size_t>(std::find(rooms.begin(), rooms.end(), used) - rooms.begin());
        EXPECT_LE(place, own) << entry.path() << " uses " << used;
      }
    }
    EXPECT_GT(sources, 0) << rooms[own];
  }
}

}  // namespace
