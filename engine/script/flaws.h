// Finds on the stage what a player would call broken:
//   - a text that spills out of its box, has shrunk below 14 pixels, or is cut by the window's or a panel's edge
//   - two texts that overlap
//   - the tile of a picture that nobody has drawn
//   - something to touch that lies outside the window
// What a scroll view clips, what a mask covers and what has mostly faded does not count. A layout excuses a node that is
// meant so, with all below it, by tag="unchecked".
#pragma once

#include <string>
#include <vector>

// One line for each flaw, naming its node.
std::vector<std::string> findFlaws();
