// Announcements: big wins, offers and good times, put into words for the top bar's ribbon and the lobby's board.
//
//   marquee().GetMarqueeDataFromPool("bigWin", 0, {{"id", 7}, {"expire", soon}, {"value", JSON{{"nickname", "Ann"}}}});
//
// The words come from the operator's "gameMessage.json", where a text names the fields of a record's "value" in braces:
// "{nickname} won {score} at {gameID}". Without that file only records that bring their own "content" are told.
#pragma once

#include <set>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/calls.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Marquee : public MarqueeService, LoginPart {
public:
  struct MARQUEE_DATA {
    std::string content;
    int type = 0;  // 0 and 1 are urgent enough for the ribbon
  };
  using Next = std::function<void()>;

  explicit Marquee(QOR& session) : LoginPart(session) {}
  ~Marquee() override { announcing_.cancel(); }

  // ---- the texts
  JSON marqueeJSON = nullptr;  // {"marquee": {KEY: TEXT, …}, "billboard": {"default": TEXT}}, once it has come
  void updateGameMessageData(Next next) override;  // without an answer the old ones stay
  std::string text(const std::string& key) const { return marqueeJSON["marquee"][key].str(); }

  // ---- the ribbon
  Event<int, const MARQUEE_DATA&> onReceivePushMarquee;  // with the seconds after which it is to run
  // Raises a record at once, unless its "expire" has passed or its "id" was seen. Its words are those of `key`, or its
  // "content" if that is empty; `priority` is for a record without one.
  void GetMarqueeDataFromPool(const std::string& key, int priority, const JSON& record);
  // Only puts a record into words, by its own "key". `next` is not called if there are none.
  void insertMarqueeData(int priority, const JSON& record, const std::function<void(const MARQUEE_DATA&)>& next) const;
  // From now on, each good time is raised as it begins.
  void announceGoodTimes();

  // ---- the server's news, which it tells of by a push
  void UpdateMarquee(Next next = {});
  // While reels roll they are not fetched; `Slot` notes that the control bar has to ask afterwards.
  void setLockMarquee() { isLocked_ = true; }
  void releaseLockMarquee() { isLocked_ = false; }

  // ---- the board: `count` texts, the good times that are due and then its usual one. It answers within the call.
  void GetBoard(int count, const std::function<void(const std::vector<std::string>&)>& next);

private:
  void onEveryLogin() override;
  void onFirstLogin(Next done) override { updateGameMessageData(std::move(done)); }
  std::string words(const std::string& key, const JSON& record) const;
  std::string field(const std::string& name, const JSON::Value& value) const;
  MARQUEE_DATA message(const std::string& key, int priority, const JSON& record) const;

  std::set<std::string> seenIDs_;
  Call announcing_;
  bool isLocked_ = false;
};

// That of the present session.
Marquee& marquee();
