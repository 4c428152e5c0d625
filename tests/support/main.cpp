// Start of every test program.
#include <gtest/gtest.h>

// Libraries stay loaded to the end, so that the leak report can still name them.
extern "C" int dlclose(void*) { return 0; }

int main(int count, char** words) {
  testing::InitGoogleTest(&count, words);
  return RUN_ALL_TESTS();
}
