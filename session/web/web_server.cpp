#include "session/web/web_server.h"

#include "engine/base/log.h"
#include "engine/base/owned.h"
#include "engine/engine.h"
#include "engine/time/random.h"
#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/web/http.h"

namespace {

// The text of a member; empty when there is none.
std::string text(const JSON& document, std::string_view name) {
  std::string found;
  document.TryGetValue(name, found);
  return found;
}

// One address, or the members of an array of them.
std::vector<std::string> addresses(const JSON::Value& value) {
  if (!value.isArray()) return value.exist() ? std::vector{value.str()} : std::vector<std::string>();
  std::vector<std::string> all;
  for (const auto& [name, address] : value) all.push_back(address.str());
  return all;
}

}  // namespace

WebServer::WebServer(QOR& qor, Http& http, const std::string& language) : qor_(qor), http_(http), language_(language) {}

// ---- the gate

void WebServer::GateEntry(const Tracked& owner, const std::string& platform, const std::string& version, int idx,
                          const Completion& waiting) {
  const Completion next = owned(owner, waiting);
  qor_.user->vendorID = operatorCode;
  const JSON body{{"platform", platform}, {"version", version}, {"vendorID", operatorCode}, {"idx", idx}};
  http_.Request(gate_host + "/entry", body, owned(*this, [this, platform, next](int error, const JSON& gate) {
    if (!gate) return next(-1, nullptr);
    if (error == 0 && gate["featureFlag"].exist()) gate_flags = text(gate, "featureFlag");
    if (error != 0 || !gate["webURL"].exist()) return next(error, gate);

    web_host = text(gate, "webURL");
    appURL = text(gate, "appURL");
    if (gate["add2MainScreenURL"].exist()) add2MainScreenURL = text(gate, "add2MainScreenURL");
    logInfo("getResourcePath: ", web_host, "prefab/getResourcePath");
    getResourcePath(*this, [this, platform, gate, next](int pathError, const JSON& paths) {
      if (pathError != 0) return next(-1, gate);
      takeResourcePath(platform, paths);
      next(0, gate);
    });
  }));
}

void WebServer::takeResourcePath(const std::string& platform, const JSON& paths) {
  const JSON backup = paths["backup"].json();

  clientWebURL = backupClientWebURL = clientWebDefaultURL = "";
  if (const std::string pages = text(paths, "clientLanguagesMSG"); !pages.empty()) {
    clientWebDefaultURL = backup ? text(backup, "clientLanguagesMSG") : pages;
    clientWebURL = pages + language_ + "/";
    backupClientWebURL = clientWebDefaultURL + language_ + "/";
  }

  bundleURL = backupBundleURL = "";
  keepBundleURL.clear();
  const JSON::Value& bundles = paths["clientBundleURL"][platform];
  const std::vector<std::string> choice = addresses(bundles);
  if (bundles.isArray() && backup) {
    keepBundleURL = choice;
    const auto last = addresses(backup["clientBundleURL"][platform]);
    if (!last.empty()) backupBundleURL = last.front();
  } else if (!choice.empty()) {
    bundleURL = choice[engine().random().whole(0, static_cast<int>(choice.size()))];
  }

  avatarURL = text(paths, "avatarURL");
}

// ---- login and configuration

void WebServer::Auth(const Tracked& owner, const JSON& to_server, const Completion& next) {
  to_server["info"].json().Set("vendorID", operatorCode);
  post(*this, "member/login", to_server, [this, next = owned(owner, next)](int error, const JSON& data) {
    if (error == 0) {
      if (const JSON version = data["version"].json()) {
        gameInfo_.onlineHash = text(version, "gameInfo");
        systemBasic_.onlineHash = text(version, "systemInfo");
        if (version["verGmList"].exist()) gmList_.onlineHash = text(version, "verGmList");
      }
      for (HashedDocument* document : {&systemBasic_, &gameInfo_, &gmList_}) document->readKept();
    }
    next(error, data);
  });
}

void WebServer::getSystemBasic(const Tracked& owner, const Completion& next) {
  systemBasic_.get([this](const Completion& fetched) {
    logInfo("sbCacheHash", systemBasic_.hashes());
    post(*this, "prefab/getSystemBasic", {{"gid", qor_.user->gid}}, fetched);
  }, owned(owner, next));
}

void WebServer::getGameInfo(const Tracked& owner, const Completion& next) {
  gameInfo_.get([this](const Completion& fetched) {
    logInfo("giCacheHash", gameInfo_.hashes());
    post(*this, "prefab/getGameInfo", {{"platform", qor_.platform}, {"gid", qor_.user->gid}}, fetched);
  }, owned(owner, next));
}

void WebServer::getGmList(const Tracked& owner, const Completion& next) {
  gmList_.get([this](const Completion& fetched) {
    post(*this, "member/getGmList", {{"gid", qor_.user->gid}}, fetched);
  }, owned(owner, next));
}

// ---- payments

void WebServer::createPayment(const Tracked& owner, const JSON& toServer, const Completion& next) {
  if (!toServer.has("version")) toServer.Add("version", qor_.version);
  post(*this, "transaction/createPayment", toServer, [this, next = owned(owner, next)](int error, const JSON& data) {
    if (error == 0) qor_.user->InitFlag(2, '1');
    qor_.store->resetRecordIsUpdate();
    next(error, data);
  });
}

void WebServer::createPayout(const Tracked& owner, const JSON& toServer, const Completion& next) {
  if (!toServer.has("version")) toServer.Add("version", qor_.version);
  post(owner, "transaction/createPayout", toServer, next);
}

// ---- other bodies of their own

void WebServer::getActivityAPI(const Tracked& owner, const std::string& gid, const std::string& route,
                               const JSON& toServer, const Completion& next) {
  toServer.Set("gid", gid);
  post(owner, route, toServer, next);
}

void WebServer::findAccount(const Tracked& owner, const std::string& state, const std::string& phone,
                            const Completion& next) {
  post(owner, "member/findAccount", {{"tel", state + "_" + phone}}, next);
}

void WebServer::getProfile(const Tracked& owner, const std::string& targetGID, const std::string& targetName,
                           int needNickname, const Completion& next) {
  if (targetGID.empty() && targetName.empty()) return next(-1, nullptr);
  const JSON body{{"gid", qor_.user->gid}, {"platform", "APP"}, {"realNickname", needNickname}};
  if (!targetGID.empty()) body.Add("targetGID", targetGID);
  else body.Add("nickname", targetName);
  post(owner, "member/getProfile", body, next);
}

void WebServer::getProfile(const Tracked& owner, const std::vector<std::string>& GIDs, const Completion& next) {
  post(owner, "member/getLightweightInfoByList", {{"gidList", GIDs}}, next);
}

void WebServer::getSingleSignOn(const Tracked& owner, const std::string& clientOS, const std::string& websiteKey,
                                int mobileapp, const Completion& next) {
  const UserService& user = *qor_.user;
  post(owner, "/member/getSingleSignOn", {{"websiteKey", websiteKey}, {"vendorToken", user.token},
       {"vendorID", user.vendorID}, {"clientOS", clientOS}, {"mobileapp", mobileapp}}, next);
}

// ---- sending

void WebServer::send(const Tracked& owner, const Row& row, const std::vector<JSON::Value>& arguments,
                     const Completion& next) {
  const JSON body;
  auto argument = arguments.begin();
  for (const BodyKey& key : row.keys) {
    switch (key.source) {
      case BodyKey::Argument: body.Add(key.name, *argument++); break;
      case BodyKey::ArgumentUnlessEmpty:
        if (!argument->str().empty()) body.Add(key.name, *argument);
        ++argument;
        break;
      case BodyKey::PlayerGid: body.Add(key.name, qor_.user->gid); break;
      case BodyKey::PlayerToken: body.Add(key.name, qor_.user->token); break;
      case BodyKey::PlayerVendor: body.Add(key.name, qor_.user->vendorID); break;
      case BodyKey::Platform: body.Add(key.name, qor_.platform); break;
      case BodyKey::Constant: body.Add(key.name, key.constant); break;
    }
  }
  post(owner, row.route, body, next);
}

void WebServer::post(const Tracked& owner, const std::string& route, const JSON& body, const Completion& next) {
  http_.Request(web_host + route, body, owned(*this, owned(owner, next)));
}
