#include "engine/device/secrets.h"

#include "tests/support/folder.h"

#include <gmock/gmock.h>

#include <fstream>

// The storage's library keeps a few texts to the end. Only a full look at the stack shows that they are its own.
extern "C" const char* __asan_default_options() { return "fast_unwind_on_malloc=0"; }
extern "C" const char* __lsan_default_suppressions() { return "leak:libgio"; }

namespace {

TEST(Secrets, LastInTheProtectedStorageAndNeverInTheClear) {
  const TestFolder folder;
  const auto file = folder.path / "keyring";
  setenv("SECRET_BACKEND", "file", 1);
  setenv("SECRET_FILE_TEST_PASSWORD", "test", 1);
  setenv("SECRET_FILE_TEST_PATH", file.c_str(), 1);
  Secrets("here").set("password", "open sesame");
  EXPECT_EQ(Secrets("here").get("password"), "open sesame");
  EXPECT_EQ(Secrets("elsewhere").get("password"), "");
  std::ifstream stream(file, std::ios::binary);
  const std::string stored((std::istreambuf_iterator<char>(stream)), {});
  EXPECT_GT(stored.size(), 0u);
  EXPECT_THAT(stored, testing::Not(testing::HasSubstr("sesame")));
  Secrets("here").remove("password");
  EXPECT_EQ(Secrets("here").get("password"), "");
}

}  // namespace
