// Gold sent from one player to another.
//
//   launch: WAIT_RECEIVER --the receiver agrees--> WAIT_SENDER --the sender sends it on--> SUCCESS
//
// The gold leaves the sender's wallet at the launch, in a game too (game_credit.h). From both waiting states it comes
// back by CANCEL or TIMEOUT. A transfer that ends elsewhere leaves the pending list when its gold arrives, at its
// deadline, or at the next reload.
//
// Nothing here guards against a second press; that is left to the pages.
#pragma once

#include <vector>

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Send : public Service, LoginPart {
public:
  using Done = std::function<void()>;
  using TakeCode = std::function<void(int error)>;

  // What a VIP level may send.
  struct SENDRULE {
    static constexpr int noQuota = -2;
    std::int64_t quota = 0;   // of gold and fees, a day
    std::int64_t keep = 0;    // stays in the wallet
    std::int64_t limit = 0;   // the smallest amount
    double fee = 0;           // as a fraction of the amount
    int unlimitedLevel = -1;  // the player's level from which there is no quota; never if negative
  };
  struct TRANSFERDATA {
    std::string transferCode;
    int sendTime = 0, expireTime = 0;
    std::int64_t gold = 0;
    std::string senderGID, receiverGID, state, nickname;
  };
  struct TRANSFERRECORD {
    std::string transferCode;
    int finishTime = 0;
    std::int64_t gold = 0;
    std::string senderGID, receiverGID, state;
  };

  explicit Send(QOR& session) : LoginPart(session) {}

  // ---- how much may be sent
  static constexpr int notAsked = -1, askFailed = -2;
  std::int64_t todaySend = notAsked;  // with fees
  std::int64_t lockGold = 0;          // which the server holds in the wallet
  void checkSendState(const Tracked& owner, TakeCode next);  // asks for both
  // By VIP level, from the system configuration.
  std::vector<SENDRULE> sendRule() const;
  // The largest amount whose fee can be paid too; -1 when that level has no rule.
  std::int64_t upboundSendValue(int vip) const;

  // ---- the steps of a transfer
  // A launch answers with one of these or with 0. Any other failure ends the session.
  enum Refusal { mayNotSend = 201, wrongSecret = 205, blackListed = 209, notPossible = 210 };
  void sendInvite(const Tracked& owner, const std::string& targetGID, std::int64_t gold, const std::string& pwd,
                  Completion next);
  void transferAgree(const Tracked& owner, const std::string& code,
                     std::function<void(int error, const std::string& state)> next);
  void transferSend(const Tracked& owner, const std::string& code, const std::string& targetGID, TakeCode next);
  void transferCancel(const Tracked& owner, const std::string& code, TakeCode next);
  // An agent grants a request by launching a transfer to who asked, and then removing it.
  void removeAgency(const Tracked& owner, const std::string& code, TakeCode next);

  // ---- the lists. Each is empty after a failed reload; its flag tells whether it was loaded since the last login.
  std::vector<TRANSFERDATA> transferingList;       // pending, from or to the player
  std::vector<TRANSFERDATA> agencyList;            // what players ask of him as their agent
  std::vector<TRANSFERRECORD> transferRecordList;  // finished, newest first
  bool isUpdateTransferList = false, isUpdateAgencyList = false, isUpdateTransferRecordList = false;
  void updateTransferList(const Tracked& owner, Done next);
  void updateAgencyList(const Tracked& owner, Done next);
  void updateTransferRecordList(const Tracked& owner, Done next);

  int pendingCount() const { return static_cast<int>(transferingList.size()); }
  int requestCount() const { return static_cast<int>(agencyList.size()); }
  Event<int> onSendMsgCountChange, onReceiveMsgCountChange;  // with these two

private:
  void onEveryLogin() override;
  void launched(const JSON& reply, int asked, const Completion& next);
  void launchRefused(int error, const JSON& reply, const Completion& next);
  void setTransferDataState(const std::string& code, const std::string& state);
  void addNewHistory(const std::string& code, const std::string& state, int finishTime);
  void sortRecords();
  void tellPending();

  Call deadline_;  // the next one of a pending transfer
};

// That of the present session.
Send& goldTransfer();
