#include "models/models.h"

#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/slot.h"
#include "models/tables/plugin_game.h"
#include "shell/door.h"

void registerModels() {
  registerService<User>("User");
  registerService<Setting>("Setting");
  registerService<Slot>("Slot");
  registerService<Jackpot>("Jackpot");
  registerService<PluginGame>("PluginGame");
}
