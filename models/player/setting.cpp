/*
 * Carries the player's account choices to the web server or the game server and brings the answers
 * into the user model. Most requests run under the service itself, while the caller's callback is
 * tied to its owner through owned(), so the model is updated apart from the window that asked. The
 * phone steps share bindCode and bindPhone: SendSms settles them, and accountBindPhone sends the
 * same number with the code received. Refusals found here reach the callback with no document.
 */
#include "models/player/setting.h"

#include "engine/base/owned.h"
#include "models/player/user.h"
#include "models/player/wallet.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "session/web/web_server.h"
#include "shell/media/audio_controller.h"
#include "shell/root/global.h"
#include "shell/services/facebook_lib.h"

namespace {

using Login = UserService::LOGINTYPE;

// takeFlags stands outside owned(), so taking the flags does not depend on the owner. It also runs
// before the callback, which therefore sees the new flags.
Completion takingFlags(const Tracked& owner, Completion callback) {
  return [callback = owned(owner, callback)](int error, const JSON& reply) {
    user().takeFlags(reply);
    callback(error, reply);
  };
}

// Tells whether the player had a way to log in before, other than as a guest.
bool takeBinding(const std::string& account, const std::string& fbid) {
  User& player = user();
  const bool isSocial = !fbid.empty();
  // True only when the other kind of login is in use: a QOR player who adds an fbid, or an FB
  // player who adds an account. A guest gets false, as this is the first real way in.
  const bool isSecond = player.login_type == (isSocial ? Login::QOR : Login::FB) && (isSocial || !account.empty());
  // A guest's session turns into one of the new kind. Other players keep their login_type and
  // account, and only the binding below is added.
  if (player.login_type == Login::playNow) {
    player.account = isSocial ? fbid : account;
    player.login_type = isSocial ? Login::FB : Login::QOR;
  }
  if (isSocial) player.userdata.fbid = player.fbid = fbid;
  else player.userdata.account = account;
  return isSecond;
}

}  // namespace

Setting& setting() { return *global().QOR->service<Setting>(); }

// The volume serves as a switch: exactly 1 counts as on, and 0.5 would read as off.
bool Setting::bgm() { return AudioController::bgmVolume() == 1; }
void Setting::setBgm(bool on) { AudioController::setBgmVolume(on ? 1 : 0); }
bool Setting::se() { return AudioController::soundVolume() == 1; }
void Setting::setSe(bool on) { AudioController::setSoundVolume(on ? 1 : 0); }

// ---- the phone

void Setting::InitPhoneData(const std::string& code, const std::string& number) {
  bindCode = code;
  bindPhone = number;
}

void Setting::SendSms(const Tracked& owner, bool isBind, const std::string& language, Completion next) {
  // A number already entered is used as it stands. Otherwise a request to bind has nothing to send
  // to, and any other request falls back on the profile's number, which then stays in the two
  // fields until they are set again or cleared.
  if (!isBinding()) {
    const USERDATA& profile = user().userdata;
    if (isBind || !profile.is_verify()) return next(noNumber, nullptr);
    InitPhoneData(profile.bind_code, profile.bind_phone);
  }
  // The moment itself is allowed: with canSendSmsTime at 1000, a request at 999 is refused and one
  // at 1000 goes out.
  if (canSendSmsTime > qor.timestamp()) return next(tooEarly, nullptr);
  if (!isBind) return serverSendSMS(owner, language, std::move(next));
  checkPhoneBindCount(owner, [this, &owner, language, next = std::move(next)](int error) {
    // Whatever code checkTel gives, the caller sees numberRefused, and no SMS is asked for.
    if (error != 0) next(numberRefused, nullptr);
    else serverSendSMS(owner, language, next);
  });
}

void Setting::checkPhoneBindCount(const Tracked& owner, TakeCode next) {
  qor.Request(owner, Protocol::Request::checkTel, {{"tel", tel()}}, [next](int error, const JSON&) { next(error); });
}

void Setting::serverSendSMS(const Tracked& owner, const std::string& language, Completion next) {
  constexpr int notSent = 103;
  const auto take = [this, next = owned(owner, next)](int error, const JSON& reply) {
    // Without a document only notSent reaches the caller; other codes go to error_callback, and
    // next does not run. With a document the counts and times are taken even if error is not 0,
    // before next can read them.
    if (!reply) return error == notSent ? next(error, nullptr) : qor.error_callback();
    sendCount = reply["times"].i();
    sendMax = reply["repeatMax"].i();
    lastSendSmsTime = qor.timestamp();
    canSendSmsTime = reply["nextTime"].i();
    next(error, reply);
  };
  qor.webserver->sendSMS(*this, user().gid, language, tel(), take);
}

void Setting::accountBindPhone(const Tracked& owner, const std::string& smsCode, Completion next) {
  // tel() joins the parts with an underscore: "44" and "700" give "44_700".
  const JSON body{{"password", smsCode}, {"tel", tel()}, {"rewardGold", bindPhoneGold_value}};
  // walletWrites is read here, before the request leaves. Read in the answer, it would already
  // include wallet writes made in between.
  const auto take = [next = owned(owner, next), asked = user().walletWrites](int error, const JSON& reply) {
    if (error != 0) return next(error, reply);
    user().userdata.InitBindPhone(reply["tel"].str());
    // next waits for takeWallet, so the caller is told of success only after the reward has been
    // handled.
    takeWallet(reply, asked, [=] { next(0, reply); });
  };
  qor.Request(*this, Protocol::Request::bindTel, body, take);
}

// ---- ways to log in

void Setting::bindAccount(const Tracked& owner, const std::string& language, const std::string& account,
                          const std::string& password, const std::string& fbid, const std::string& agency,
                          const std::string& channel, Completion callback) {
  const Login type = fbid.empty() ? Login::QOR : Login::FB;
  const JSON bindData = qor.auth->SetLoginData(language, type, account, password, fbid, agency, channel);
  // Added before the request, so the "bindData" handed back on success carries the gid too.
  bindData.Add("gid", user().gid);
  const auto take = [=, callback = owned(owner, callback)](int error, const JSON& data) {
    if (error != 0) return callback(error, data);
    // Success may come without a document; a fresh one then holds the two entries added below.
    const JSON reply = data ? data : JSON();
    reply.Set("bindData", bindData);
    // takeBinding also changes the user model, so it must run before the callback and only on
    // success.
    reply.Set("isSecondBind", takeBinding(account, fbid) ? 1 : 0);
    callback(0, reply);
  };
  qor.webserver->bindAccount(*this, bindData, take);
}

void Setting::bindFB(const Tracked& owner, const std::string& language, const std::string& agency,
                     const std::string& channel, Completion callback) {
  if (!user().userdata.fbid.empty()) return callback(alreadyBound, nullptr);
  // The login may be answered after the service or the owner has gone. Both are held by Ref and
  // checked first, because the next step uses each of them.
  FacebookLib::Login([=, self = Ref(this), waiter = Ref(&owner)](const std::string& error, const std::string& id) {
    if (!self || !waiter) return;
    // The error text is dropped; the caller learns only the code.
    if (!error.empty()) callback(socialLoginFailed, nullptr);
    else self->bindAccount(*waiter, language, "", "", id, agency, channel, callback);
  });
}

// ---- flags

void Setting::setSecondPWD(const Tracked& owner, const std::string& password, Completion callback) {
  qor.webserver->setSecondPWD(*this, user().gid, password, takingFlags(owner, std::move(callback)));
}

void Setting::updateSecondPWD(const Tracked& owner, const std::string& oldPWD, const std::string& newPWD,
                              Completion callback) {
  qor.webserver->updateSecondPWD(*this, user().gid, oldPWD, newPWD, takingFlags(owner, std::move(callback)));
}

void Setting::setPhonePWD(const Tracked& owner, Completion callback) {
  qor.Request(*this, Protocol::Request::applySmsProtection, JSON(), takingFlags(owner, std::move(callback)));
}

void Setting::setPrivacyLoginTime(const Tracked& owner, bool flag, TakeCode callback) {
  setSwitch(owner, Protocol::Request::showLoginTime, flag, std::move(callback));
}

void Setting::setPrivacyBigWinShow(const Tracked& owner, bool flag, TakeCode callback) {
  setSwitch(owner, Protocol::Request::showReplayNickname, flag, std::move(callback));
}

void Setting::setAutoExchange(const Tracked& owner, bool flag, TakeCode callback) {
  setSwitch(owner, Protocol::Request::autoExchange, flag, std::move(callback));
}

void Setting::setSwitch(const Tracked& owner, const char* route, bool flag, TakeCode callback) {
  // The reply can be left out here, since takingFlags has read its flags before this runs.
  const auto tell = [callback = std::move(callback)](int error, const JSON&) { callback(error); };
  qor.Request(*this, route, {{"flag", flag ? "1" : "0"}}, takingFlags(owner, tell));
}

// ---- leaving

void Setting::Logout(std::function<void()> next) {
  // May run long after Logout returned, when the hook answers, hence the Ref to the service.
  const auto answer = [self = Ref(this), next = std::move(next)](bool leaves) {
    if (!self || !leaves) return;
    // Cleared before next runs, so whatever follows already finds the session logged out.
    self->qor.isLogin = false;
    self->qor.Notify(Protocol::Notify::logout, JSON());
    next();
  };
  // The hook decides when, or whether, answer is called. With none set, the player leaves at once.
  if (logoutKeepEvent) logoutKeepEvent(0, answer);
  else answer(true);
}
