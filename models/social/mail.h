// How many new mails wait for the player. The login tells the number; there is no mail box to read them in.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class Mail : public MailService, LoginPart {
public:
  explicit Mail(QOR& session) : LoginPart(session) {}

  int newMail() const { return newMail_; }
  void setNewMail(int count) override { onCountValueChange(newMail_ = count); }
  void newMailEvent() { setNewMail(newMail_ + 1); }  // one more has come
  Event<int> onCountValueChange;

private:
  int newMail_ = 0;
};

// That of the present session.
Mail& mail();
