#include "practice/domains.h"

#include "practice/account/accounts.h"
#include "practice/account/greeting.h"
#include "practice/account/phones.h"
#include "practice/activities/agents.h"
#include "practice/activities/daily_login.h"
#include "practice/activities/mentors.h"
#include "practice/activities/promotions.h"
#include "practice/bank/gold_bar.h"
#include "practice/bank/masters.h"
#include "practice/bank/relief.h"
#include "practice/bank/safes.h"
#include "practice/bank/sample_customers.h"
#include "practice/bank/transfers.h"
#include "practice/dice/klaklouk.h"
#include "practice/dice/sicbo.h"
#include "practice/cards/card_games.h"
#include "practice/downloads/downloads.h"
#include "practice/fishing/fishing_game.h"
#include "practice/login/login.h"
#include "practice/messages/messages.h"
#include "practice/party_animal/wheel_game.h"
#include "practice/player/profiles.h"
#include "practice/profile/best_spins.h"
#include "practice/slots/catalogue.h"
#include "practice/slots/jackpots.h"
#include "practice/slots/machines.h"
#include "practice/slots/neighbours.h"
#include "practice/slots/pasts.h"
#include "practice/slots/spins.h"
#include "practice/social_network/social_network.h"
#include "practice/store/billing.h"
#include "practice/store/codes.h"
#include "practice/store/offers.h"
#include "practice/store/payments.h"
#include "practice/store/payouts.h"
#include "practice/tables/game_hall.h"

namespace practice {

void addDomains(World& world) {
  world.add<Downloads>();
  world.add<Login>();
  world.add<SocialNetwork>();
  world.add<Profiles>();
  world.add<Phones>();
  world.add<Accounts>();
  world.add<Greeting>();
  world.add<DailyLogin>();
  world.add<Catalogue>();
  world.add<Jackpots>();
  world.add<Machines>();
  world.add<Neighbours>();
  world.add<Pasts>();
  world.add<Spins>();
  world.add<BestSpins>();
  world.add<Messages>();
  world.add<Payments>();
  world.add<Payouts>();
  world.add<Billing>();
  world.add<Codes>();
  world.add<Offers>();
  world.add<Safes>();
  world.add<Transfers>();
  world.add<Masters>();
  world.add<Relief>();
  world.add<GoldBar>();
  world.add<SampleCustomers>();
  world.add<Promotions>();
  world.add<Mentors>();
  world.add<Agents>();
  world.add<GameHall>();  // before the games that it hosts
  world.add<BaccaratGame>();
  world.add<DragonTigerGame>();
  world.add<FishingGame>();
  world.add<Sicbo>();
  world.add<KlaKlouk>();
  world.add<WheelGame>();
}

}  // namespace practice
