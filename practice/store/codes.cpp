/*
 * Redeems a gift code: finds it in the document "codes", notes it in the player's record, and adds
 * its content to the wallet.
 */
#include "practice/store/codes.h"

#include "practice/player/profiles.h"

namespace practice {
namespace {

enum Refusal { Unknown = 201, UsedAlready = 211 };

}  // namespace

Codes::Codes(World& world) : Domain(world, "codes") { web("transaction/codeRedemption", &Codes::redeem); }

JSON Codes::redeem(Call& call) {
  const std::string code = call.body["redeemCode"].str();
  const JSON gift = world().replies.document("codes")[code].json();
  if (!gift || !call.player) return envelope(Unknown);
  // Such a code is refused before anything is noted, so each try gets the same answer.
  if (gift.has("error")) return envelope(gift["error"].i());
  Player& player = *call.player;
  if (record(player).has(code)) return envelope(UsedAlready);
  record(player).Add(code, true);

  const JSON::Value& content = gift["content"];
  player.ledger.wallet.gold += content["gold"].d();
  player.ledger.wallet.chip += content["chip"].d();
  player.ledger.wallet.gem += content["gem"].d();
  // Never lowers the level: a player at 5 keeps it with a code for 3.
  player.vip = std::max(player.vip, gift["vip"].i());
  return success({{"player", world().domain<Profiles>().standing(player)}, {"content", content}});
}

}  // namespace practice
