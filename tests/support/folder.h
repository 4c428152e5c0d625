// An empty folder for one test, gone with it.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

struct TestFolder {
  std::filesystem::path path;
  TestFolder() {
    std::string name = std::filesystem::temp_directory_path() / "client_test_XXXXXX";
    path = mkdtemp(name.data());
  }
  ~TestFolder() { std::filesystem::remove_all(path); }
  TestFolder(const TestFolder&) = delete;
  TestFolder& operator=(const TestFolder&) = delete;
};
