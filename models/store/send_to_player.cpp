/*
 * Loads the transfer rules, checks a transfer against them before sending it, and keeps the list
 * of past transfers. Install has to succeed first, because without its tables the player's level
 * is unknown and Send refuses. Rules that arrive and transfers that may have gone through mark the
 * records stale, so the next getRecord asks the server again.
 */
#include "models/store/send_to_player.h"

#include <algorithm>

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "models/store/store.h"
#include "session/facade/qor.h"
#include "session/socket/network.h"
#include "session/web/web_server.h"

// ---- the rules

void Store2Send2Player::Install(std::function<void()> opened) {
  qor_.webserver->getTransferInfo(*this, [this, opened](int error, const JSON& rules) {
    if (error != 0) return;
    readRules(rules);
    recordIsUpdate.hasChanged();
    isOpen_ = true;
    opened();
  });
}

// The four tables run in parallel: entry i of each belongs to level i, and "fee" decides how many
// levels there are.
void Store2Send2Player::readRules(const JSON& rules) {
  levels_.clear();
  for (int i = 0; i < rules["fee"].count(); ++i) {
    Level& level = levels_.emplace_back();
    for (const auto& [_, share] : rules["fee"][i]) level.fee.emplace_back(share);
    for (const auto& [_, gold] : rules["gold"][i]) level.addList.push_back(Decimal(gold).floor());
    // The minimum is rounded up and the maximum down, so whole amounts stay within the server's
    // bounds: 10.5 to 99.5 becomes 11 to 99.
    level.minPayout = Decimal(rules["minPayout"][i]).ceil();
    level.maxPayout = Decimal(rules["maxPayout"][i]).floor();
  }
}

Store2Send2Player::Level Store2Send2Player::level(int number) const {
  return number >= 0 && number < std::ssize(levels_) ? levels_[static_cast<std::size_t>(number)] : Level();
}

Store2Send2Player::Level Store2Send2Player::ownLevel() const { return level(user().userdata.sales()); }

std::optional<Decimal> Store2Send2Player::returnFee(int me, int target) const {
  const std::vector<Decimal> fee = level(me).fee;
  // An unknown sender has an empty fee table, so this covers both sides.
  if (target < 0 || target >= std::ssize(fee)) return std::nullopt;
  return fee[static_cast<std::size_t>(target)];
}

// ---- sending

void Store2Send2Player::Send(const Tracked& owner, const Quote& quote, const std::string& targetID,
                             const std::string& pwd, Completion next) {
  const Level own = ownLevel();
  if (own.fee.empty()) return next(levelUnknown, nullptr);
  // A negative maximum means no limit. A negative minimum needs no such test, since amounts below
  // 1 are refused anyway.
  const bool isTooMuch = own.maxPayout >= 0 && quote.gold > own.maxPayout;
  if (quote.gold < 1 || quote.gold < own.minPayout || isTooMuch) return next(outOfBounds, nullptr);
  if (user().show_gold() < static_cast<double>(quote.total())) return next(notEnoughGold, nullptr);
  if (!NetWorkManager::isConnect()) return next(Store::offline, nullptr);
  const auto tell = owned(owner, std::move(next));
  const auto answered = [this, tell, asked = user().walletWrites](int error, const JSON& reply) {
    // Without an answer the transfer may still have been carried out, so the records count as
    // outdated then too.
    if (error == 0 || Store::isNoAnswer(error)) recordIsUpdate.hasChanged();
    if (error != 0) return tell(error, reply);
    // Success is told from takeWallet's continuation and not directly, so that the wallet is dealt
    // with first.
    takeWallet(reply, asked, [tell, reply] { tell(0, reply); });
  };
  qor_.webserver->transferLaunch(*this, user().gid, targetID, quote.gold, pwd, answered);
}

// ---- records

void Store2Send2Player::getRecord(const Tracked& owner, std::function<void()> next) {
  const auto goOn = owned(owner, std::move(next));
  if (recordIsUpdate) return goOn();
  qor_.webserver->getTransferRecords(*this, user().gid, [this, goOn, asked = recordIsUpdate.now()](int error, const JSON& reply) {
    // This question failed, but the list is already current, so it must not be cleared below.
    if (error != 0 && recordIsUpdate) return goOn();  // a later question has had its answer
    transferRecordList.clear();
    if (error == 0) {
      // The list counts as current from the moment of asking, not of the answer, since a transfer
      // made in between may be absent from it.
      recordIsUpdate.isAsOf(asked);
      for (const auto& [_, record] : reply["list"]) initTransferRecordData(record);
    }
    // Records with the same finishTime keep the server's order.
    std::ranges::stable_sort(transferRecordList, std::greater(), &TRANSFERRECORD::finishTime);
    goOn();
  });
}

void Store2Send2Player::initTransferRecordData(const JSON::Value& record) {
  // Transfers that were cancelled or timed out moved no gold and are left out.
  if (record["state"].str() == "CANCEL" || record["state"].str() == "TIMEOUT") return;
  transferRecordList.push_back({.transferCode = record["transferCode"].str(),
                                .finishTime = record["finishTime"].i(),
                                .gold = Decimal(record["gold"]).floor(),
                                .senderGID = record["senderGID"].str(),
                                .receiverGID = record["receiverGID"].str(),
                                .isMySend = record["senderGID"].str() == user().gid});
}
