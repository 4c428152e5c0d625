// Builds screens from layout files. What a layout file may hold is told in engine/formats/layout.md.
//
//   Node& window = loadLayout(engine().stage().scene(), "alert", "common");
//   window.get<AlertWindow>()->open();
//
// All nodes and components of a file are made first, then fields and references are set, then every component is told
// that it was created, hidden or not; after that what is shown begins to run. A mistake in the file gives a message and
// leaves out only what it concerns.
#pragma once

#include "engine/nodes/node.h"

// Adds the layout below `parent`. It is looked for in the bundle (that of the parent if none is given), then in the
// common ones. When there is none, an empty node of the file's name takes its place.
Node& loadLayout(Node& parent, std::string_view file, std::string_view bundle = "");

// Copies a template: a subtree that a layout brought, hidden as a rule. The copy stands beside it (or below `parent`),
// at the same place, scale and size, hidden if the template is; references within the template point into the copy.
Node& copyOf(const Node& original, Node* parent = nullptr);
