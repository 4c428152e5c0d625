// Start of every test program.
#include <gtest/gtest.h>

#include <cstdlib>

// Libraries stay loaded to the end, so that the leak report can still name them.
extern "C" int dlclose(void*) { return 0; }

int main(int count, char** words) {
  setenv("DBUS_SESSION_BUS_ADDRESS", "none:", 1);  // no test touches what the desktop keeps for its user
  testing::InitGoogleTest(&count, words);
  return RUN_ALL_TESTS();
}
