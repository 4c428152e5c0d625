// The tables of texts of this room, and moments in words.
#pragma once

#include "shell/root/text_table.h"

TextTable activityTexts();
TextTable masterTexts();  // of master and apprentices, and of the lists of people

// How long ago that was in minutes, hours or days, rounded up; from thirty days on, its date.
std::string GetLastLoginTime(int time);
