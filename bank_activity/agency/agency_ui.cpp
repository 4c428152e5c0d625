/*
 * Decides whether the agency pages may appear, and opens one when its configuration, addresses and
 * picture are there. The advert and the explanation both get permission from Init and their
 * picture through present, and new openings are turned away while guard_ is loading. Closing
 * clears isWanted_, so a picture that arrives afterwards opens nothing, and then runs whatever
 * waits in closeEvent_.
 */
#include "bank_activity/agency/agency_ui.h"

#include "bank_activity/agency/poster_page.h"
#include "engine/base/owned.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"
#include "shell/root/client_config.h"
#include "shell/root/global.h"

namespace {

const std::string defaultPath = "agency/";

}  // namespace

void agencyUI::describe(ClassTable<agencyUI>& table) {
  table.field("adUI", &agencyUI::adUI_)
      .field("explainUI", &agencyUI::explainUI_)
      .field("register_obj", &agencyUI::register_obj_)
      .field("login_obj", &agencyUI::login_obj_)
      .operation("ClickGo", &agencyUI::ClickGo)
      .operation("ClickRegister", &agencyUI::ClickRegister)
      .operation("ClickLogin", &agencyUI::ClickLogin);
}

void agencyUI::created() {
  // A page's back button closes the whole window, not just the page; otherwise closeEvent_ would
  // never run and the greeting would wait.
  adUI_->onBack = [this] { Close(); };
  explainUI_->onBack = [this] { Close(); };
}

// ---- the configuration

void agencyUI::Init(std::function<void(bool)> next) {
  // While checkRookie refuses, the answer is given at once and haveInitOnce_ stays false, so a
  // later call tries again.
  if (haveInitOnce_ || !user().checkRookie(User::allStoresStep)) return next(canOpen_);
  const auto take = [this, next = std::move(next)](const JSON& configuration) {
    // Set even if no configuration came: later calls then answer false from canOpen_ without
    // another fetch.
    haveInitOnce_ = true;
    if (!configuration) return next(false);
    global().QOR->webserver->getAgencyURL(*this, [this, configuration, next](int error, const JSON& addresses) {
      InitData(configuration, error == 0 ? addresses : nullptr);
      next(canOpen_);
    });
  };
  global().config.getClientDefaultConfig(defaultPath + "agencyData.json", owned(*this, take));
}

void agencyUI::InitData(const JSON& configuration, const JSON& addresses) {
  // The server's address wins, and the configuration's fills in where it is empty. After a failed
  // request the addresses are null and the configuration alone counts.
  const auto address = [&](const char* key) {
    return (addresses[key].text().empty() ? configuration[key] : addresses[key]).text();
  };
  adPic_ = configuration["adPic"].text();
  explainPic_ = configuration["explainPic"].text();
  registerURL_ = address("registerURL");
  loginURL_ = address("loginURL");
  cd_value_ = configuration["cd"].i();
  InitBtnStr(configuration["btnsName"]);
  const std::string needed[] = {adPic_, configuration["bannerPic"].text(), explainPic_, registerURL_, loginURL_};
  // One empty entry among the five is enough to keep both pages shut.
  canOpen_ = std::ranges::none_of(needed, &std::string::empty);
}

void agencyUI::InitBtnStr(const JSON::Value& btnsName) {
  const JSON::Value& names = inLanguage(btnsName, global().Language);
  const TextTable texts = explainUI_->texts();
  register_obj_->label->setText(names.exist() ? names[0].text() : texts.button("register_btn"));
  login_obj_->label->setText(names.exist() ? names[1].text() : texts.button("login_btn"));
}

// ---- opening

void agencyUI::greet(Step step, Next next) {
  if (step == Step::Init) Init([next](bool) { next(); });
  else OpenADhaveEvent(std::move(next));
}

void agencyUI::OpenADhaveEvent(Next closeE) {
  closeEvent_ = std::move(closeE);
  // closeEvent_ is already stored at this point, so it still runs when the page on screen closes.
  if (isShowing() || guard_.isLoading()) return;  // the player was quicker
  isWanted_ = true;
  Init(guard_.until([this](bool canOpen) {
    const std::string lastOpen_key = formatText("lastOpenAgency{0}", user().gid);
    const int now = global().QOR->timestamp();
    // With a last advert at 1000 and cd_value_ 600, a greeting at 1500 shows nothing and one at
    // 1600 shows the advert. Close lets the greeting go on.
    if (!canOpen || now - engine().settings().whole(lastOpen_key) < cd_value_) return Close();
    // Noted before the picture is loaded, so an advert whose picture fails also starts the
    // interval.
    engine().settings().set(lastOpen_key, now);
    present(*adUI_, adPic_);
  }));
}

void agencyUI::OpenExplain() {
  if (guard_.isLoading()) return;
  isWanted_ = true;
  Init(guard_.until([this](bool canOpen) {
    if (canOpen) return explain();
    common().commingSoonUI();
    Close();
  }));
}

void agencyUI::ClickGo() {
  if (!guard_.isLoading()) explain();
}

// An agent is offered the way in, all others the way to register.
void agencyUI::explain() {
  // Only a positive answer is remembered. Everyone else has the profile fetched again each time,
  // so a player who has become an agent since then gets the login button.
  if (isKnownAgent_) return present(*explainUI_, explainPic_);
  const auto take = guard_.until([this](const JSON&) {
    isKnownAgent_ = user().userdata.isAgent;
    login_obj_->node().setShown(isKnownAgent_);
    register_obj_->node().setShown(!isKnownAgent_);
    present(*explainUI_, explainPic_);
  });
  user().GetProfile(*this, user().gid, "", take, false);
}

void agencyUI::present(PosterPage& page, const std::string& picture) {
  page.load(defaultPath + picture, guard_.until([this, &page](bool isThere) {
    canOpen_ = canOpen_ && isThere;
    // Only a player who asked for the explanation and still waits for it is told; a failed advert
    // ends silently.
    if (!isThere && isWanted_ && explainUI_ == &page) common().commingSoonUI();
    if (!isThere || !isWanted_) return Close();
    // Closes the advert page alone. The window's own Close would clear isWanted_ and run
    // closeEvent_ although the next page is about to open.
    adUI_->Close();
    page.Open();
  }));
}

// ---- closing

void agencyUI::leaveFor(const std::string& address) {
  global().openWebAddress(address);
  Close();
}

bool agencyUI::isShowing() const { return adUI_->isShowing() || explainUI_->isShowing(); }

void agencyUI::Close() {
  isWanted_ = false;
  adUI_->Close();
  explainUI_->Close();
  // Emptied before the call, so that it runs once and may itself lead to a new opening.
  if (const Next next = std::exchange(closeEvent_, nullptr)) next();
}
