// The login to the game server, which follows each login on the web.
//
// It connects, shows the token, enters the lobby, loads the configurations and lets every service do its own part; then
// the session takes its pushes and the player is in. One step starts the next. A connection that is lost under any of
// them, requests of the services included, is a failed step. Only one login runs at a time.
#pragma once

#include <functional>
#include <map>
#include <optional>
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

  // ---- where a reconnect may find the player, besides where the client thinks him to be
  struct Place {
    int locate;  // 0: the lobby; 1: a game; 2: at one of its machines
    std::string gameID;
  };
  // He stands in the lobby, but the server may hold him there. That is over when he enters another game.
  void mayHold(Place place) { held_ = std::move(place); }
  void forgetHeldPlace() { held_.reset(); }
  // Some requests lead to another place: the server may have led him there, though its answer got lost. Gives whom to
  // tell of the answer.
  std::function<void(int error)> depart(const std::string& route, const JSON& data);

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
  std::optional<Place> held_;
  std::map<int, Place> goals_;  // of the open requests
  int lastGoal_ = 0;
  bool isStepping_ = false;
};
