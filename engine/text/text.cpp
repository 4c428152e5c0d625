/*
 * Registers both component classes under the names that layouts use.
 */
#include "engine/text/text.h"

#include "engine/text/roll_number.h"

void registerText() {
  registerComponent<Label>("Label");
  registerComponent<RollNumber>("RollNumber");
}
