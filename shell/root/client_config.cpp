/*
 * Fetches the operator's documents through the downloader and hands them on as text, JSON or
 * pictures. The methods build on each other: one takes a whole address, the next parses what has
 * come, and `getClientConfig` adds the choice between main and backup folder. Documents that are
 * kept on the device go through a `HashedDocument`, which is given a `fetch` for its file;
 * `getI18nHash` supplies their hashes and has the kept copies read. Later the server names what
 * has changed, and `updateConfigAction` renews just that part.
 */
#include "shell/root/client_config.h"

#include "session/facade/qor.h"
#include "session/facade/services.h"
#include "session/web/downloader.h"
#include "session/web/web_server.h"
#include "shell/root/global.h"
#include "shell/services/agency_manager.h"

namespace {

WebServer& web() { return *global().QOR->webserver; }

// Reads what has arrived, if it did.
ClientConfig::TakeText parsed(ClientConfig::TakeJSON callback) {
  return [callback = std::move(callback)](const std::optional<std::string>& text) {
    // A text that is missing becomes a null document, so that callers have one thing to test.
    callback(text ? parseDocument(*text) : nullptr);
  };
}

std::vector<std::string> textsOf(const JSON::Value& list) {
  std::vector<std::string> all;
  for (const auto& [name, text] : list) all.push_back(text.str());
  return all;
}

}  // namespace

// ---- any file

void ClientConfig::getClientConfigWWW(const std::string& url, TakeText callback) {
  // Callers pass an empty address when the folder isn't known, since the path alone would be no
  // address. It is answered at once, without a download.
  if (url.empty()) return callback(std::nullopt);
  global().downloader->text(web(), url, [callback = std::move(callback)](const std::optional<std::string>& bytes) {
    // An empty file counts as one that has not arrived, which also sends `getClientConfig` on to
    // the backup folder.
    callback(bytes && !bytes->empty() ? bytes : std::nullopt);
  });
}

void ClientConfig::getClientConfigJSON(const std::string& url, TakeJSON callback) {
  getClientConfigWWW(url, parsed(std::move(callback)));
}

void ClientConfig::getClientConfig(const std::string& path, TakeJSON callback) {
  WebServer& server = web();
  const auto fetchFrom = [this, path](const std::string& folder, const TakeJSON& take) {
    getClientConfigJSON(folder.empty() ? "" : folder + path, take);
  };
  // The backup has proved itself before, so the main folder is no longer tried and a failure here
  // is final.
  if (server.clientWebUseBackup) return fetchFrom(server.backupClientWebURL, callback);
  // `fetchFrom` and `callback` are copied, since the answer may come after this method has
  // returned. `server` is only referred to, which relies on downloads of an ended session never
  // being answered.
  fetchFrom(server.clientWebURL, [=, &server](const JSON& document) {
    if (document) return callback(document);
    fetchFrom(server.backupClientWebURL, [=, &server](const JSON& backup) {
      // Set only when the backup has delivered. If both folders fail, the next request begins with
      // the main one again.
      if (backup) server.clientWebUseBackup = true;
      callback(backup);
    });
  });
}

void ClientConfig::getClientDefaultWWW(const std::string& path, TakeText callback) {
  const std::string& folder = web().clientWebDefaultURL;
  getClientConfigWWW(folder.empty() ? "" : folder + path, std::move(callback));
}

void ClientConfig::returnTexture2D(const std::string& path, TakePicture callback) {
  const std::string& folder = web().clientWebDefaultURL;
  if (folder.empty() || path.empty()) return callback(nullptr);
  global().downloader->picture(web(), folder + path, std::move(callback));
}

void ClientConfig::getClientDefaultConfig(const std::string& path, TakeJSON callback) {
  getClientDefaultWWW(path, parsed(std::move(callback)));
}

// ---- the documents of the start

void ClientConfig::getI18nHash(TakeJSON next) {
  getClientConfig("i18nHash.json", [this, next = std::move(next)](const JSON& list) {
    // Without a list the documents go on with the hashes they had.
    if (list) {
      onlineI18nHash_json = list;
      gameMessage_.onlineHash = list["gameMessage"].str();
      gameIntroduce_.onlineHash = list["gameIntroduce"].str();
      vipData_.onlineHash = list["vipData"].str();
      lobbyPriority_.onlineHash = list["lobbyPriority"].str();
    }
    // Comes after the new hashes are set, and is done even if no list has arrived.
    for (HashedDocument* document : kept()) document->readKept();
    if (next) next(list);
  });
}

void ClientConfig::languageChanged() {
  for (HashedDocument* document : kept()) document->onlineHash.clear();
}

void ClientConfig::getValueFormatJSON() {
  getClientDefaultConfig("games/valueFormats.json", [this](const JSON& formats) {
    // Stores whatever has come, null included, and raises the event in either case; `take` by
    // contrast keeps the old document.
    valueFormat_json = formats;
    valueFormatChanged();
  });
}

void ClientConfig::getAppDatas(Next next) {
  getClientDefaultConfig("appData.json", [this, next = std::move(next)](const JSON& data) {
    appData_json = data;
    if (next) next();
  });
}

// `next` is called unchecked and so must not be empty. It is called even if the list has not
// arrived.
void ClientConfig::getStoreList(Next next) {
  getClientDefaultConfig("storeList.json", [this, next = std::move(next)](const JSON& list) {
    storeList_json = list;
    next();
  });
}

// Turns the answer into the form a `HashedDocument` expects: 0 with the document, or -1 with null.
HashedDocument::Fetch ClientConfig::fetch(const std::string& path) {
  return [this, path](const Completion& fetched) {
    getClientConfig(path, [fetched](const JSON& document) { fetched(document ? 0 : -1, document); });
  };
}

void ClientConfig::take(JSON& place, const JSON& document, const Next& next) {
  if (document) place = document;
  else if (next) return global().QOR->error_callback();
  if (next) next();
}

void ClientConfig::getVipData(Next next) {
  vipData_.get(fetch("VipData.json"), [this, next = std::move(next)](int, const JSON& table) {
    take(onlineVipData_json, table, next);
  });
}

void ClientConfig::getPhonePlaceData(Next next) {
  getClientConfig("bindPhonePlaceData.json", [this, next = std::move(next)](const JSON& places) {
    take(phonePlace_json, places, next);
  });
}

// ---- asked for by the session

void ClientConfig::getI18nTextJson(TakeJSON callback) {
  gameMessage_.get(fetch("gameMessage.json"),
                   [callback = std::move(callback)](int, const JSON& texts) { callback(texts); });
}

void ClientConfig::getGameIntroduceJson(TakeJSON callback) {
  gameIntroduce_.get(fetch("gameIntroduce2.json"),
                     [callback = std::move(callback)](int, const JSON& texts) { callback(texts); });
}

void ClientConfig::getLobbyPriorityJson(std::function<void(const std::string&, const JSON&)> callback) {
  lobbyPriority_.get(fetch(web().openAllGame() ? "lobbyPriority3.json" : "lobbyPriority2.json"),
                     [callback = std::move(callback)](int, const JSON& order) {
                       // The channel is read when the order arrives, not when it was asked for.
                       callback(global().agencyManager.getNowChannelCode(), order);
                     });
}

void ClientConfig::getActivityData(const std::string& path, std::function<void(const std::string&)> callback) {
  // Asks the main folder only, without the backup, and gives a failure as an empty string.
  const std::string& folder = web().clientWebURL;
  getClientConfigWWW(folder.empty() ? "" : folder + path, [callback = std::move(callback)](const auto& bytes) {
    callback(bytes.value_or(""));
  });
}

void ClientConfig::getWebviewURL(std::function<void(const std::vector<std::string>&)> callback) {
  if (urls_) return callback(*urls_);
  getClientDefaultConfig("webview.json", [this, callback = std::move(callback)](const JSON& document) {
    // The published list comes first, then the one in `appIntroduce_json`. If there is neither,
    // `urls_` stays unset: the caller gets an empty list, and the next call fetches again.
    if (document) urls_ = textsOf(webviewList(document));
    else if (appIntroduce_json.has("activityURL")) urls_ = textsOf(appIntroduce_json["activityURL"]);
    callback(urls_.value_or(std::vector<std::string>()));
  });
}

// The player's channel may have a list of its own, and so have players who are new.
const JSON::Value& ClientConfig::webviewList(const JSON& document) const {
  constexpr int hasSeenStore = 12;
  // Being new is not enough: the document must have the section too, or the general lists are
  // used.
  const bool isNew = !global().QOR->user->checkRookie(hasSeenStore) && document.has("OffcialUnlock");
  const JSON lists = isNew ? document["OffcialUnlock"]["android"].json() : document;
  const std::string& channel = global().agencyManager.getNowChannelCode();
  // An empty channel, or one without a list, gets "Default".
  return lists[!channel.empty() && lists.has(channel) ? channel : "Default"];
}

// A key that is not named here changes nothing.
void ClientConfig::updateConfigAction(const JSON& data) {
  QOR& session = *global().QOR;
  const std::string& key = data["key"].str();
  if (key == "VipData") {
    vipData_.hasChanged();
    // Called without `next`, so that a failed refresh keeps the table in use and doesn't end the
    // session.
    getVipData();
  } else if (key == "bindPhonePlaceData") {
    getPhonePlaceData();
  } else if (key == "gameMessage") {
    gameMessage_.hasChanged();
    // The session may be without this service, so it is tested before use, as is the activity
    // service below.
    if (auto* marquee = session.service<MarqueeService>()) marquee->updateGameMessageData([] {});
  } else if (key == "system") {
    if (auto* activity = session.service<ActivityService>()) activity->cleanSystemJSON();
  } else if (key == "getActivity") {
    // Only marks the list as changed; nothing is fetched here.
    if (auto* activity = session.service<ActivityService>()) activity->listIsUpdate.hasChanged();
  } else if (key == "getGameInfo") {
    web().gameInfoHasChanged();
    // One after the other: the slot data is asked for when the game info has answered, and the
    // plugin games' when the slot data has. The result of `GetInfo` is ignored, so the rest
    // follows even after an error.
    session.GetInfo([&session](int) {
      session.slot->updateServerData([&session] { session.pluginGame->updateServerData([] {}); });
    });
  } else if (key == "getSystemBasic") {
    web().systemBasicHasChanged();
    // The idle time is updated only in the callback, once the session has renewed its settings.
    session.reUpdateSystemConfig([] { global().updateIdleTime(); });
  }
}
