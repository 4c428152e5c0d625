#include "engine/text/text.h"

#include "engine/text/label.h"

void registerText() { registerComponent<Label>("Label"); }
