// The login to the game server, which follows each login on the web.
//
// It connects, shows the token, enters the lobby, loads the configurations and lets every service do its own part; then
// the session takes its pushes and the player is in. One step starts the next. A connection that is lost under any of
// them, requests of the services included, is a failed step. Only one login runs at a time.
#pragma once

#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "session/completion.h"
#include "session/socket/server_address.h"

class QOR;

class SocketLogin : public Tracked {
public:
  explicit SocketLogin(QOR& qor) : qor_(qor) {}

  struct Order {
    bool isReconnect;
    std::string fbid;
    ServerAddress server;
    std::string token;
    Completion next;
    std::function<void(int done, int all)> SetSlider;
  };
  void start(Order order);
  // Ends it without a word.
  void cancel() { ++number_; }

  // Whether the code that runs now is a step of the login. Its requests belong to the login.
  bool isStepping() const { return isStepping_; }
  // Wraps the completion of such a request. On a reconnect a step without an answer fails the login. An answer that
  // comes after the end is given if the login was completed, and dropped if it failed.
  Completion step(Completion next);

  // The player is in a game. Back in the lobby, he can't be at the place of the first login any more.
  void forgetHeldPlace() { heldPlace_.clear(); }

private:
  template <class Function> auto during(Function function);
  void authenticate();
  void enterLobby();
  void entered(const JSON& entry);
  bool isWherePlayerIs(const JSON& location) const;
  void askForReminders();
  void DoLoginEvent(std::size_t index, const JSON& entry);
  void afterDoLoginEvent(const JSON& entry);

  void progress(int done);
  void fail(const std::string& message);
  void end(int result);

  QOR& qor_;
  Order order_;
  int number_ = 0;  // of this login; what belongs to an earlier one is ignored
  int completed_ = -1;  // the number of the last one that came to its end
  int steps_ = 0;
  std::string heldPlace_;  // where the server found the player at the first login
  bool isStepping_ = false;
};
