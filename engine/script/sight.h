// The stage as somebody sees it who sits before the screen: only what is shown, only what a finger can reach.
#pragma once

#include "engine/base/geometry.h"
#include "engine/drawing/image.h"

#include <string>
#include <vector>

class Node;

// The first shown node of that name, or at the end of that path. Null when there is none.
Node* shownNode(const std::string& name);

// Whether a shown label on it or below it holds the text. Places such as {0} in the text stand for anything.
bool holdsText(const Node& node, const std::string& text);

// What the screen shows in that part of the design.
Image lookAt(const Rect& place);

// In the design.
Vec2 middleOf(const Node& node);
// Why a finger on its middle would not touch it or something inside it; empty when it would.
std::string whatBlocks(const Node& node);
// Moves the scroll view that holds it, if it can't be touched where it is.
void scrollIntoView(const Node& node);
// The middles of all touch areas that a finger would reach there.
std::vector<Vec2> placesToTouch();
