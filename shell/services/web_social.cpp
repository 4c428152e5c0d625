// The social network on a desktop: a service on the web, and panels that ask the player.
#include "engine/text/format.h"
#include "session/server_settings.h"
#include "shell/root/global.h"
#include "shell/services/social_panel.h"
#include "shell/services/social_service.h"

namespace {

// Keeps no state of its own: whether there is a service depends on the address in the server
// settings, which is read anew at each call. Questions are left to a SocialPanel in a dialog,
// which does the requests and answers through the callback.
class WebSocial : public SocialService {
public:
  bool isThere() const override { return !address().empty(); }

  void signIn(std::function<void(const std::string& id)> answer) override {
    // Without a service the answer comes at once, inside the call, and no panel opens.
    if (!isThere()) return answer("");
    // The ending can be dropped, since the panel passes an id only with Agreed.
    open("sign_in").ask([answer = std::move(answer)](End, const std::string& id) { answer(id); });
  }

  void share(const std::string& link, std::function<void(End end)> answer) override {
    if (!isThere()) return answer(End::Refused);
    SocialPanel& panel = open("share_link");
    // The link has to be in the panel before the player agrees, because the panel sends what its
    // label shows.
    panel.setLink(link);
    panel.ask([answer = std::move(answer)](End end, const std::string&) { answer(end); });
  }

  void tell(const std::string& event, float value, const JSON& parameters) override {
    if (!isThere()) return;
    const JSON document{{"name", event}, {"value", value}, {"parameters", parameters}};
    // The request belongs to the global object, not to this one, and its outcome is ignored: a
    // lost event is not sent again.
    global().downloader->post(global(), address() + "events", document, [](Transfers::Outcome, const std::string&) {});
  }

  std::string pictureOf(const std::string& id) const override {
    // Nothing is put between address and id, so the address must end with its own separator. The
    // id 42 gives the address followed by 42/picture?type=large.
    return formatText("{0}{1}/picture?type=large", address(), id);
  }

private:
  static const std::string& address() { return global().servers.social; }
  static SocialPanel& open(const char* layout) { return *global().openDialog(layout).get<SocialPanel>(); }
};

}  // namespace

std::unique_ptr<SocialService> socialService() { return std::make_unique<WebSocial>(); }
