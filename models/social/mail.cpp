/*
 * Finds the session's mail service; one of another type throws `std::bad_cast`.
 */
#include "models/social/mail.h"

#include "session/facade/qor.h"
#include "shell/root/global.h"

Mail& mail() { return dynamic_cast<Mail&>(*global().QOR->mail); }
