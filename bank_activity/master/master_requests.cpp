// What the master's page asks of the server: taking and leaving a master, claiming gems, dismissing an apprentice.
#include "account/screens/bind_phone_ui.h"
#include "bank_activity/master/master_lists.h"
#include "bank_activity/master/master_page.h"
#include "bank_activity/master/reward_track.h"
#include "bank_activity/people/line_entry.h"
#include "bank_activity/texts.h"
#include "bank_activity/window/activity_ui.h"
#include "engine/base/owned.h"
#include "models/activities/activity.h"
#include "models/player/user.h"
#include "session/facade/qor.h"
#include "shell/common/common_manager.h"
#include "shell/root/global.h"
#include "shell/root/screens.h"
#include "shell/windows/reaction_table.h"
#include "shell/windows/window_manager.h"

namespace {

// Stay shows a message and leaves the page usable; EndSession calls the session's error callback
// instead, so its rows carry no message.
enum class Then { Stay, EndSession };

// takeMaster looks here only for codes other than 0, so the row with 0 does not stand for success.
constexpr Reaction<Then> refusedMaster[] = {
    {201, "enterMasterID2_msg", Then::Stay}, {207, "masterSelfErr_msg", Then::Stay},
    {209, "masterFullErr_msg", Then::Stay},  {206, nullptr, Then::EndSession},
    {0, "masterNoFound_msg", Then::Stay},
};
constexpr Reaction<Then> refusedClaim[] = {
    {201, nullptr, Then::EndSession},
    {207, nullptr, Then::EndSession},
    {0, "earnFailed_msg", Then::Stay},
};

void alert(const char* key) { WindowManager::Alert(masterTexts().message(key)); }

// The kind of reaction is tested before the message is used, because the message is null in the
// EndSession rows.
void react(int code, std::span<const Reaction<Then>> table) {
  const Reaction<Then>& reaction = reactionTo(code, table);
  if (reaction.then == Then::EndSession) global().QOR->error_callback();
  else alert(reaction.message);
}

void showMoney() {
  // There may be no top bar at the moment; then nothing needs redrawing.
  if (TopBar* bar = topBar()) bar->refreshMoney();
}

}  // namespace

// Asks for the master's state again and draws it before `next` runs, so `next` can rely on the new
// myData_. If the answer has no data, the old drawing stays and `next` runs all the same.
void activityMasterUI::refresh(std::function<void()> next) {
  activity().forcedUpdateMasterState(*this, idx_, guard_.until([this, next](int, const JSON& data, const JSON&) {
    draw(data);
    next();
  }));
}

// `onceBound` is passed on only if the player agrees to bind a phone. It may be empty when nothing
// is to follow.
void activityMasterUI::askForPhone(std::function<void()> onceBound) {
  bindPhoneWindow().BindPhoneMsg(*this, [this, onceBound](bool goes) {
    if (goes) bindPhoneWindow().OpenBind(*this, true, onceBound);
  });
}

// ---- taking a master

void activityMasterUI::clickOpenMasterID() {
  // The waiting time is tested first, so nobody is sent to bind a phone or type a code while a new
  // master is not allowed. The message names the whole period, cdDay, not what is left of it.
  if (myData_["cdRemain"].i() >= 1) {
    WindowManager::Alert(formatText(masterTexts().message("notAllowApprentice_msg"), myData_["rule"]["cdDay"].i()));
  } else if (!user().is_verify()) {
    // After binding, the handler starts from the top, so the waiting time and the verification are
    // both tested anew.
    askForPhone([this] { clickOpenMasterID(); });
  } else {
    enter_window_->ask("", [this](const std::string& code) { clickEnterMasterID(code); });
  }
}

void activityMasterUI::clickEnterMasterID(const std::string& code) {
  if (guard_.isLoading()) return;
  // An empty code and the player's own are refused here, without a request. The server can still
  // refuse the own code later, with 207, which leads to the same message.
  if (code.empty()) return alert("enterMasterID_msg");
  if (code == myData_["mentorCode"].text()) return alert("masterSelfErr_msg");
  activity().masterCheckMasterID(*this, code, guard_.until([this, code](int error, const JSON& master) {
    // The player may have closed the entry window while the code was being checked; the question
    // would then come out of nowhere.
    if (!enter_window_->isShowing()) return;
    if (error != 0) return alert("masterNoFound_msg");
    const TextTable& system = global().system_lan_json;
    const std::string question = masterTexts().format("masterCheckAgain_format", master["nickname"].text());
    WindowManager::Confirm(*this, question, system["btn_cancel"], Window::Usual, system["btn_ok"], Window::Main,
                           [this, code](bool agrees) {
                             // Only the code is carried over to the second request. The check just
                             // supplied the nickname for the question.
                             if (agrees) takeMaster(code);
                           });
  }));
}

void activityMasterUI::takeMaster(const std::string& code) {
  activity().materApprenticeTo(*this, code, guard_.until([this](int error, const JSON& reply) {
    // A refusal leaves the entry window open, so the player can correct the code.
    if (error != 0) return react(error, refusedMaster);
    showMoney();
    // The number is copied out for the inner callback, which runs later, when the refreshed state
    // has arrived.
    const std::int64_t gems = reply["gemReward"].l();
    // The window closes and the success is told only after the page has been drawn with the new
    // master. With 0 gems the plain message is used, which names no amount.
    refresh([this, gems] {
      enter_window_->Close();
      const TextTable texts = masterTexts();
      WindowManager::Alert(gems > 0 ? texts.format("masterSuccess_format", gems) : texts.message("masterSuccess_msg"));
    });
  }));
}

// ---- gems

void activityMasterUI::clickEarn() {
  // Less than one gem cannot be claimed, and a second press while a request runs does nothing.
  if (myData_["gemReward"].l() < 1 || guard_.isLoading()) return;
  // Nothing is passed to follow the binding, so the player has to press the button again to claim.
  if (!user().is_verify()) return askForPhone({});
  activity().masterReward(*this, guard_.until([this](int error, const JSON& reply) {
    if (error != 0) return react(error, refusedClaim);
    showMoney();
    // Here the model's record is drawn directly, without the further request that refresh would
    // make.
    draw(activity().masterData());
    WindowManager::Alert(masterTexts().format("earnSuccess_format", capped(reply["gemReward"])));
  }));
}

// ---- parting

void activityMasterUI::OnQuitMentor() {
  if (guard_.isLoading()) return;
  const TextTable texts = masterTexts();
  // Confirm reports true for its second button. Here that is cancel, so true means staying; in
  // clickEnterMasterID the second is OK, so true means agreeing. Swapping the buttons would turn
  // the meaning round.
  const auto quit = [this](bool stays) {
    if (stays) return;
    activity().quitMentor(*this, guard_.until([this](int error) {
      // The lists window was filled from the record with the former master, so it is closed once
      // the page is up to date. On an error nothing changes.
      if (error == 0) refresh([this] { apprentice_window_->Close(); });
    }));
  };
  const std::string question = formatText(texts.message("isSureToDeletApprents_btn"), myData_["rule"]["cdDay"].i());
  WindowManager::Confirm(*this, question, texts.button("quitMentor_btn"), Window::Leave, texts.button("btn_cancel"),
                         Window::Usual, quit);
}

void activityMasterUI::OnQuitApprentice(const std::string& gid) {
  if (guard_.isLoading()) return;
  const TextTable texts = masterTexts();
  // The list is opened again only if it is still showing; otherwise it would pop up after the
  // player had closed it.
  const auto listAnew = [this] {
    if (apprentice_window_->isShowing()) openMyApprentices();
  };
  // The gid is captured by value, because the reference it came in by need not last until the
  // player answers. As in OnQuitMentor, true comes from the second button, cancel.
  const auto dismiss = [this, gid, listAnew](bool keeps) {
    if (keeps) return;
    activity().quitApprentice(*this, gid, guard_.until([this, listAnew](int error) {
      if (error == 0) refresh(listAnew);
    }));
  };
  WindowManager::Confirm(*this, texts.message("isSureToDeletApprents2_btn"), texts.button("btn_ok"), Window::Main,
                         texts.button("btn_cancel"), Window::Usual, dismiss);
}

// ---- other players

void activityMasterUI::ClickChatWithMentor() { global().NoFunctionAction(); }

void activityMasterUI::OnShowPlayerInfo(const std::string& gid) {
  // The assist node is hidden while the other player's data is open. Both callbacks bring it back,
  // whether the activity window stays or is closed along with the data.
  const auto showAgain = owned(*this, [] { common().assistCommon->node().show(); });
  const auto closeAll = owned(*this, [showAgain] {
    activityWindow().closeActivity();
    showAgain();
  });
  common().assistCommon->node().hide();
  common().openData(gid, closeAll, showAgain);
}
