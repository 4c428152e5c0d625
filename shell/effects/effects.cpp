/*
 * Ties nine component classes to the strings that layouts write for them. Each string repeats the
 * name of its class, and both fireworks classes come from one header. A class can be renamed as
 * long as its string stays, since layouts go by the string.
 */
#include "shell/effects/effects.h"

#include "shell/effects/effect_manager.h"
#include "shell/effects/firework_controller.h"
#include "shell/effects/gold_flight.h"
#include "shell/effects/partical_manager.h"
#include "shell/effects/render_queue.h"
#include "shell/effects/win_effect_controller_card.h"

void registerEffects() {
  registerComponent<EffectManager>("EffectManager");
  registerComponent<FireworkItemController>("FireworkItemController");
  registerComponent<Firework_Controller>("Firework_Controller");
  registerComponent<GoldFlight>("GoldFlight");
  registerComponent<ParticalManager>("ParticalManager");
  registerComponent<RenderQueueModifier>("RenderQueueModifier");
  registerComponent<SetRenderQueue>("SetRenderQueue");
  registerComponent<WinEffectController>("WinEffectController");
  registerComponent<WinEffectController_card>("WinEffectController_card");
}
