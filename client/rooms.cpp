/*
 * Runs the registrations one after another, the models ahead of the rooms; a new room needs its
 * include and its call here to become part of the client.
 */
#include "client/rooms.h"

#include "account/account.h"
#include "bank_activity/bank_activity.h"
#include "fishing/fishing.h"
#include "lobby/lobby.h"
#include "models/models.h"
#include "profile/profile.h"
#include "showroom/showroom.h"
#include "slot/slot.h"
#include "slot_games/slot_games.h"
#include "social/social.h"
#include "store/store.h"
#include "table_games/table_games.h"

void registerRooms() {
  registerModels();
  registerAccount();
  registerSocial();
  registerStore();
  registerBankActivity();
  registerProfile();
  registerLobby();
  registerSlot();
  registerSlotGames();
  registerTableGames();
  registerFishing();
  registerShowroom();
}
