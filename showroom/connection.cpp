/*
 * Walks through the login one callback after the other: gate, common bundles, web login, game
 * login. `Prepare` starts a new session, hangs the page's functions on it and sets off the first
 * two steps; `login` sets off the other two. A step that is done lights its lamp through `reach`,
 * and one that goes wrong ends in `fail`, which decides whether the player may try again.
 * `openBundles_`, `canLogIn_` and `isIn_` hold how far it has come. The session reports to this
 * page until `OnRelease` replaces it.
 */
#include "showroom/connection.h"

#include "account/auth.h"
#include "account/login_memory.h"
#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/progress_bar.h"
#include "session/facade/qor.h"
#include "session/socket/protocol.h"
#include "shell/bundles/asset_bundle_manager.h"
#include "shell/root/global.h"
#include "shell/root/language_manager.h"
#include "shell/root/qor_tool.h"
#include "shell/scenes/scene_loader.h"
#include "showroom/practice_orders.h"

void ConnectionUI::describe(ClassTable<ConnectionUI>& table) {
  table.base<SceneRoot>()
      .field("lamps", &ConnectionUI::lamps_)
      .field("bar", &ConnectionUI::bar_)
      .field("message_lab", &ConnectionUI::message_lab_)
      .field("player_lab", &ConnectionUI::player_lab_)
      .field("clock_lab", &ConnectionUI::clock_lab_)
      .field("log_lab", &ConnectionUI::log_lab_)
      .operation("login", &ConnectionUI::login)
      .operation("refresh", &ConnectionUI::refresh)
      .operation("order", &ConnectionUI::order)
      .operation("speak", &ConnectionUI::speak)
      .operation("samples", &ConnectionUI::samples);
}

Routine ConnectionUI::Prepare(std::string, JSON) {
  texts_ = TextTable("Connection", global().tool.GetLanMsg("", "Connection"));
  global().QORInit();
  // Taken after `QORInit`, which starts a new session; the callbacks below belong to that one.
  QOR& qor = *global().QOR;
  qor.errorMsg_callback = [this](const std::string& message) { fail(message); };
  qor.error_callback = [this] { fail(texts_.message("error")); };
  qor.doubleLogin_callback = [this] { fail(texts_.message("elsewhere")); };
  // The page itself shows that the line is lost, so there is no window to close and the returned
  // action does nothing.
  qor.openWaitWindow = [this](const std::string& text) {
    message_lab_->setText(text);
    note(texts_.message("lost"));
    return [] {};
  };
  qor.endReqAll = [this](bool) { message_lab_->setText(texts_.message("back")); };
  qor.onLogin.push_back([this](const std::string&, std::function<void()> done) {
    listen();
    done();
  });
  // Nothing here waits for the answer of the gate; the later steps follow from its callback.
  enterGate();
  global().setLoadingValue(1);
  co_return;
}

void ConnectionUI::OnRelease(const std::string&) {
  gate_.reset();
  global().QORInit();  // the old session, which reports to this scene, ends
}

// ---- the way in

void ConnectionUI::enterGate() {
  message_lab_->setText(texts_.message("gate"));
  gate_ = std::make_unique<Gate>(global().servers.gates);
  gate_->Install(*global().QOR, global().platform, global().version, [this](int error, const JSON&) {
    if (error != 0) return fail(texts_.message("noGate"));
    reach(GateStep);
    loadContent();
  });
}

// The common bundles serve all screens from here on.
void ConnectionUI::loadContent() {
  message_lab_->setText(texts_.message("content"));
  AssetBundleManager& bundles = *global().ab_manager;
  bundles.CheckBundles([this, &bundles](int code, const JSON&) {
    if (code < 0) return fail(texts_.message("noContent"));
    // Set before the first load, as each bundle that arrives counts it down: with three, the first
    // two leave 2 and 1 and return, the third leaves 0 and opens the login. A bundle that fails is
    // not counted, so the login stays shut.
    openBundles_ = static_cast<int>(bundles.defaultBundles_str.size());
    const auto take = [this, &bundles](const std::string& key, const BundlePtr& bundle, bool) {
      if (!bundle) return fail(texts_.message("noContent"));
      bundles.common_ab.put(key, bundle);
      if (--openBundles_ > 0) return;
      reach(ContentStep);
      message_lab_->setText(texts_.message("ready"));
      canLogIn_ = true;
    };
    for (const std::string& key : bundles.defaultBundles_str) {
      // The bar shows the share of whichever bundle reported last, not of all together.
      bundles.LoadOneBundle(key, true, take, [this](const std::string&, float share, bool) { bar_->setValue(share); });
    }
  });
}

void ConnectionUI::login() {
  auto* auth = dynamic_cast<Auth*>(global().QOR->auth);
  if (!canLogIn_ || !auth) return;
  // Shut while an attempt runs, so that a second press does nothing; `fail` opens it again.
  canLogIn_ = false;
  message_lab_->setText(texts_.message("web"));
  const std::string known = LoginMemory::guestCode();
  auth->FastLogin(global().Language, known, known, "", "",
                  [this](int error, const JSON& reply) {
                    if (error != 0) return fail(formatText("{0} ({1})", texts_.message("refused"), error));
                    // With it the session can log in again by itself.
                    LoginMemory::setGuestCode(reply["freeCode"].str());
                    reach(WebStep);
                    enterGame(reply);
                  });
}

void ConnectionUI::enterGame(const JSON& reply) {
  message_lab_->setText(texts_.message("game"));
  // The divisor is at least 1, so that an `all` of 0 does no harm: 3 of 4 gives 0.75, 0 of 0 gives
  // 0.
  global().QOR->AuthLogin(
      false, "",
      [this](int error, const JSON&) {
        if (error != 0) return fail(texts_.message("error"));
        reach(GameStep);
        isIn_ = true;
        message_lab_->setText(texts_.message("in"));
        player_lab_->setText(global().QOR->user->gid);
      },
      [this](int done, int all) { bar_->setValue(static_cast<float>(done) / static_cast<float>(std::max(all, 1))); },
      reply["connectorHost"].str(), reply["connectorPort"].i(), reply["serverToken"].str());
}

// ---- when the player is in

void ConnectionUI::listen() {
  for (const auto name : {Protocol::On::JP, Protocol::On::GAMESTATEUPDATE, Protocol::On::MAINTAIN_MSG, Protocol::On::UPDATECONFIG, Protocol::On::MAIL}) {
    const std::string push(name);
    global().QOR->On(*this, push, [this, push](const JSON& data) {
      note(push + "  " + data.ToString().substr(0, 60));
    });
  }
}

void ConnectionUI::refresh() {
  QOR& qor = *global().QOR;
  if (!qor.loginOnce) return;
  qor.Request(*this, Protocol::Request::getRemind, nullptr, [this](int error, const JSON& data) {
    note(error == 0 ? texts_.format("remind", data["mail"].i(), data["chat"].i()) : texts_.message("error"));
  });
}

void ConnectionUI::order(std::string order) { orderPractice(global().servers, order); }

void ConnectionUI::speak(std::string language) {
  if (language == global().Language) return;
  // Has to come before the scene is loaded anew, since the page reads its texts in `Prepare`.
  global().lanManager.setLanguage(language);
  SceneLoader::Load(scene, true);
}

void ConnectionUI::samples() {
  if (openBundles_ == 0) SceneLoader::Load("Samples");
}

void ConnectionUI::step() {
  const QOR* qor = global().QOR.get();
  // `isIn_` is not taken back on this page, so the clock goes on while the line is lost.
  if (isIn_ && qor) clock_lab_->setText(formatTime(qor->timestamp(), "yyyy/MM/dd HH:mm:ss"));
}

// ---- what the page shows

void ConnectionUI::reach(Step step) {
  // `lamps_` must hold four lamps in the order of `Step`, from GateStep at 0 to GameStep at 3.
  lamps_[step]->setPicture("lamp_on");
  bar_->setValue(1);
}

void ConnectionUI::fail(const std::string& message) {
  message_lab_->setText(message);
  note(message);
  // A refused login can be tried again, as all bundles are there (0). After a failure at the gate
  // (-1), or with 2 bundles still open, the login stays shut.
  canLogIn_ = openBundles_ == 0;
}

void ConnectionUI::note(const std::string& line) {
  // The newest line comes first, so the resize cuts off the oldest: a tenth line pushes out the
  // first.
  log_.insert(log_.begin(), line);
  constexpr std::size_t most = 9;
  if (log_.size() > most) log_.resize(most);
  std::string text;
  for (const std::string& one : log_) text += one + "\n";
  log_lab_->setText(text);
}
