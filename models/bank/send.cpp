/*
 * Sends gold to other players, and keeps the lists of pending transfers, finished ones and
 * requests for gold. `sendInvite` takes the credit out of the game, launches the transfer and adds
 * it to `transferingList`. `transferAgree` changes its state there; `transferSend` and
 * `transferCancel` move it to the records through `addNewHistory`. `tellPending` reports the
 * number of pending ones and sets the timer that drops those whose time is up.
 */
#include "models/bank/send.h"

#include <algorithm>
#include <cmath>

#include "engine/base/owned.h"
#include "engine/engine.h"
#include "models/bank/game_credit.h"
#include "models/player/user.h"
#include "models/social/chat.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"

namespace {

Send::TRANSFERDATA readTransfer(const JSON& told) {
  return {.transferCode = told["transferCode"].str(),
          .sendTime = told["sendTime"].i(),
          .expireTime = told["expire"].i(),
          .gold = told["gold"].l(),
          .senderGID = told["senderGID"].str(),
          .receiverGID = told["receiverGID"].str(),
          .state = told["state"].str()};
}

// Gives a request the shape of a transfer. The receiver is the player and the state is set here,
// not read. A request brings one time, which fills both fields, so its `expireTime` is no
// deadline.
Send::TRANSFERDATA readRequest(const JSON& told) {
  return {.transferCode = told["id"].str(),
          .sendTime = told["time"].i(),
          .expireTime = told["time"].i(),
          .gold = told["gold"].l(),
          .senderGID = told["gid"].str(),
          .receiverGID = user().gid,
          .state = "AGENCY",
          .nickname = told["nickname"].text()};
}

Send::TRANSFERRECORD recordOf(const Send::TRANSFERDATA& transfer, const std::string& state, int finishTime) {
  return {transfer.transferCode, finishTime, transfer.gold, transfer.senderGID, transfer.receiverGID, state};
}

bool isBlackListed(const Send::TRANSFERDATA& transfer) {
  // Both ends are checked, since the player may be either of them.
  return chat().checkIsBlack(transfer.senderGID) || chat().checkIsBlack(transfer.receiverGID);
}

auto withCode(std::vector<Send::TRANSFERDATA>& list, const std::string& code) {
  return std::ranges::find(list, code, &Send::TRANSFERDATA::transferCode);
}

}  // namespace

Send& goldTransfer() { return *global().QOR->service<Send>(); }

void Send::onEveryLogin() {
  // Only the flags fall; the lists keep their entries until they are next updated.
  isUpdateTransferList = isUpdateAgencyList = isUpdateTransferRecordList = false;
  // Gold that comes or comes back may be that of a pending transfer.
  for (const char* push : {Protocol::On::SEND2PLAYER, Protocol::On::UPDATEASSET}) {
    qor.On(*this, push, [this](const JSON&) {
      if (pendingCount() > 0) updateTransferList(*this, {});
    });
  }
}

// ---- how much may be sent

void Send::checkSendState(const Tracked& owner, TakeCode next) {
  const auto answer = owned(owner, std::move(next));
  qor.webserver->getTransferState(*this, user().gid, [this, answer](int error, const JSON& reply) {
    if (error != 0) {
      todaySend = askFailed;
    } else if (reply.has("todayFee")) {
      // The reply has two forms: gold and fee apart, or one sum. Both end up as a single total,
      // which is what the quota is compared with. A locked amount is read only in the first form,
      // and a reply without it keeps the old one.
      todaySend = reply["todayGold"].l() + reply["todayFee"].l();
      if (reply.has("lockGold")) lockGold = reply["lockGold"].l();
    } else {
      todaySend = reply["todayTransferredGold"].l();
    }
    answer(error);
  });
}

std::vector<Send::SENDRULE> Send::sendRule() const {
  std::vector<SENDRULE> rules;
  for (const auto& [name, rule] : qor.sysConfig_json["sendRule"]) {
    // A negative fee becomes 0, so that the divisor in `upboundSendValue` can't fall below 1.
    rules.push_back({rule["quota"].l(), rule["keep"].l(), rule["limit"].l(), std::max(0.0, rule["fee"].d()),
                     rule["unlimitedLevel"].i()});
  }
  return rules;
}

std::int64_t Send::upboundSendValue(int vip) const {
  const std::vector<SENDRULE> rules = sendRule();
  // A level without a rule gives -1, as distinct from 0, where a rule exists but nothing may be
  // sent.
  if (vip < 0 || vip >= std::ssize(rules)) return -1;
  const SENDRULE& rule = rules[static_cast<std::size_t>(vip)];

  // The larger of the two amounts stays behind, not their sum.
  double available = std::nearbyint(user().show_gold()) - static_cast<double>(std::max(lockGold, rule.keep));
  // A negative `unlimitedLevel` means that no level lifts the quota.
  const bool isAboveQuotas = rule.unlimitedLevel >= 0 && user().level() >= rule.unlimitedLevel;
  if (!isAboveQuotas && rule.quota != SENDRULE::noQuota) {
    if (rule.quota <= 0) return 0;
    available = std::min(available, static_cast<double>(rule.quota) - static_cast<double>(todaySend));
  }
  // The fee comes on top, so the gold and its fee together must fit. With 10000 gold, 2000 to
  // keep, a quota of 6000, 500 sent today and a fee of 0.25: 8000 is cut to 5500, and 5500 / 1.25
  // gives 4400, whose fee of 1100 makes up the rest. An overdrawn quota gives 0.
  return static_cast<std::int64_t>(std::max(0.0, available / (1 + rule.fee)));
}

// ---- the steps of a transfer

void Send::sendInvite(const Tracked& owner, const std::string& targetGID, std::int64_t gold, const std::string& pwd,
                      Completion next) {
  const Completion answer = owned(owner, std::move(next));
  // Both refusals come before the credit is taken out, so they leave a game undisturbed.
  if (!user().userdata.canSend()) return answer(mayNotSend, nullptr);
  if (chat().checkIsBlack(targetGID)) return answer(blackListed, nullptr);
  GameCredit::checkPlayerState(*this, [=, this] {
    // The wallet writes are counted here, after the credit has come out, and not when `sendInvite`
    // was called.
    const auto answered = [this, answer, asked = user().walletWrites](int error, const JSON& reply) {
      error == 0 ? launched(reply, asked, answer) : launchRefused(error, reply, answer);
    };
    qor.webserver->transferLaunch(*this, user().gid, targetGID, gold, pwd, answered);
  });
}

void Send::launched(const JSON& reply, int asked, const Completion& next) {
  transferingList.push_back(readTransfer(reply));
  // Counted with the fee, as `checkSendState` does, so the next `upboundSendValue` is right
  // without asking the server.
  todaySend += reply["gold"].l() + reply["fee"].l();
  GameCredit::retunPlayerAsset(*this, reply, asked, [this, reply, next] {
    tellPending();
    next(0, reply);
  });
}

void Send::launchRefused(int error, const JSON& reply, const Completion& next) {
  // The credit was taken out for the launch, so it goes back in before the refusal is told. Only
  // the two errors below reach `next`; others go to the session's error callback.
  GameCredit::moveWalletIn(*this, [this, error, reply, next] {
    if (error == wrongSecret || error == notPossible) next(error, reply);
    else qor.error_callback();
  });
}

void Send::transferAgree(const Tracked& owner, const std::string& code,
                         std::function<void(int, const std::string&)> next) {
  const auto answer = owned(owner, std::move(next));
  qor.webserver->transferAgree(*this, user().gid, code, [this, code, answer](int error, const JSON& reply) {
    if (error != 0) return answer(error, std::string());
    // The state is the one the server names, and the caller gets the same text.
    setTransferDataState(code, reply["state"].str());
    answer(0, reply["state"].str());
  });
}

void Send::transferSend(const Tracked& owner, const std::string& code, const std::string& targetGID, TakeCode next) {
  const auto answer = owned(owner, std::move(next));
  qor.webserver->transferSend(*this, user().gid, targetGID, code, [this, code, answer](int error, const JSON& reply) {
    // On failure the transfer stays pending, so it can be tried again.
    if (error == 0) addNewHistory(code, reply["state"].str(), reply["finishTime"].i());
    answer(error);
  });
}

void Send::transferCancel(const Tracked& owner, const std::string& code, TakeCode next) {
  const auto answer = owned(owner, std::move(next));
  const auto take = [this, code, answer, asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0) return answer(error);
    // The transfer leaves the pending list only after the wallet has been dealt with. Its finish
    // time is the present server time, not one from the reply.
    const auto finish = [this, code, reply, answer] {
      addNewHistory(code, reply["state"].str(), qor.timestamp());
      answer(0);
    };
    // Without a "player" in the reply there is no wallet to take, and the history is written at
    // once.
    reply.has("player") ? GameCredit::retunPlayerAsset(*this, reply, asked, finish) : finish();
  };
  qor.webserver->transferCancel(*this, user().gid, code, take);
}

void Send::removeAgency(const Tracked& owner, const std::string& code, TakeCode next) {
  const auto answer = owned(owner, std::move(next));
  qor.webserver->transferRequestCancel(*this, code, [this, code, answer](int error, const JSON&) {
    if (error != 0) return answer(error);
    // An update of the list may have removed the request meanwhile. The cancellation still counts
    // as done.
    if (const auto request = withCode(agencyList, code); request != agencyList.end()) agencyList.erase(request);
    onReceiveMsgCountChange(requestCount());
    answer(0);
  });
}

// ---- the lists

void Send::setTransferDataState(const std::string& code, const std::string& state) {
  const auto transfer = withCode(transferingList, code);
  // An unknown code, or a transfer with somebody on the black list, is left as it is.
  if (transfer != transferingList.end() && !isBlackListed(*transfer)) transfer->state = state;
}

void Send::addNewHistory(const std::string& code, const std::string& state, int finishTime) {
  if (const auto transfer = withCode(transferingList, code); transfer != transferingList.end()) {
    // The record is copied out before the erase, which ends the life of the entry.
    transferRecordList.push_back(recordOf(*transfer, state, finishTime));
    transferingList.erase(transfer);
  }
  sortRecords();
  tellPending();
}

// Must follow a change to `transferingList`, or the reported number and the deadline belong to the
// old list.
void Send::tellPending() {
  onSendMsgCountChange(pendingCount());
  // The old timer goes first, since it was set for a list that may have changed; an empty list
  // needs none.
  deadline_.cancel();
  if (transferingList.empty()) return;
  const int soonest = std::ranges::min(transferingList, {}, &TRANSFERDATA::expireTime).expireTime;
  // At 1000, with transfers that expire at 1300 and 1600, it wakes after 300, drops the first and
  // sets itself for another 300. The minimum of 1 keeps an entry already past its time from asking
  // for a zero or negative delay.
  deadline_ = engine().calls().after(this, std::max(soonest - qor.timestamp(), 1), [this] {
    std::erase_if(transferingList, [this](const TRANSFERDATA& one) { return one.expireTime <= qor.timestamp(); });
    tellPending();
  });
}

// Newest first; equal times keep their order.
void Send::sortRecords() { std::ranges::stable_sort(transferRecordList, std::greater(), &TRANSFERRECORD::finishTime); }

void Send::updateTransferList(const Tracked& owner, Done next) {
  const auto answer = owned(owner, std::move(next));
  transferingList.clear();
  qor.webserver->getUnfinishedTransfer(*this, user().gid, [this, answer](int error, const JSON& reply) {
    // Cleared again, because another update or a launch may have added entries since the request,
    // and they would stand twice.
    transferingList.clear();
    for (const auto& [name, told] : reply["list"]) {
      const TRANSFERDATA transfer = readTransfer(told.json());
      // Transfers already past their time are not let in, so the timer need not remove them.
      if (!isBlackListed(transfer) && qor.timestamp() < transfer.expireTime) transferingList.push_back(transfer);
    }
    tellPending();
    // A failure also gets this far: the number is reported, the flag becomes false and the caller
    // is answered.
    isUpdateTransferList = error == 0;
    answer();
  });
}

void Send::updateAgencyList(const Tracked& owner, Done next) {
  const auto answer = owned(owner, std::move(next));
  agencyList.clear();
  // A player without a master code has no requests to fetch. The flag is left alone.
  if (user().userdata.masterCode.empty()) return answer();
  qor.webserver->getTransferRequest(*this, [this, answer](int error, const JSON& reply) {
    if (error != 0) return answer();
    // Cleared a second time for the same reason as in `updateTransferList`. After a failure the
    // list stays as the first clearing left it, and neither the flag nor the reported number is
    // touched.
    agencyList.clear();
    for (const auto& [name, told] : reply["list"]) agencyList.push_back(readRequest(told.json()));
    onReceiveMsgCountChange(requestCount());
    isUpdateAgencyList = true;
    answer();
  });
}

void Send::updateTransferRecordList(const Tracked& owner, Done next) {
  const auto answer = owned(owner, std::move(next));
  transferRecordList.clear();
  qor.webserver->getTransferRecords(*this, user().gid, [this, answer](int error, const JSON& reply) {
    if (error != 0) return answer();
    transferRecordList.clear();
    for (const auto& [name, told] : reply["list"]) {
      // The entry is read as a transfer first, since a record shares its code, gold and both gids.
      transferRecordList.push_back(recordOf(readTransfer(told.json()), told["state"].str(), told["finishTime"].i()));
    }
    sortRecords();
    isUpdateTransferRecordList = true;
    answer();
  });
}
