// Asks the player for patience: when a request has been open for 6 s, and while a lost session is brought back.
//
// Both share one box. It stays open until neither needs it any more. While a prompt or an alert about an error is in
// its way, it waits until that has gone.
#pragma once

#include <functional>

class RequestWait {
public:
  static constexpr double patience = 6;  // seconds

  void startREQ(bool important = false);
  void endReq();
  void reqDoneEvent(bool doneAll);  // with `doneAll` nothing is open any more
  void setAllReqDone() { reqDoneEvent(true); }

  // Keeps the box open until the action is called, once.
  std::function<void()> keepOpen();

  void step(double seconds);  // driven by the root

private:
  bool isNeeded() const;

  int loadingCount_ = 0;         // open requests
  bool isTiming_ = false;        // since the first of them
  double time_ = 0;
  bool isWaiting_ = false;       // one of them takes long
  int holders_ = 0;              // of the box, besides the requests
  std::function<void()> close_;  // of the open box
};
