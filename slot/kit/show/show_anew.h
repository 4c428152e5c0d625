#pragma once

#include "engine/nodes/node.h"

// Shows a node even if it is shown already, so that all on it with "restartOnShow" starts over.
inline void showAnew(Node& node) {
  node.hide();
  node.show();
}
