/*
 * Registers three light components by name; ChaseLights is left out, being a base for two of them.
 */
#include "shell/lights/lights.h"

#include "shell/lights/neon_controller.h"
#include "shell/lights/run_light.h"
#include "shell/lights/switch_lights.h"

void registerLights() {
  registerComponent<NeonController>("NeonController");
  registerComponent<RunLight>("RunLight");
  registerComponent<SwitchLights>("SwitchLights");
}
