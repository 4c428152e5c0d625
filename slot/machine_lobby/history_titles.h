// The headings of a machine's history: those that the catalogue has for the game, else the usual ones.
#pragma once

#include <string>

struct HistoryTitles {
  std::string megaWin, feature;  // of the two columns
  std::string count, history;    // of the first row, and of those below it
};

HistoryTitles historyTitles(const std::string& gameID);
