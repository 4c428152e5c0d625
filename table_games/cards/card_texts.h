// The texts of the card games.
#pragma once

#include "shell/root/text_table.h"

class Node;

// What both games say alike.
TextTable cardTexts();
// The name of an area, a side or a winner in the game whose scene the node belongs to.
std::string cardAreaName(const Node& node, int area);
