/*
 * Ties each service class of the models to the name it is registered under. Other code then
 * reaches a service through the session by its type, as setting() does with service<Setting>().
 */
#include "models/models.h"

#include "models/activities/activity.h"
#include "models/activities/activity_new.h"
#include "models/activities/agency.h"
#include "models/bank/bank.h"
#include "models/bank/gold_mary.h"
#include "models/bank/revive.h"
#include "models/bank/sell_gold.h"
#include "models/bank/send.h"
#include "models/player/setting.h"
#include "models/player/user.h"
#include "models/slots/jackpot.h"
#include "models/slots/slot.h"
#include "models/social/chat.h"
#include "models/social/g_party.h"
#include "models/social/mail.h"
#include "models/social/marquee.h"
#include "models/store/store.h"
#include "models/store/store_package.h"
#include "models/tables/plugin_game.h"
#include "shell/door.h"

// The order of the rows matters: a service built on LoginPart adds its callback to onLogin in its
// constructor, so moving the row of Setting or Send also moves its turn in the login.
void registerModels() {
  registerService<User>("User");
  registerService<Setting>("Setting");
  registerService<Slot>("Slot");
  registerService<Mail>("Mail");
  registerService<Chat>("Chat");
  registerService<Marquee>("Marquee");
  registerService<GParty>("GParty");
  registerService<Jackpot>("Jackpot");
  registerService<Store>("Store");
  registerService<StorePackage>("StorePackage");
  registerService<Activity>("Activity");
  registerService<ActivityNew>("ActivityNew");
  registerService<Agency>("Agency");
  registerService<GoldMary>("GoldMary");
  registerService<Revive>("Revive");
  registerService<Bank>("Bank");
  registerService<Send>("Send");
  registerService<SellGold>("SellGold");
  registerService<PluginGame>("PluginGame");
}
