// The way back after a session has lost its connection, and the list of what must not get lost on it.
//
// From `guard` on, an important request that fails starts the road: it logs in again, with pauses between the tries,
// and then sends the request anew. What else fails meanwhile, or is made before the server has let the player in again,
// waits in the same list and goes out in order after the login. The road ends when the server has answered all of that.
// When the server gives up on a request that was sent again, the road pauses some seconds before it tries once more.
// Only one runs at a time. Closing the session's client ends it and forgets the list, until the next `guard`.
//
// Each session with a game server has its own. How it logs in and what it shows is up to its owner.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/event.h"
#include "engine/time/calls.h"
#include "session/socket/pomelo_behaviour.h"

class ReconnectRoad : public Tracked {
public:
  ReconnectRoad(pomeloBehaviour& socket, int maxTries);
  ~ReconnectRoad() override;

  int reconnectCount = 0;  // tries since the session last came back
  int reconnectMax;        // one more than this many are made

  // One try to log in. What it does may take long, and the road may have ended or gone on meanwhile.
  enum class Login { Done, Failed, Refused };  // refused: no further try makes sense
  class Try {
  public:
    bool isWanted() const { return road_ && road_->try_ == number_ && road_->phase_ == Phase::LoggingIn; }
    void end(Login result) const {
      if (isWanted()) road_->endLogin(result);
    }

  private:
    friend class ReconnectRoad;
    Try(ReconnectRoad& road, int number) : road_(road), number_(number) {}
    Ref<ReconnectRoad> road_;
    int number_;
  };
  Hook<void(const Try&)> login;
  Hook<double()> pause;  // seconds after a failed try
  static constexpr double breath = 3;  // seconds after a resend that the server gave up on

  enum class End { Recovered, Refused, GivenUp };
  Hook<void()> trying;   // a try begins
  Hook<void()> waiting;  // this takes longer
  Hook<void(End)> ended;

  // The session stands: its important requests outlive the connection from now on.
  void guard();
  // The server takes requests again, though the login may go on.
  void admit() { isAdmitted_ = true; }

  // Makes a request, or adds it to the list. A plain one fails while the server takes none.
  void request(const std::string& route, const JSON& data, RequestKind kind, Completion next,
               pomeloBehaviour::Lapse hasLapsed = {});
  // Adds something to the list without going.
  void keep(pomeloBehaviour::Sending sending, const std::string& route = "") {
    list_.push_back({route, std::move(sending)});
  }
  // Nobody waits any more for requests whose routes begin so: they leave the list and the socket, unanswered.
  void forget(const std::string& routes);
  // Goes, unless the road runs already.
  void go();
  // Tries once to bring back a lost session that nobody waits for. If that fails, nothing is said and the next request
  // starts the road. One that comes meanwhile waits in the list, and makes this an ordinary road.
  void tryQuietly();
  bool isQuiet() const { return isQuiet_ && list_.empty(); }
  void stop();
  bool isOnItsWay() const { return phase_ != Phase::Resting; }

private:
  enum class Phase { Resting, LoggingIn, Pausing, Sending };
  struct Kept {
    std::string route;  // empty for what is no request
    pomeloBehaviour::Sending send;
  };

  void tryLogin();
  void rest(double time);
  void endLogin(Login result);
  void sendList();
  void end(End how);
  void giveUpQuietly();

  Ref<pomeloBehaviour> socket_;
  Phase phase_ = Phase::Resting;
  bool isAdmitted_ = false;
  bool isQuiet_ = false;
  int try_ = 0;  // counts all tries, so that late answers to earlier ones are known
  Call pausing_;
  std::vector<Kept> list_;
};
