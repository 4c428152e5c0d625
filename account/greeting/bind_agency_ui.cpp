/*
 * Finds out a player's agency, first through the attribution service and then by asking him. A
 * recheck stops after the service; other steps go through CheckAgency, which opens the window if
 * the agency is still unknown. Two rookie marks on the user end the work: one for the question,
 * one for the service. Binding, declining and having nothing to ask all end in doClose, which sets
 * the first mark and lets the greeting continue.
 */
#include "account/greeting/bind_agency_ui.h"

#include "account/screens/refusals.h"
#include "engine/base/owned.h"
#include "engine/device/device.h"
#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/widgets/input.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "session/web/web_server.h"
#include "shell/common/common_manager.h"
#include "shell/common/store_window.h"
#include "shell/root/client_config.h"
#include "shell/services/agency_manager.h"
#include "shell/services/appsflyer_lib.h"

namespace {

// The marks are independent: a player who has declined the question can still be attributed by the
// service later.
constexpr int askedStep = 13, attributedStep = 15;
constexpr const char* checkCountKey_format = "KX_AppsflyerCheckCountGID{0}";
constexpr int maxCount = 3;
// Used for an empty input too, so that it is refused with the same message as an unknown code.
constexpr int noSuchCode = 201;

constexpr Refusal<bindAgencyUI> codeRefusals[] = {{noSuchCode, "empty_msg", nullptr}, {0, nullptr, nullptr}};

const JSON::Value& terminals() { return global().config.appIntroduce_json["terminal"]; }

bool isFromTerminal() {
  const std::string& channel = global().agencyManager.getNowChannelCode();
  return std::ranges::any_of(terminals(), [&](const JSON::Pair& one) { return one.value.str() == channel; });
}

bool hasAgency() { return !user().userdata.agencyID.empty(); }

// The store window may not exist, in which case there is nothing to update.
void checkStoreRule() {
  if (auto* store = common().window<StoreWindow>("store")) store->checkStoreRule(false);
}

}  // namespace

void bindAgencyUI::describe(ClassTable<bindAgencyUI>& table) {
  table.base<WindowBase>()
      .field("agency_input", &bindAgencyUI::agency_input_)
      .operation("ClickBind", &bindAgencyUI::ClickBind)
      .operation("ClickPaste", &bindAgencyUI::ClickPaste);
}

void bindAgencyUI::greet(Step step, Next next) {
  step == Step::recheck ? reCheckADID(std::move(next)) : CheckAgency(std::move(next));
}

void bindAgencyUI::CheckAgency(Next next) {
  keep(std::move(next));
  // With no terminal list and the question settled, the service is not asked either. The window
  // has not been opened, so only the continuation has to run.
  if (!terminals().exist() && user().checkRookie(askedStep)) return doCloseEvent();
  // The question waits for the service, since its answer may fill in the agency and make asking
  // needless.
  reCheckADID([this] { askOrGoOn(); });
}

void bindAgencyUI::askOrGoOn() {
  if (user().checkRookie(askedStep)) doCloseEvent();
  else if (hasAgency() || isFromTerminal()) doClose();
  else Open();
}

// ---- the attribution service

void bindAgencyUI::reCheckADID(Next next) {
  // A player from a terminal channel goes on to the service even if he has an agency.
  if (hasAgency() && !isFromTerminal()) {
    checkStoreRule();
    return next();
  }
  if (user().checkRookie(attributedStep)) return next();
  // The key contains the player's gid, so two players on one device have separate counts.
  const std::string key = formatText(checkCountKey_format, user().gid);
  const int nowCount = engine().settings().whole(key);
  // Counts of 0, 1 and 2 each allow a try and are stored as 1, 2 and 3. The fourth call finds 3,
  // sets the mark and gives up for good.
  if (nowCount >= maxCount) {
    user().setRookie(attributedStep);
    return next();
  }
  // Stored before the service is asked, so a try that gets no answer counts as well.
  engine().settings().set(key, nowCount + 1);
  askAttribution(std::move(next));
}

void bindAgencyUI::askAttribution(Next next) {
  AppsflyerLib::getAppsFlyerADID(owned(*this, [this, next](const std::string& id) {
    checkStoreRule();
    // Without an id there is nothing to bind. The mark stays unset, which leaves the remaining
    // tries open.
    if (id.empty()) return next();
    global().QOR->webserver->bindAgency(*this, user().gid, id, [id, next](int error, const JSON&) {
      // Only a successful binding sets the mark and the agency. The greeting goes on in either
      // case.
      if (error == 0) {
        user().setRookie(attributedStep);
        user().userdata.agencyID = id;
      }
      next();
    });
  }));
}

// ---- by hand

void bindAgencyUI::Open() {
  agency_input_->setText("");
  GreetingWindow::Open();
}

void bindAgencyUI::ClickPaste() { agency_input_->setText(engine().device().clipboard()); }

void bindAgencyUI::ClickBind() {
  const std::string code = agency_input_->text();
  // A press during a running request is ignored, so the same code is not sent twice.
  if (isLoading()) return;
  if (code.empty()) return bindCallback(noSuchCode, code);
  // The code is copied when the button is pressed. What is confirmed is therefore what is sent,
  // even if the input changes in between.
  const auto answer = [this, code](bool binds) {
    if (!binds) return;
    const auto answered = [this, code](int error, const JSON&) { bindCallback(error, code); };
    global().QOR->webserver->bindAgency(*this, user().gid, code, loading(answered));
  };
  WindowManager::Confirm(*this, texts().format("bindCheck_format", code), texts().button("bindCheckLeft_btn"),
                         Window::Usual, texts().button("bindCheckRight_btn"), Window::Main, answer,
                         texts().message("bindCheck_tip"));
}

void bindAgencyUI::bindCallback(int err, const std::string& code) {
  if (err != 0) return refuse(*this, err, codeRefusals);
  // The agency is entered when the player is through with the message, and before doClose lets the
  // greeting go on.
  promptSuccess("success_msg", [this, code] {
    user().userdata.agencyID = code;
    doClose();
  });
}

void bindAgencyUI::back() {
  const auto answer = [this](bool declines) {
    if (declines) doClose();
  };
  WindowManager::Confirm(*this, texts().message("emptyCheck_msg"), texts().button("emptyCheckLeft_btn"), Window::Usual,
                         texts().button("emptyCheckRight_btn"), Window::Usual, answer,
                         texts().message("emptyCheck_tip"));
}

void bindAgencyUI::doClose() {
  user().setRookie(askedStep);
  Close();
}
