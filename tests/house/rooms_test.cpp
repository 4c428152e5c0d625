// Holds the rooms to their order: a room uses those above it, never those below.
#include "engine/base/places.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace fs = std::filesystem;

namespace {

std::string textOf(const fs::path& source) {
  std::ifstream file(sourceFolder() / source);
  return {std::istreambuf_iterator<char>(file), {}};
}

// The order of the room(...) lines in CMakeLists.txt is the order of the rooms, the topmost first.
// Only a declaration at the very start of a line counts, so an indented or commented one is passed
// over.
std::vector<std::string> roomsFromTheTop() {
  const std::string text = textOf("CMakeLists.txt");
  const std::regex declaration(R"((?:^|\n)room\((\w+))");
  std::vector<std::string> rooms;
  for (std::sregex_iterator at(text.begin(), text.end(), declaration), end; at != end; ++at) rooms.push_back((*at)[1]);
  return rooms;
}

// With their paths from the root, as they are included.
std::vector<fs::path> sourcesOf(const std::string& room) {
  std::vector<fs::path> sources;
  for (const auto& entry : fs::recursive_directory_iterator(sourceFolder() / room)) {
    const auto kind = entry.path().extension();
    if (kind == ".cpp" || kind == ".h") sources.push_back(entry.path().lexically_relative(sourceFolder()));
  }
  // A room without sources would let the tests that loop over them pass without having checked
  // anything.
  EXPECT_FALSE(sources.empty()) << room;
  return sources;
}

// Reads only lines that begin exactly with the quoted form; headers in angle brackets and indented
// includes are left out. What these headers include in turn is not followed.
std::vector<fs::path> includedBy(const fs::path& source) {
  constexpr std::string_view start = "#include \"";
  std::ifstream file(sourceFolder() / source);
  std::vector<fs::path> headers;
  for (std::string line; std::getline(file, line);) {
    if (!line.starts_with(start)) continue;
    headers.emplace_back(line.substr(start.size(), line.find('"', start.size()) - start.size()));
  }
  return headers;
}

// The first part of a path from the root: "engine/base/places.h" gives "engine". The path must not
// be empty.
std::string roomOf(const fs::path& source) { return *source.begin(); }

// The folder of its room in which it lies; empty for what lies at the door.
std::string folderOf(const fs::path& source) {
  return std::distance(source.begin(), source.end()) > 2 ? *std::next(source.begin()) : "";
}

TEST(Rooms, UseOnlyThoseAboveThem) {
  const auto rooms = roomsFromTheTop();
  ASSERT_THAT(rooms, testing::Contains("engine"));
  for (auto own = rooms.begin(); own != rooms.end(); ++own) {
    for (const fs::path& source : sourcesOf(*own)) {
      for (const fs::path& header : includedBy(source)) {
        // Both iterators point into the same list, so "<=" means the own room or one above it. A
        // header whose first folder is no declared room gives end(), which lies behind each room,
        // and fails as well.
        EXPECT_TRUE(std::ranges::find(rooms, roomOf(header)) <= own) << source << " uses " << header;
      }
    }
  }
}

TEST(Rooms, NoGameIncludesAnother) {
  const std::set<std::string> kits{"kit", "cards", "dice"};
  // Fishing is one game as a whole; in the rooms ending in "_games" each folder is a game, except
  // the shared kits. An empty result means that the file belongs to no game. A kit may therefore
  // include no game's header, since its own result is empty too.
  const auto gameOf = [&](const fs::path& source) -> std::string {
    const std::string room = roomOf(source), folder = folderOf(source);
    if (room == "fishing") return room;
    return room.ends_with("_games") && !kits.contains(folder) ? folder : "";
  };
  for (const std::string room : {"slot_games", "table_games", "fishing"}) {
    for (const fs::path& source : sourcesOf(room)) {
      if (source == fs::path(room) / (room + ".cpp")) continue;  // the door names them all
      for (const fs::path& header : includedBy(source)) {
        EXPECT_THAT(gameOf(header), testing::AnyOf("", gameOf(source))) << source << " uses " << header;
      }
    }
  }
}

TEST(Rooms, ModelsIncludeNoScreen) {
  constexpr std::string_view screens[] = {"engine/widgets/", "engine/text/label", "engine/drawing/sprite",
                                          "shell/ui/",       "shell/widgets/",    "shell/windows/window_base",
                                          "shell/common/common_manager"};
  for (const fs::path& source : sourcesOf("models")) {
    for (const std::string header : includedBy(source)) {
      for (const auto screen : screens) EXPECT_FALSE(header.starts_with(screen)) << source << " uses " << header;
    }
  }
}

// Searches the whole text, so a word in a comment or a string fails just like an include. The
// search minds upper and lower case, hence both spellings.
TEST(Rooms, OfThePlayerKnowNothingOfWhatIsForDevelopers) {
  for (const std::string& room : roomsFromTheTop()) {
    if (room == "showroom" || room == "client" || room == "practice") continue;
    for (const fs::path& source : sourcesOf(room)) {
      const std::string text = textOf(source);
      for (const char* word : {"showroom", "Showroom", "practice", "Practice"}) {
        EXPECT_EQ(text.find(word), text.npos) << source << " names \"" << word << '"';
      }
    }
  }
}

}  // namespace
