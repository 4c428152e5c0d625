// The shell, with the components of the showroom.
#pragma once

#include "showroom/showroom.h"
#include "tests/support/shell_test.h"

struct ShowroomTest : ShellTest {
  ShowroomTest() { registerShowroom(); }
};
