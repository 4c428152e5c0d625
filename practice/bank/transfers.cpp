/*
 * Moves gold between players in two steps: open() takes gold and fee out of the sender's wallet
 * and holds them, finish() pays the gold out or gives both back. In between, a transfer waits
 * first for the receiver, then for the sender, until a route or a timer ends it. The transfers lie
 * as JSON documents in their senders' records, and handles to them share their content, so a timer
 * sees the state that a route has set. Whoever calls finish() must first make sure that the
 * transfer is pending.
 */
#include "practice/bank/transfers.h"

#include <cmath>

#include "practice/account/accounts.h"
#include "practice/bank/sample_customers.h"
#include "practice/player/profiles.h"
#include "session/facade/user_data.h"
#include "session/socket/protocol.h"

namespace practice {
namespace {

enum Refusal { NoSuchTransfer = 201, NoSuchPlayer = 202, WrongSecret = 205, NotPossible = 210 };

constexpr int secondsToAgree = 600;
constexpr double secondsToSendOn = 2;

bool isIn(const JSON& transfer, std::string_view state) { return transfer["state"].str() == state; }
bool isPending(const JSON& transfer) { return isIn(transfer, "WAIT_RECEIVER") || isIn(transfer, "WAIT_SENDER"); }
bool isSender(const JSON& transfer, const Call& call) { return transfer["senderGID"].str() == call.body["gid"].str(); }
bool concerns(const JSON& transfer, const Call& call) {
  return isSender(transfer, call) || transfer["receiverGID"].str() == call.body["gid"].str();
}

// Works on a copy, since adding "player" to the transfer itself would store the wallet in the
// sender's record.
JSON withWallet(const JSON& transfer, const Player& player) {
  const JSON told = JSON::Parse(transfer.ToString());
  told.Add("player", moneyOf(player.ledger.wallet));
  return told;
}

}  // namespace

Transfers::Transfers(World& world) : Domain(world, "transfers") {
  web("transaction/transferLaunch", &Transfers::launch);
  web("transaction/transferAgree", &Transfers::agree);
  web("transaction/transferSend", &Transfers::sendOn);
  web("transaction/transferCancel", &Transfers::callOff);
  web("transaction/getTodayTransferredGold", &Transfers::sentToday);
  web("transaction/getUnfinishedTransfer", [this](Call& call) { return list(call, true); });
  web("transaction/getTransferRecords", [this](Call& call) { return list(call, false); });
  // Pending transfers that are already in the records need a timer from this object;
  // watchDeadline() skips the finished ones.
  for (const JSON& transfer : all()) watchDeadline(transfer);
}

// ---- routes

JSON Transfers::launch(Call& call) {
  if (!call.player) return envelope(NoSuchPlayer);
  Player& sender = *call.player;
  if (!world().domain<Accounts>().secretFits(sender, call.body["password"].str())) return envelope(WrongSecret);
  Player* receiver = players().withGid(call.body["receiverGID"].str());
  if (!receiver || receiver == &sender) return envelope(NotPossible);
  const std::int64_t gold = call.body["gold"].l();
  const JSON transfer = open(sender, *receiver, gold, feeFor(sender, *receiver, gold));
  if (!transfer) return envelope(NotPossible);

  // For the careful player the transfer stays in WAIT_RECEIVER, and the next line starts its ten
  // minutes. For others it is finished by then, and no timer is set.
  if (receiver->gid != SampleCustomers::careful) finish(transfer, "SUCCESS");
  watchDeadline(transfer);
  return success(withWallet(transfer, sender));
}

JSON Transfers::agree(Call& call) {
  const JSON transfer = named(call);
  if (!isIn(transfer, "WAIT_RECEIVER") || isSender(transfer, call)) return envelope(NoSuchTransfer);
  transfer.Set("state", "WAIT_SENDER");
  if (transfer["senderGID"].str() == SampleCustomers::master) {
    after(secondsToSendOn, [this, transfer] {
      // The transfer may have been cancelled or timed out in the meantime, which has already
      // returned the gold; finishing it again would pay it twice.
      if (isIn(transfer, "WAIT_SENDER")) finish(transfer, "SUCCESS");
    });
  }
  return success(JSON::Parse(transfer.ToString()));
}

JSON Transfers::sendOn(Call& call) {
  const JSON transfer = named(call);
  if (!isIn(transfer, "WAIT_SENDER") || !isSender(transfer, call)) return envelope(NoSuchTransfer);
  finish(transfer, "SUCCESS");
  return success(transfer);
}

// Either side may cancel, before or after the receiver has agreed. The sender finds his refunded
// wallet in the reply; when the receiver cancels, it reaches the sender as a push.
JSON Transfers::callOff(Call& call) {
  const JSON transfer = named(call);
  if (!isPending(transfer)) return envelope(NoSuchTransfer);
  finish(transfer, "CANCEL");
  const JSON forSender = withWallet(transfer, *players().withGid(transfer["senderGID"].str()));
  if (isSender(transfer, call)) return success(forSender);
  push(transfer["senderGID"].str(), Protocol::On::UPDATEASSET, {{"player", forSender["player"]}});
  return success(transfer);
}

JSON Transfers::sentToday(Call& call) {
  std::int64_t gold = 0, fees = 0;
  for (const JSON& transfer : all()) {
    // Gold still held counts as sent, while a cancelled or expired transfer drops out of the sum.
    // The day is that of the launch, not of the finish.
    const bool counts = isSender(transfer, call) && (isPending(transfer) || isIn(transfer, "SUCCESS"));
    if (!counts || transfer["sendTime"].i() / secondsOfADay != today()) continue;
    gold += transfer["gold"].l();
    fees += transfer["fee"].l();
  }
  return success({{"todayGold", gold}, {"todayFee", fees}, {"lockGold", 0}});
}

JSON Transfers::list(const Call& call, bool pending) const {
  std::vector<JSON> listed = all();
  std::erase_if(listed, [&](const JSON& one) { return !concerns(one, call) || isPending(one) != pending; });
  return success({{"list", listed}});
}

// ---- the life of a transfer

bool Transfers::give(Player& sender, Player& receiver, std::int64_t gold) {
  const JSON transfer = open(sender, receiver, gold, 0);
  if (transfer) finish(transfer, "SUCCESS");
  return static_cast<bool>(transfer);
}

void Transfers::offer(Player& sender, const Player& receiver, std::int64_t gold) {
  if (const JSON transfer = open(sender, receiver, gold, 0)) watchDeadline(transfer);
}

std::int64_t Transfers::feeFor(Player& sender, Player& receiver, std::int64_t gold) const {
  const auto salesLevel = [this](Player& player) {
    USERDATA profile;
    profile.InitFlag(world().domain<Profiles>().flagsOf(player));
    return profile.sales();
  };
  const JSON rules = world().replies.document("web/transaction/getTransferInfo");
  // The sender's level is looked up first, then the receiver's; swapping them would read another
  // fee.
  const double share = rules["data"]["fee"][salesLevel(sender)][salesLevel(receiver)].d();
  constexpr double roundingError = 1e-6;
  // Rounds up to whole gold, but not for a mere floating-point error: 0.07 * 100 gives slightly
  // more than 7, which would become 8. On 101 gold the same share is 7.07 and does cost 8.
  return static_cast<std::int64_t>(std::ceil(share * static_cast<double>(gold) - roundingError));
}

// No document when the wallet doesn't cover it.
JSON Transfers::open(Player& sender, const Player& receiver, std::int64_t gold, std::int64_t fee) {
  const double cost = static_cast<double>(gold) + static_cast<double>(fee);
  if (gold < 1 || cost > sender.ledger.wallet.gold) return nullptr;
  sender.ledger.wallet.gold -= cost;
  sender.ledger.held += cost;

  // Codes look like 15001-1, 15001-2. They stay unique as long as the record holds nothing but
  // transfers and none is removed; all() relies on the former too.
  const std::string code = sender.gid + "-" + std::to_string(record(sender).count() + 1);
  const auto time = static_cast<std::int64_t>(now());
  const JSON transfer{{"transferCode", code}, {"senderGID", sender.gid}, {"receiverGID", receiver.gid},
                      {"gold", gold},         {"fee", fee},              {"state", "WAIT_RECEIVER"},
                      {"sendTime", time},     {"expire", time + secondsToAgree}};
  record(sender).Add(code, transfer);
  return transfer;
}

// With 100 gold and a fee of 7, held falls by 107. On success the receiver gets 100 and nobody the
// 7; in any other state the wallet gets 107 back. A second call for the same transfer would take
// from held again. The sender isn't notified here, so callers see to that.
void Transfers::finish(const JSON& transfer, const char* state) {
  transfer.Set("state", state);
  transfer.Set("finishTime", static_cast<std::int64_t>(now()));
  Ledger& sender = players().withGid(transfer["senderGID"].str())->ledger;
  const double cost = transfer["gold"].d() + transfer["fee"].d();
  sender.held -= cost;
  if (!isIn(transfer, "SUCCESS")) {
    sender.wallet.gold += cost;
    return;
  }
  Player& receiver = *players().withGid(transfer["receiverGID"].str());
  receiver.ledger.wallet.gold += transfer["gold"].d();
  push(receiver.gid, Protocol::On::SEND2PLAYER,
       {{"senderGID", transfer["senderGID"]},
        {"gold", transfer["gold"]},
        {"player", moneyOf(receiver.ledger.wallet)}});
}

void Transfers::watchDeadline(const JSON& transfer) {
  if (!isPending(transfer)) return;
  // A transfer that is already overdue ends with a delay of 0. The timer isn't stopped when a
  // transfer ends earlier, hence the second check inside.
  after(std::max(0.0, transfer["expire"].d() - now()), [this, transfer] {
    if (!isPending(transfer)) return;
    finish(transfer, "TIMEOUT");
    const Player& sender = *players().withGid(transfer["senderGID"].str());
    push(sender.gid, Protocol::On::UPDATEASSET, {{"player", moneyOf(sender.ledger.wallet)}});
  });
}

// ---- finding them

std::vector<JSON> Transfers::all() const {
  std::vector<JSON> transfers;
  for (Player& player : players().all()) {
    for (const auto& [code, transfer] : record(player)) transfers.push_back(transfer.json());
  }
  return transfers;
}

// No document unless the caller sends or receives it.
JSON Transfers::named(const Call& call) const {
  for (const JSON& transfer : all()) {
    if (transfer["transferCode"].str() == call.body["transferCode"].str() && concerns(transfer, call)) return transfer;
  }
  return nullptr;
}

}  // namespace practice
