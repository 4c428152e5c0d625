// The part that a service takes in every login to the game server.
//
//   class Mail : public MailService, LoginPart {
//     explicit Mail(QOR& session) : LoginPart(session) {}
//     void onEveryLogin() override;
//   };
//
// Services have their turns in the order of their rows, and the login waits for each.
#pragma once

#include <functional>

class QOR;

class LoginPart {
protected:
  explicit LoginPart(QOR& session);
  virtual ~LoginPart() = default;

  // After a reconnect too. This is the place to listen to pushes, since each login ends the subscriptions before it.
  virtual void onEveryLogin() {}
  // Follows it in the first login of a session. The login goes on with `done`; calling that again does nothing.
  virtual void onFirstLogin(std::function<void()> done) { done(); }

  QOR& qor;
};
