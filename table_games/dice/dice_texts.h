// The texts that both dice games share: buttons, refusals of a bet, the windows.
#pragma once

#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

inline TextTable diceTexts() { return global().tool.texts("common", "Dice"); }
// Those of the game whose scene the node belongs to.
inline TextTable gameTexts(const Node& node) { return global().tool.texts(node.bundle(), "Game"); }
