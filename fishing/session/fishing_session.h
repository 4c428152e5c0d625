// The session with the fishing server: its requests, and what their errors mean. The scene manager drives it and is
// told of the results; the table's pushes go to `FishingTableSync`.
//
// Nothing of the table is reported on its own. Shots, hits and the rest gather in `queues`, and `SyncTableEvent` sends
// them as one batch.
#pragma once

#include "fishing/session/fishing_global.h"
#include "fishing/session/queue_mgr.h"
#include "table_games/kit/third_party_game.h"

class FishingSceneManager;

class Fishing : public thirdPartyGame {
public:
  using TakeJSON = std::function<void(const JSON& reply)>;

  FishingQueueMgr queues;
  FishingShotLedger shots;
  bool willReconnect = false;      // from the connection until the player leaves the game
  bool isSendClientFishs = false;  // the server wants to hear which fish this client sees

  void connectToServer(const std::string& host, int port, const std::string& token);
  void timeSync();
  void ExitGame();

  // ---- rooms. An error is fatal, and only `entryGame` tells of it.
  void getRoomRules(TakeJSON callback);
  void entryGame(int roomNum, Completion callback);
  void exitGameRoom(std::function<void()> callback);
  // Fills the table list from the lists of digits, one for each seat, and asks who sits there.
  void OnUpdateTable(const JSON& tableState);

  // ---- seats. While one is being taken or left, no other is taken. It can be left as soon as it is asked for.
  bool isLoading() const { return isEntering_ || isExiting_; }
  bool isExiting() const { return isExiting_; }
  void EntryTable(FishingPlace place, const std::string& password);
  void ExitTable();
  // Leaves the seat, and keeps it if `keepState` is 1. Without a connection nothing is kept, and `next` is not called.
  void KeepTable(Completion next);
  void Retrieve(Completion next);  // gives the kept seat up

  // ---- at the table
  void SyncTableEvent();
  void clientFishs();
  void Upgradebarbette(Completion next);
  void UseSkillItem(const std::string& /*id*/, const Completion& next) { next(0, {}); }  // the server has no skills

protected:
  void listenEvent() override;

private:
  FishingSceneManager& fsm() const;
  void refuseEntry(int code, const JSON& reply);
  void leaveSeat(bool reserves, Completion next);
  void failWith(int code);

  bool isEntering_ = false, isExiting_ = false;
  int visits_ = 0;  // begun and ended: what was asked in another is too old
};
