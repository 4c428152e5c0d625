// The game's texts, in the player's language.
#pragma once

#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

inline TextTable paTexts() { return global().tool.texts("8003", "Game"); }
