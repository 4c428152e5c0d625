// What the session needs of the services that are built on top of it.
//
// The player model, the mail box, the slot catalogue and the others live in rooms further down; each derives its class
// from one of these. Only what the login, the web API and the pushes of the session touch stands here. A call does
// nothing unless a service overrides it: what the session does is the same with a room and without it.
#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/base/ref.h"
#include "engine/drawing/picture.h"
#include "session/completion.h"
#include "session/facade/user_data.h"
#include "session/fresh.h"

// A service can own callbacks: they end with its session.
class Service : public Tracked {
public:
  Service() = default;
};

class UserService : public Service {
public:
  enum class LOGINTYPE { playNow, QOR, FB };
  enum class USERSTATE { LOBBY, SLOT_LOBBY, SLOT_MAC, SLOT_MAC_PLAYING, OTHER_LOBBY, OTHER_PLAYING };

  // From the gate, the web login and the login to the game server.
  std::string vendorID, gid, token, promotionLink, fbid;
  LOGINTYPE login_type = LOGINTYPE::playNow;
  std::string account;  // the name of the account, or the id in the social network
  JSON loginLocation;   // {"locate", "id"}
  int room = 0;
  USERDATA userdata;
  PicturePtr avatar;  // the player's picture, once it is known
  double player_gold = 0, player_chip = 0, player_gem = 0;  // in the wallet
  double mac_gold = 0, mac_chip = 0, mac_gem = 0;           // in a machine

  virtual USERSTATE getUserState() const { return USERSTATE::LOBBY; }
  virtual std::string getNowGameID() const { return ""; }
  // The player's own profile, as the game server gave it at this login.
  virtual void setProfile(const JSON& profile) { loginLocation = profile["location"].json(); }
  // Asks for the player's own profile, which also refreshes what stands here. A failure ends the session.
  virtual void GetProfile(std::function<void(const JSON& profile)> next) { next(nullptr); }
  virtual void updateUserVipData(const JSON& /*systemConfiguration*/) {}

  // For the rules of rooms.
  virtual int level() const { return 0; }
  virtual int vip() const { return 0; }
  int vip_max = 0;  // the highest VIP level
  virtual bool is_verify() const { return false; }       // the phone
  virtual bool checkRookie(int /*step*/) const { return true; }
  virtual double assets() const { return 0; }            // gold and chips in the wallet and in a machine
  // Sets one of the flags in the profile.
  virtual void InitFlag(int /*index*/, char /*value*/) {}
};

class AuthService : public Service {
public:
  // Repeats the last web login. The answer names the game server and the token for it.
  virtual void reLogin(Completion next) { next(-1, nullptr); }
  // The request of a login, which binds accounts as well.
  virtual JSON SetLoginData(const std::string& /*language*/, UserService::LOGINTYPE, const std::string& /*account*/,
                            const std::string& /*pwd*/, const std::string& /*fbid*/, const std::string& /*agency*/,
                            const std::string& /*channel*/) {
    return {};
  }
};

class MailService : public Service {
public:
  virtual void setNewMail(int /*count*/) {}
};

class ChatService : public Service {
public:
  virtual void setNewChat(int /*count*/) {}
};

// A game as the catalogues know it.
struct GameInfo {
  std::string gameID, name;
  std::string scene;  // empty while the game is only announced
  int state = -1;     // 0: open; -1 until the server has told
  int direction = 0;  // 0: landscape; 1: portrait
  int newFlag = 0;
};

class SlotService : public Service {
public:
  double gambleMaxBet = 0;
  std::string local_game_id;  // the game that is being played, and its room
  int local_room_no = 0;
  virtual const GameInfo* getGameData(const std::string& /*gameID*/) const { return nullptr; }
  virtual void GameExit(const Tracked& /*owner*/, const std::string& /*gameID*/, int /*room*/,
                        std::function<void(int error)> next) {
    next(0);
  }
  // Takes the catalogue from the session's game information.
  virtual void updateServerData(std::function<void()> next) { next(); }
  virtual void InitServerData(const std::string& /*gameID*/, const JSON& /*data*/, bool /*onlyState*/) {}
};

class JackpotService : public Service {};

class GPartyService : public Service {
public:
  virtual void initGpartyData(const JSON& /*goodTimeList*/, const JSON& /*bonusTimes*/) {}
};

class StoreService : public Service {
public:
  virtual void resetRecordIsUpdate() {}
};

class BankService : public Service {
public:
  std::int64_t goldInCase = 0;
};

class PluginGameService : public Service {
public:
  std::string local_game_id;    // the game that is being played, and its room
  int local_room_no = 0;
  std::string local_room_type;  // in games that know rooms by type
  virtual void InitPluginGameServerData(const std::string& /*gameID*/, const JSON& /*data*/) {}
  virtual void InitBarGameServerData(const std::string& /*gameID*/, const JSON& /*data*/) {}
  virtual void updateServerData(std::function<void()> next) { next(); }
  virtual const GameInfo* getGameData(const std::string& /*gameID*/) const { return nullptr; }
};

class MarqueeService : public Service {
public:
  virtual void updateGameMessageData(std::function<void()> next) { next(); }
};

class ActivityService : public Service {
public:
  Fresh listIsUpdate;
  virtual void cleanSystemJSON() {}

  // Where the player stands in the running activities that the profile shows, freshly asked.
  struct Standing {
    std::string userUiTitle, type;
    std::int64_t record = -1;  // below 0: it counts nothing
  };
  virtual void standings(const Tracked& /*owner*/, std::function<void(const std::vector<Standing>&)> next) { next({}); }
};
