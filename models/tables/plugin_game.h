// The games that are no slot machines: bar games (ids 2000 to 2999) and those with a server of their own.
//
// A record is put together from the server's game information, the operator's introductions and the client's table
// "SceneConfig". All records are made anew when the game information is reloaded, so don't keep a pointer to one.
#pragma once

#include "engine/base/event.h"
#include "models/login_part.h"
#include "session/facade/services.h"

class PluginGame : public PluginGameService, LoginPart {
public:
  struct InfoData : GameInfo {
    int type = 0;  // the thousands of the id; 0 for bar games, and for those that the server doesn't list
    std::string banner, infoBanner, lobbyBanner;
    std::string info, rule;
    std::string connectorHost, connectorPort, connectorToken;
    int lobbyPriority = 0;
    std::string gameCode, gameCodeID;  // at an outside provider
  };

  explicit PluginGame(QOR& session) : LoginPart(session) {}

  std::map<std::string, InfoData> pluginGame_data, barGame_data;  // by id

  // Null for a game that is not known; the last two look in one table only.
  const InfoData* getGameData(const std::string& gameID) const override;
  const InfoData* getOtherGameData(const std::string& gameID) const;
  const InfoData* getBarGameData(const std::string& gameID) const;

  void updateServerData(std::function<void()> next) override;
  void InitPluginGameServerData(const std::string& gameID, const JSON& data) override;
  void InitBarGameServerData(const std::string& gameID, const JSON& data) override;
  void InitSceneConfig(const JSON& list);
  void InitLobbyData(const std::string& gameID, const JSON& data);

  // ---- the money's way into a game and back. `next` gets 0 or a code, unless the owner is gone by then.
  using Next = std::function<void(int error)>;
  // Moves the wallet into the game, and gives its record a fresh token. Without a request it answers -1 for a game that
  // is not known, the state of one that is not open, and 1 for one without a scene.
  void entryTheme(const Tracked& owner, const std::string& gameID, Next next);
  // Moves these amounts into the game that is being played, or all money out of it. 1 if the player is in none.
  void buyGame(const Tracked& owner, bool isBuyIn, double gold, double chip, Next next);
  void allBuyGame(const Tracked& owner, bool isBuyIn, Next next);  // with the amounts of the wallet
  // For a player who has not come into a game, though his money may have: takes it out again, if the server finds any,
  // and reads the wallet anew.
  void bringHome(const Tracked& owner, const std::string& gameID, std::function<void()> next);
  Event<const JSON&> onUpdateGameAsset;                            // the money in the game, after such a move
  // When the game's session has ended: reads the wallet anew. A failure ends the main session instead of `next`.
  void exitTheme(const Tracked& owner, Next next);
  void InitTargetRoom(int room) { local_room_no = room; }

private:
  JSON buyBody(const std::string& gameID, bool isBuyIn, double gold, double chip) const;
  void moveMoney(const JSON& body, Completion next);
  void takeEntryMoney(const std::string& gameID, const JSON& reply, int asked, std::function<void()> next);
  void onFirstLogin(std::function<void()> done) override { updateServerData(std::move(done)); }
  void InitGameIntroduce();
  void InitGameIntroduceData(const std::string& gameID, const JSON& data);
  InfoData* find(const std::string& gameID);
};

// That of the present session.
PluginGame& pluginGame();
