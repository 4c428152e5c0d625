// A session of the client with all its servers on this machine. Time passes only when the test lets it.
#pragma once

#include <gmock/gmock.h>

#include "engine/device/device.h"
#include "engine/engine.h"
#include "engine/nodes/stage.h"
#include "session/facade/qor.h"
#include "session/facade/service_table.h"
#include "session/facade/services.h"
#include "session/web/http.h"
#include "session/web/web_server.h"
#include "tests/support/game_peer.h"
#include "tests/support/owner.h"
#include "tests/support/practice_service.h"
#include "tests/support/stand_in_user.h"

// Sets up client, servers and one log of events for the session tests. A test starts an action
// whose callbacks write lines such as "login 0" into the log, then steps frames until the line it
// wants is there. Because the log keeps old lines, a wait can be met by an earlier event unless
// the log is cleared in between.
class FacadeTest : public testing::Test {
protected:
  // Certificates and services have to be in place before makeFacade(), which hands them on to the
  // new facade.
  FacadeTest() {
    engine.device().setNetwork(true);
    const practice::Certificates& papers = practice.certificates();
    socket.tls = {papers.authorityFile, {}, papers.clientFile, papers.clientPassword};
    services.fill("Auth", [](QOR& facade) { return std::make_unique<WebLogin>(facade); });
    services.fill("User", [](QOR& facade) { return std::make_unique<StandInUser>(facade); });
    makeFacade();
  }

  // Logs in as a guest, always from the same device.
  struct WebLogin : AuthService {
    QOR& qor;
    explicit WebLogin(QOR& facade) : qor(facade) {}
    void reLogin(Completion next) override {
      const JSON info{{"type", "FREE"}, {"deviceData", JSON::Parse({"a", "b"})}, {"sign", JSON()}};
      qor.webserver->Auth(*this, {{"info", info}}, [this, next](int error, const JSON& reply) {
        // The gid is stored before the completion runs, so whatever follows the login already
        // finds it.
        if (error == 0) qor.user->gid = reply["gid"].str();
        next(error, reply);
      });
    }
  };

  // Can be called again for a fresh client: the old facade is shut down before it is replaced,
  // while socket, HTTP client and servers stay the same. Errors, lost connections and wait windows
  // all end up in the event log.
  void makeFacade() {
    if (qor) qor->QORDestory();
    qor = std::make_unique<QOR>([this](const std::string& text) { events.push_back("error " + text); }, socket, http,
                                "en-us", "high");
    qor->QORInit("Linux", "1.0", services);
    qor->disconnect_callback = [this] { events.push_back("disconnected"); };
    qor->openWaitWindow = [this](const std::string&) {
      events.push_back("window");
      return [this] { events.push_back("window closed"); };
    };
    qor->webserver->web_host = practice.web();
  }

  // The error code becomes part of the line, so success reads as the name followed by 0.
  Completion note(const std::string& name) {
    return [this, name](int error, const JSON&) { events.push_back(name + " " + std::to_string(error)); };
  }

  // Takes two steps: the web login returns host, port and token of the connector, and AuthLogin
  // uses them. It returns at once, so the caller has to wait for "login 0". If the web login
  // fails, the assertion leaves just the callback and that line does not appear.
  void login() {
    qor->auth->reLogin([this](int error, const JSON& reply) {
      ASSERT_EQ(error, 0);
      qor->AuthLogin(false, "", note("login"), [this](int done, int all) { progress.emplace_back(done, all); },
                     reply["connectorHost"].str(), reply["connectorPort"].i(), reply["serverToken"].str());
    });
  }
  void loginFully() {
    login();
    await("login 0");
    // Cleared so that a test can wait for a second login without finding the first.
    events.clear();
  }

  bool happened(const std::string& event) const { return std::ranges::find(events, event) != events.end(); }
  void awaitThat(const std::function<bool()>& done) {
    // Frames of zero length let answers arrive without moving the client's time on. A failed wait
    // prints the log, but ends only this helper and not the test that called it.
    ASSERT_TRUE(stepUntil(done, [this] { engine.frame(0); })) << testing::PrintToString(events);
  }
  void await(const std::string& event) {
    awaitThat([&] { return happened(event); });
  }
  // How many requests for that route the servers have got, or how many of them for a second time.
  int seen(const std::string& route) const { return static_cast<int>(practice.seen(route).size()); }
  int seenAgain(const std::string& route) const {
    const auto requests = practice.seen(route);
    return static_cast<int>(std::ranges::count_if(requests, [](const auto& request) { return request.again; }));
  }

  Owner owner;  // of callbacks that the test itself waits for
  ServiceTable services;
  // The order of these members matters: the socket lives on the engine's stage and the HTTP client
  // needs the certificates of the servers. Members are destroyed in reverse, so the facade goes
  // before all of these.
  Engine engine;
  PracticeService practice;
  Http http{practice.certificates().authorityFile};
  pomeloBehaviour& socket = engine.stage().persistent().add<pomeloBehaviour>();
  std::unique_ptr<QOR> qor;
  std::vector<std::string> events;
  std::vector<std::pair<int, int>> progress;
};
