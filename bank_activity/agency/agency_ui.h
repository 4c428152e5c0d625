// The common window "agency": invites the player to become an agent, with an advert and a page that explains.
//
// The operator's configuration gives pictures, addresses and the rest between two adverts. Without it, and once a
// picture has failed, neither page opens. The greeting shows the advert; buttons open the explanation.
#pragma once

#include "session/json/json.h"
#include "shell/common/greeter.h"
#include "shell/common/shared_window.h"
#include "session/loading_guard.h"

class Button;
class PosterPage;

class agencyUI : public SharedWindow, public Greeter {
public:
  static void describe(ClassTable<agencyUI>& table);

  // Tells whether the pages may open. The first time that can be known, it fetches the configuration.
  void Init(std::function<void(bool canOpen)> next);
  bool canOpen() const { return canOpen_; }
  // `closeE` runs once: when the pages have closed, or as soon as it is clear that none appears.
  void OpenADhaveEvent(Next closeE);
  void OpenExplain();

  void ClickGo();
  void ClickRegister() { leaveFor(registerURL_); }
  void ClickLogin() { leaveFor(loginURL_); }

  void Open() override { OpenExplain(); }
  void Close() override;
  bool isShowing() const override;
  void greet(Step step, Next next) override;
  void created() override;

private:
  void InitData(const JSON& configuration, const JSON& addresses);
  void InitBtnStr(const JSON::Value& btnsName);
  void explain();
  void present(PosterPage& page, const std::string& picture);
  void leaveFor(const std::string& address);

  Ref<PosterPage> adUI_, explainUI_;
  Ref<Button> register_obj_, login_obj_;

  bool haveInitOnce_ = false, canOpen_ = false;
  bool isWanted_ = false;  // nothing has closed the pages since one was asked for
  bool isKnownAgent_ = false;
  std::string adPic_, explainPic_, registerURL_, loginURL_;
  int cd_value_ = 0;
  Next closeEvent_;
  LoadingGuard guard_;
};
