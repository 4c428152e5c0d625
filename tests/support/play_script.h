// Plays scripts of tests/scripts through the whole client, as a person would. A test fails if its script does not come
// to its end.
#pragma once

#include "client/program.h"
#include "engine/base/places.h"
#include "engine/drawing/image.h"
#include "tests/support/packed_content.h"
#include "tests/support/practice_service.h"

#include <gtest/gtest.h>

#include <fstream>
#include <map>

inline std::string contentOf(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

// The script saves its pictures in that folder. Settings and downloads are gone afterwards.
inline void playIn(const std::filesystem::path& folder, const std::string& name, ProgramOptions options) {
  const TestFolder data;
  const auto before = std::filesystem::current_path();
  std::filesystem::current_path(folder);
  options.script = sourceFolder() / "tests/scripts" / (name + ".script");
  options.content = sourceFolder() / "content";
  options.data = data.path;
  options.drawn = buildFolder() / "pictures";
  EXPECT_EQ(runProgram(options), 0) << name;
  std::filesystem::current_path(before);
}

// Gives the pictures that the script saved.
inline std::map<std::string, std::string> play(const std::string& name, ProgramOptions options = {}) {
  const TestFolder folder;
  playIn(folder.path, name, std::move(options));
  std::map<std::string, std::string> pictures;
  for (const auto& entry : std::filesystem::directory_iterator(folder.path)) {
    if (entry.path().extension() == ".png") pictures[entry.path().filename()] = contentOf(entry.path());
  }
  return pictures;
}

// The user's pictures folder, with one that can be read and one that can't.
struct UserPictures : TestFolder {
  UserPictures() {
    std::ofstream(path / "new.png", std::ios::binary) << writePng(Image(300, 200));
    std::ofstream(path / "broken.jpg") << "no picture";
  }
};

// The practice servers, and the settings that lead the client to them.
struct Servers {
  PracticeService practice;

  explicit Servers(const char* language, bool realTime = false,
                   const std::filesystem::path& bundles = PackedContent::folder(), const std::string& weather = "")
      : practice({.bundles = bundles, .weather = weather, .ledClock = !realTime}) {
    practice.invite();
    setenv("CLIENT_LANGUAGE", language, 1);
  }
};
