// The documents that the operator publishes as plain files: tables, messages, the order of games and more.
//
//   global().config.getClientConfig("appIntroduce.json", [](const JSON& document) { … });
//
// Files in the player's language come from the folder that the gate has named, and from the backup folder when that one
// fails; after the first success there it stays with the backup. A file that has not arrived is no document. Four of
// the documents are kept on the device until the server's list of hashes names another version. What is still on its
// way when the session ends is never answered.
#pragma once

#include "engine/base/event.h"
#include "engine/drawing/picture.h"
#include "session/json/json.h"
#include "session/web/hashed_document.h"

#include <array>
#include <functional>
#include <optional>
#include <string>
#include <vector>

class ClientConfig {
public:
  using TakeJSON = std::function<void(const JSON& document)>;
  using TakeText = std::function<void(const std::optional<std::string>& bytes)>;
  using TakePicture = std::function<void(const PicturePtr& picture)>;
  using Next = std::function<void()>;

  // ---- any file
  void getClientConfig(const std::string& path, TakeJSON callback);            // in the player's language
  void getClientDefaultConfig(const std::string& path, TakeJSON callback);     // the same in all languages
  void getClientDefaultWWW(const std::string& path, TakeText callback);        // the bytes
  void returnTexture2D(const std::string& path, TakePicture callback);         // a picture, if it is one
  void getClientConfigJSON(const std::string& url, TakeJSON callback);         // at a whole address
  void getClientConfigWWW(const std::string& url, TakeText callback);

  // ---- the documents of the start, which stay here
  JSON gate_json = nullptr;           // what the gate has answered
  JSON appIntroduce_json = nullptr;   // set by the start-up scene, like the gate's
  JSON onlineI18nHash_json = nullptr;
  JSON onlineVipData_json = nullptr;
  JSON phonePlace_json = nullptr;     // country codes
  JSON valueFormat_json = nullptr;    // of money
  JSON appData_json = nullptr;
  JSON storeList_json = nullptr;      // the payment gateways: their order and names

  void getI18nHash(TakeJSON next = {});
  void languageChanged();  // the hashes that the server has named were those of the old one's files
  void getValueFormatJSON();
  Event<> valueFormatChanged;
  void getAppDatas(Next next = {});
  void getStoreList(Next next);       // after the login
  // The client can't start without these two: a failure ends the session, and `next` is not called. Without `next` it
  // is a refresh, and a failure keeps the document in use.
  void getVipData(Next next = {});
  void getPhonePlaceData(Next next = {});

  // ---- asked for by the session
  void getI18nTextJson(TakeJSON callback);
  void getGameIntroduceJson(TakeJSON callback);
  void getLobbyPriorityJson(std::function<void(const std::string& channelCode, const JSON&)> callback);
  void getWebviewURL(std::function<void(const std::vector<std::string>&)> callback);
  void getActivityData(const std::string& path, std::function<void(const std::string& bytes)> callback);
  // The server says that a configuration has changed: {"key": NAME}.
  void updateConfigAction(const JSON& data);

  // For documents that are kept on the device until their hash changes.
  HashedDocument::Fetch fetch(const std::string& path);

private:
  void take(JSON& place, const JSON& document, const Next& next);
  const JSON::Value& webviewList(const JSON& document) const;
  std::array<HashedDocument*, 4> kept() { return {&gameMessage_, &gameIntroduce_, &vipData_, &lobbyPriority_}; }

  HashedDocument gameMessage_{"TKXgameMessageHashKey", "KXgameMessageHashValue"};
  HashedDocument gameIntroduce_{"KXgameIntroduceeHashKey", "KXgameIntroduceeHashValue"};
  HashedDocument vipData_{"QORvipDataHashKey", "QORvipDataHashValue"};
  HashedDocument lobbyPriority_{"KXlobbyPriorityHashKey", "KXlobbyPriorityHashValue"};
  std::optional<std::vector<std::string>> urls_;  // of the web view, fetched once a run
};
