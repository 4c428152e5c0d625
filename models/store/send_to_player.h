// Sends gold to another player, at once. Fee and bounds go by sales levels; a level outside the server's tables can
// neither send nor be sent to. The store has one when the store list has "Send".
#pragma once

#include <optional>
#include <vector>

#include "engine/base/ref.h"
#include "models/store/quote.h"
#include "session/completion.h"
#include "session/fresh.h"

class QOR;

class Store2Send2Player : public Tracked {
public:
  struct TRANSFERRECORD {
    std::string transferCode;
    int finishTime;
    std::int64_t gold;
    std::string senderGID, receiverGID;
    bool isMySend;
  };
  enum Refusal { levelUnknown = 400, outOfBounds = 401, notEnoughGold = 402 };

  explicit Store2Send2Player(QOR& session) : qor_(session) {}

  // Asks for the rules. `opened` comes when they are there.
  void Install(std::function<void()> opened);
  bool checkCanOpen() const { return isOpen_; }

  std::optional<Decimal> returnFee(int me, int target) const;
  // Those of the player's level. A negative bound is none.
  std::vector<std::int64_t> returnAddList() const { return ownLevel().addList; }
  std::int64_t returnMinPayout() const { return ownLevel().minPayout; }
  std::int64_t returnMaxPayout() const { return ownLevel().maxPayout; }

  // The fee is not sent: the server takes its own.
  void Send(const Tracked& owner, const Quote& quote, const std::string& targetID, const std::string& pwd,
            Completion next);

  // Makes the list current. It is empty if that fails.
  void getRecord(const Tracked& owner, std::function<void()> next);
  std::vector<TRANSFERRECORD> transferRecordList;  // those that came about, newest first
  Fresh recordIsUpdate;

private:
  struct Level {
    std::vector<Decimal> fee;  // by the receiver's level
    std::vector<std::int64_t> addList;
    std::int64_t minPayout = -1, maxPayout = -1;
  };
  void readRules(const JSON& rules);
  Level level(int number) const;  // an empty one outside the tables
  Level ownLevel() const;
  void initTransferRecordData(const JSON::Value& record);

  QOR& qor_;
  std::vector<Level> levels_;
  bool isOpen_ = false;
};
