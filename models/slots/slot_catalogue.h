// The slot games that there are, and the lobby's lists of all games. It is the first half of `Slot` (slot.h).
//
// An entry is put together from three sources, in any order: the client's table "SceneConfig", the server's game
// information, and the pay tables that come with a game's reels. Each leaves alone what it doesn't know.
#pragma once

#include <map>
#include <vector>

#include "session/facade/services.h"

class QOR;

class SlotCatalogue : public SlotService {
public:
  struct MacData {
    enum State { claimedTwice = -2, unserved = -1, served = 0 };
    State state = unserved;
    std::string serverID;  // empty unless it is served
  };

  struct ActivityData {
    int start = 0, expire = 0, activityID = 0;
    std::string type;
    std::vector<int> betTipFlag;  // by bet level
  };

  using PayTable = std::vector<std::vector<int>>;  // by symbol and count

  struct InfoData : GameInfo {
    std::string lobbyBannerName, lobbyBannerAniAtlasName;
    int unlockRoom = 0, unlockLevel = 0;
    int lines = 0;
    std::vector<std::string> historyTitle;
    std::string listCountTitle, listHistoryTitle;
    PayTable paytable, fgPaytable;  // the second is that of free games

    // By room. These four are always equally long.
    std::vector<std::vector<double>> lineBets;    // by bet level, in the room's money
    std::vector<std::vector<int>> gPartyEarnGem;  // by bet level
    std::vector<std::vector<MacData>> macServers;
    std::vector<std::vector<std::string>> serverID_ary;

    std::vector<std::vector<ActivityData>> activityID;  // by room; the activities fill it
    bool checkHaveActivity(int room, int id) const;
  };

  struct SlotPriority {
    std::string gameID;  // need not be a slot game, nor known at all
    int priority = 0;    // the lowest comes first
  };

  // A tab of the lobby.
  struct FilterType {
    std::string title_key, titleSpr_key, icon_key;
    std::vector<SlotPriority> lobbyPriority_list;
  };

  // Which money a room plays with.
  enum class RoomType { None = -1, Gold, Chips, GoldThenChips, ChipsThenGold };

  std::map<std::string, InfoData> slots_data;  // by id
  std::vector<FilterType> lobbyFilters;
  int filterTypeIDX = 0;  // the one that is chosen
  std::vector<RoomType> rooms;
  bool isUpdateLobbyConfig = false;

  // Null for a game that is not known.
  const InfoData* getGameData(const std::string& gameID) const override;
  // The first server of a room, and that of a machine; empty if there is none.
  std::string roomServer(const std::string& gameID, int room) const;
  std::string machineServer(const std::string& gameID, int room, int machine) const;

  // Takes the session's game information and asks for the lobby's lists. It may run again at any time.
  void updateServerData(std::function<void()> next) override;
  // A game without a scene is closed whatever the server says, and so is one whose lists are missing.
  void InitServerData(const std::string& gameID, const JSON& data, bool onlyState) override;
  // What a row of `data` lacks is taken from the operator's introductions, if there are any.
  void InitSceneConfig(const JSON& data, const JSON& intro);
  void InitLobbyData(const std::string& gameID, const JSON& data);
  void InitPriority(int filter, const std::string& gameID, int priority);
  void InitRoomRule(const JSON& sysConfig);
  void InitPaytableData(const std::string& gameID, const JSON& data);
  // Reads an array of arrays of numbers, such as the strips of the reels.
  static std::vector<std::vector<int>> ParseRibbonAry(const JSON& strips);

protected:
  explicit SlotCatalogue(QOR& session) : session_(session) {}

private:
  bool takeRooms(InfoData& game, const JSON& data) const;
  void takeFilters(const std::string& channelCode, const JSON& filters);

  QOR& session_;
};
