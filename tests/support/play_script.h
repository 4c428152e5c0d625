// Plays scripts of tests/scripts through the whole client, as a person would. A test fails if its script does not come to its end.
#pragma once

#include "client/program.h"
#include "tests/support/packed_content.h"
#include "tests/support/practice_service.h"

#include <gtest/gtest.h>

#include <fstream>
#include <map>

inline std::string contentOf(const std::filesystem::path& path) {
  std::ifstream file(path, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

// Gives the pictures that the script saved. It runs in a folder of its own, which is gone afterwards.
inline std::map<std::string, std::string> play(const std::string& name, ProgramOptions options = {}) {
  const TestFolder folder;
  const auto before = std::filesystem::current_path();
  std::filesystem::current_path(folder.path);
  options.script = SOURCE_DIR "/tests/scripts/" + name + ".script";
  options.content = SOURCE_DIR "/content";
  options.data = folder.path / "data";
  options.drawn = BUILD_DIR "/pictures";
  EXPECT_EQ(runProgram(options), 0) << name;
  std::filesystem::current_path(before);

  std::map<std::string, std::string> pictures;
  for (const auto& entry : std::filesystem::directory_iterator(folder.path)) {
    if (entry.path().extension() == ".png") pictures[entry.path().filename()] = contentOf(entry.path());
  }
  return pictures;
}

// The practice servers, and the settings that lead the client to them.
struct Servers {
  PracticeService practice{{.bundles = PackedContent::folder()}};

  explicit Servers(const char* language) {
    practice.invite();
    setenv("CLIENT_LANGUAGE", language, 1);
  }
};
