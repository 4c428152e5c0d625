/*
 * Runs one question from the player's agreement to a single answer. Agreeing sends a request and
 * starts a timer; the reply either finishes the panel or, like the timer, leads to fail, which
 * makes the button usable for another try. Whether the layout has a name input decides between
 * signing in and sharing a link. The running timer also marks that a request is under way.
 */
#include "shell/services/social_panel.h"

#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "engine/widgets/input.h"
#include "session/server_settings.h"
#include "shell/root/global.h"
#include "shell/root/qor_tool.h"

void SocialPanel::describe(ClassTable<SocialPanel>& table) {
  table.field("name_input", &SocialPanel::name_input_)
      .field("link_lab", &SocialPanel::link_lab_)
      .field("note_lab", &SocialPanel::note_lab_)
      .field("agree_btn", &SocialPanel::agree_btn_)
      .operation("agree", &SocialPanel::agree)
      .operation("cancel", &SocialPanel::cancel);
}

// Loads the texts that send and fail show later, so it comes before the player can agree.
void SocialPanel::ask(Answer answer) {
  answer_ = std::move(answer);
  texts_ = global().tool.texts("", "Services");
  if (name_input_) name_input_->takeFocus();
}

// The label is also the store of the link: agree reads it back from there.
void SocialPanel::setLink(const std::string& link) { link_lab_->setText(link); }

void SocialPanel::agree() {
  // A second agreement while the first still waits for its reply is ignored.
  if (end_.isWaiting()) return;
  if (!name_input_) return send("share", {{"link", link_lab_->text()}});
  const std::string name = name_input_->text();
  if (name.empty()) return fail("noName");
  send("login", {{"name", name}});
}

void SocialPanel::send(const char* path, const JSON& document) {
  agree_btn_->setUsable(false);
  note_lab_->setText(texts_.message("wait"));
  // One timer spans everything that follows. Signing in takes two requests, and the second doesn't
  // restart it: a login answered after 6 seconds leaves 4 for the ids.
  end_ = after(patience, [this] { fail("noService"); });
  const auto take = [this](Transfers::Outcome outcome, const std::string& reply) {
    receive(outcome, JSON::Parse(reply));
  };
  request_ = global().downloader->post(*this, global().servers.social + path, document, take);
}

void SocialPanel::receive(Transfers::Outcome outcome, const JSON& reply) {
  // A refusal by the service is final and closes the panel, while other failures leave it open for
  // a new try.
  if (outcome == Transfers::Outcome::Forbidden) return finish(End::Refused);
  if (outcome != Transfers::Outcome::Answered) return fail("noService");
  if (!name_input_) return finish(End::Agreed);
  const std::string id = reply["id"].str();
  if (id.empty()) return fail("noService");
  // The player may have other ids in the operator's other apps. The service wants to be asked for them at each login;
  // this client goes by the first one, whatever the answer.
  request_ = global().downloader->text(*this, global().servers.social + "me/ids_for_business",
                                       [this, id](const auto&) { finish(End::Agreed, id); });
}

// The player may change something and try again.
void SocialPanel::fail(const char* message) {
  // Stops both the request and the timer, as either may still be pending when the other fails.
  // Cancelling the timer is also what lets agree through again.
  request_.cancel();
  end_.cancel();
  agree_btn_->setUsable(true);
  note_lab_->setText(withLineBreaks(texts_.message(message)));
}

void SocialPanel::finish(End end, const std::string& id) {
  // Emptying answer_ before the node is destroyed keeps the panel to one answer.
  const Answer answer = std::exchange(answer_, {});
  node().destroy();
  if (answer) answer(end, id);
}
