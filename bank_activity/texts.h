// The tables of texts of this room, and moments in words.
#pragma once

#include "shell/root/text_table.h"

TextTable activityTexts();
TextTable masterTexts();  // of master, apprentices and downline

// A moment of the server's time, as the player's clock shows it.
std::string timeText(int time, const std::string& pattern);
// How long ago that was in minutes, hours or days, rounded up; from thirty days on, its date.
std::string GetLastLoginTime(int time);
