// A span of time as count-downs show it.
#pragma once

#include <algorithm>

struct TimeLeft {
  // Without days the hours go on beyond 23. A time that is over is all zeros.
  explicit TimeLeft(int left, bool withDays = false) {
    left = std::max(left, 0);
    days = withDays ? left / 86400 : 0;
    hours = left / 3600 - days * 24;
    minutes = left / 60 % 60;
    seconds = left % 60;
  }

  int days, hours, minutes, seconds;
};
