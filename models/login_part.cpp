/*
 * Puts a service's onEveryLogin into each login and lets onFirstLogin hold the login up only while
 * loginOnce is unset.
 */
#include "models/login_part.h"

#include <memory>
#include <utility>

#include "session/facade/qor.h"

LoginPart::LoginPart(QOR& session) : qor(session) {
  qor.onLogin.push_back([this](const std::string&, const std::function<void()>& done) {
    onEveryLogin();
    if (qor.loginOnce) return done();
    onFirstLogin([done, isDone = std::make_shared<bool>(false)] {
      if (!std::exchange(*isDone, true)) done();
    });
  });
}
