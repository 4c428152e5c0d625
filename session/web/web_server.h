// The web API: what the gate and the login tell about the servers, and one call for each service they offer.
//
// A call posts a JSON body to `web_host` with the route right behind it. Its first argument is the object that waits:
// what is still open when that or the WebServer goes is never answered. Most calls stand in web_operations.h; those
// here need more than a body.
#pragma once

#include "engine/base/ref.h"
#include "session/completion.h"
#include "session/web/hashed_document.h"
#include "session/web/web_operations.h"

#include <optional>
#include <string>
#include <vector>

class Http;
class QOR;

class WebServer : public Tracked, public WebOperations {
public:
  WebServer(QOR& qor, Http& http, const std::string& language);

  // Asks the gate at `gate_host` for the addresses below, which hold until the next time.
  void GateEntry(const Tracked& owner, const std::string& platform, const std::string& version, int idx,
                 const Completion& next);

  std::string gate_host, web_host;
  std::string appURL, add2MainScreenURL, facebookURL;
  std::string avatarURL;
  // Configuration pages in the player's language and in none, and where else they are.
  std::string clientWebURL, clientWebDefaultURL, backupClientWebURL;
  bool clientWebUseBackup = false;
  // Bundles: one address, or else several to choose from and one more for the worst case.
  std::string bundleURL, backupBundleURL;
  std::vector<std::string> keepBundleURL;

  // Features that the gate switches on; all of them before it was asked.
  std::optional<std::string> gate_flags;
  bool publicType() const { return gateFlag(0); }
  bool superLogin() const { return gateFlag(1); }  // as a guest
  bool openAllGame() const { return true; }

  // ---- login and configuration
  void Auth(const Tracked& owner, const JSON& to_server, const Completion& next);
  // These are fetched only when the login has named another hash than that of the document kept on this device.
  void getSystemBasic(const Tracked& owner, const Completion& next);
  void getGameInfo(const Tracked& owner, const Completion& next);
  void getGmList(const Tracked& owner, const Completion& next);

  // ---- payments
  void createPayment(const Tracked& owner, const JSON& toServer, const Completion& next);
  void createPayout(const Tracked& owner, const JSON& toServer, const Completion& next);

  // ---- calls with a body or a route that the caller chooses
  void post(const Tracked& owner, const std::string& route, const JSON& body, const Completion& next);
  void Register(const Tracked& owner, const JSON& to_server, const Completion& next) {
    post(owner, "member/register", to_server, next);
  }
  void bindAccount(const Tracked& owner, const JSON& bindData, const Completion& next) {
    post(owner, "member/bindSign", bindData, next);
  }
  void getRankingData(const Tracked& owner, const std::string& api, const JSON& data, const Completion& next) {
    post(owner, api, data, next);
  }
  void getActivityAPI(const Tracked& owner, const std::string& gid, const std::string& route, const JSON& toServer,
                      const Completion& next);
  void findAccount(const Tracked& owner, const std::string& state, const std::string& phone, const Completion& next);
  // Another player's profile, by gid or else by name.
  void getProfile(const Tracked& owner, const std::string& targetGID, const std::string& targetName, int needNickname,
                  const Completion& next);
  void getProfile(const Tracked& owner, const std::vector<std::string>& GIDs, const Completion& next);

  // The way into one of the operator's pages (website.h) without another login.
  void getSingleSignOn(const Tracked& owner, const std::string& clientOS, const std::string& websiteKey, int mobileapp,
                       const Completion& next);

  // ---- services that are not offered any more; they answer at once
  void getActivityRecord(const Tracked&, const std::string& /*gid*/, const Completion& next) { next(0, JSON()); }
  void verifySecondPWD(const Tracked&, const std::string& /*gid*/, const std::string&, const Completion& next) {
    next(-1, nullptr);
  }
  void checkFacebookReward(const Tracked&, const Completion& next) { next(-1, nullptr); }

  // The server says that they have changed: the next call fetches them.
  void systemBasicHasChanged() { systemBasic_.hasChanged(); }
  void gameInfoHasChanged() { gameInfo_.hasChanged(); }

private:
  bool gateFlag(std::size_t index) const {
    return !gate_flags || (gate_flags->size() > index && gate_flags->at(index) == '1');
  }
  void takeResourcePath(const std::string& platform, const JSON& paths);
  void send(const Tracked& owner, const Row& row, const std::vector<JSON::Value>& arguments,
            const Completion& next) override;

  QOR& qor_;
  Http& http_;
  std::string language_;
  HashedDocument systemBasic_{"CloudSBHashKey", "CloudSBHashValue"};
  HashedDocument gameInfo_{"CloudGIHashKey", "CloudGIHashValue"};
  HashedDocument gmList_{"CloudGmHashKey", "CloudGmHashValue"};
};
