// The player: who that is, where, and what the player owns.
//
//   user().show_gold();   user().userdata.nickname;   user().updateNickname(*this, name, [this](int error) { … });
//
// Money lies in the wallet (`player_gold` …) or, as credit, in a machine or a table game (`mac_gold` …); which of the
// two is shown depends on the position. These fields and the profile `userdata` stand in `UserService`.
//
// Like all models, it takes with each request the object that waits. The model follows the reply in any case; the
// callback is dropped if that object is gone.
#pragma once

#include <optional>
#include <set>

#include "engine/base/event.h"
#include "models/login_part.h"
#include "models/player/archive.h"
#include "models/player/ego_data.h"
#include "models/player/vip_data.h"
#include "session/facade/services.h"

class User : public UserService, LoginPart {
public:
  using Done = std::function<void()>;
  using TakeCode = std::function<void(int error)>;
  using TakeJSON = std::function<void(const JSON&)>;
  using TakeList = std::function<void(const std::vector<JSON>&)>;

  explicit User(QOR& session);

  // ---- position
  void setUserState(USERSTATE newstate, const std::string& gameID);
  USERSTATE getUserState() const override { return state_; }
  std::string getNowGameID() const override { return gameID_; }
  bool isAtMachine() const { return state_ == USERSTATE::SLOT_MAC || state_ == USERSTATE::SLOT_MAC_PLAYING; }

  // ---- money as it is shown, from 0 to its bound: the wallet in the lobby and in a slot game's room, else the credit
  double show_gold() const;
  double show_chip() const;
  int show_gem() const;
  std::int64_t upbound_gold() const;
  std::int64_t upbound_chip() const { return upbound_gold(); }
  static constexpr int upbound_gem = 999;

  // How often an answer or a push has written the wallet. What was asked for before the last time may be older than that.
  int walletWrites = 0;

  // ---- VIP levels
  std::vector<VIPDATA> vipData;                                       // by level
  int vipCanSetPhonePWD = 0, vipCanSaveGold = 0, vipCanKeepMac = 0;  // the lowest level that may; else `vip_max`
  void updateUserVipData(const JSON& sysConfig) override;
  // That of the player's level; one that gives nothing if there is no such level.
  VIPDATA vipRule() const;
  int keepTime() const { return vipRule().reservedTime; }

  // ---- profiles
  enum class ProfileFrom { Login, LookUp };
  // Reads one, without keeping it. That of the login also sets wallet and `loginLocation`.
  USERDATA setUserData(const JSON& profile, ProfileFrom type);
  // By gid or, if that is empty, by nickname. One's own refreshes `userdata` and the wallet, and ends the session if it
  // can't be had; of another player there is then no document, or no record.
  void GetProfile(const Tracked& owner, const std::string& targetGID, const std::string& nickname, TakeJSON next,
                  bool needNickname);
  void GetProfileRecord(const Tracked& owner, const std::string& targetGID, const std::string& nickname,
                        std::function<void(const std::optional<USERDATA>&)> next, bool needNickname);
  void otherGetProfile(const Tracked& owner, const std::string& targetGID, const std::string& nickname,
                       bool needNickname, TakeJSON next);

  // Answers 202 without asking when the name was changed before.
  void updateNickname(const Tracked& owner, const std::string& nickname, TakeCode next);
  void updateIntroduction(const Tracked& owner, const std::string& introduction, TakeCode next);
  void updateAvatar(const Tracked& owner, TakeCode next);  // after a picture was uploaded

  // Whether the pages of the profile window are fresh; no longer after a login.
  bool dataIsUpdate = false;
  Fresh historyIsUpdate, gPartyIsUpdate, payIsUpdate, egoIsUpdate;

  // ---- best spins. A list that can't be had is null, and the old one stays.
  using TakeEgoData = std::function<void(EgoData*)>;
  EgoData egoData, otherPlayerEgoData;
  void getEgoList(const Tracked& owner, TakeEgoData next);
  void getOtherPlayerEgoList(const Tracked& owner, const std::string& otherGID, TakeEgoData next);
  void setFavorite(const Tracked& owner, Done next);  // sends the marks of `egoData`, which then follow the answer
  void getEgoReplay(const Tracked& owner, const std::string& spinID, Completion next);  // 201: there is none
  void setEgoConfig(const Tracked& owner, TakeCode next);  // sends strategy and multiple of `egoData`

  // ---- histories, newest first; empty when the server fails
  void getGameHistory(const Tracked& owner, TakeList next);
  void getGPartyHistory(const Tracked& owner, TakeList next);
  void getPayHistory(const Tracked& owner, TakeList next);

  // ---- who is online. The answer goes to the hook, with `type`; a failure ends the session.
  void getPlayerListOnlineState(const Tracked& owner, int type, std::vector<std::string> gids, Done next);
  Hook<void(int type, const JSON& answer)> getPlayerListOnlineStateEvent;
  void getPlayerOnlineState(const std::string& /*gid*/, const std::function<void(bool)>& next) const { next(true); }

  // ---- the archive (archive.h). An empty key gives nothing, but always asks the server.
  void getArchive(const Tracked& owner, const std::string& key, TakeJSON next);
  void updateArchive(const Tracked& owner, const std::string& key, const JSON& data, Done next);
  JSON checkArchiveData(const std::string& key) const { return archive_.entry(key); }

  // ---- the steps of a newcomer. Those up to 10 always count as done, like all that the archive doesn't list.
  static constexpr int allStoresStep = 12;  // opens the stores and all rooms
  bool checkRookie(int step) const override;
  // A step that is marked before the archive is ready is recorded then.
  void setRookie(int step);

  // ---- for the session
  void setProfile(const JSON& profile) override;
  void GetProfile(TakeJSON next) override { GetProfile(*this, gid, "", std::move(next), false); }
  int level() const override { return userdata.lv(); }
  int vip() const override { return userdata.vip; }
  bool is_verify() const override { return userdata.is_verify(); }
  double assets() const override { return player_gold + player_chip + mac_gold + mac_chip; }
  void InitFlag(int index, char value) override { userdata.InitFlag(static_cast<std::size_t>(index), value); }
  // If the reply has "flags", they replace the player's.
  void takeFlags(const JSON& reply);

private:
  void onEveryLogin() override;
  void onFirstLogin(Done done) override;
  bool showsWallet() const { return state_ == USERSTATE::LOBBY || state_ == USERSTATE::SLOT_LOBBY; }
  void readOwnProfile(const JSON& profile, ProfileFrom type, USERDATA& record);
  void loadBestSpins(const Tracked& owner, const std::string& whose, EgoData& into, TakeEgoData next);
  void getEgoConfig();
  void prepareArchive(Done next);
  void newbieSetting(Done next);
  void checkIsNewRegister();
  void recordRookieSteps();

  USERSTATE state_ = USERSTATE::LOBBY;
  std::string gameID_;
  Archive archive_;
  bool isArchivePrepared_ = false;  // it was asked for, and a new player's defaults are written
  std::set<int> markedSteps_;       // not recorded yet
};

// That of the present session.
User& user();
