// Asks the player on behalf of the social network: to sign in with a name, or whether to share a link.
//
// Agreeing sends one request, and the panel stays until that is answered. If the service can't be reached it says so,
// and the player may try again. Each panel asks one question, answers it once and is gone then.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/web/downloader.h"
#include "shell/root/text_table.h"
#include "shell/services/social_service.h"

class Button;
class Input;
class Label;

class SocialPanel : public Component {
public:
  static constexpr double patience = 10;  // seconds, for all that follows from agreeing
  static void describe(ClassTable<SocialPanel>& table);

  using End = SocialService::End;
  using Answer = std::function<void(End end, const std::string& id)>;
  void ask(Answer answer);
  void setLink(const std::string& link);  // on the panel that shares one

  // ---- for the buttons
  void agree();
  void cancel() { finish(End::Cancelled); }

private:
  void send(const char* path, const JSON& document);
  void receive(Transfers::Outcome outcome, const JSON& reply);
  void fail(const char* message);
  void finish(End end, const std::string& id = "");

  Ref<Input> name_input_;  // on the panel that signs in
  Ref<Label> link_lab_, note_lab_;
  Ref<Button> agree_btn_;

  TextTable texts_;
  Answer answer_;
  Download request_;
  Call end_;  // of the patience
};
