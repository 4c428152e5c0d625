/*
 * Sends the player's requests to the fishing server and routes its answers and pushes to the scene
 * manager, the lobby and the table sync. Taking and leaving a seat are guarded by `isEntering_`
 * and `isExiting_`, while `visits_` goes up with each seat taken or left. A request that depends
 * on the seat remembers the count, and its answer is treated as outdated when the count has moved
 * on. What happens at the table gathers in `queues` and goes out through `SyncTableEvent`, which
 * works only while `gamePlaying` is set.
 */
#include "fishing/session/fishing_session.h"

#include "fishing/fish/aquarium.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/scene/mac_lobby_ui.h"
#include "fishing/session/fishing_protocol.h"
#include "fishing/session/table_sync.h"

using namespace FishingProtocol::Request;

FishingSceneManager& Fishing::fsm() const { return *node().getInParents<FishingSceneManager>(); }

void Fishing::connectToServer(const std::string& host, int port, const std::string& token) {
  willReconnect = true;
  Init(host, port, token);
  startConnectGame();
}

void Fishing::listenEvent() {
  using namespace FishingProtocol::On;
  // Wraps a handler of the table sync so that a push arriving while the player is not at a table
  // is dropped. `tableSync` is looked up at each push, not when the listener is added.
  const auto atTable = [this](const char* push, void (FishingTableSync::*take)(const JSON&)) {
    On(push, [this, take](const JSON& body) {
      if (fsm().isAtTable()) (*fsm().tableSync.*take)(body);
    });
  };
  atTable(AQUARIUM, &FishingTableSync::OnAquariumSync);
  atTable(MIGRATION, &FishingTableSync::OnFishWave);
  atTable(SEATINGS, &FishingTableSync::OnSeatingSync);
  atTable(TABLE_EVENTS, &FishingTableSync::OnTableEventSync);
  On(TABLE_STATE, [this](const JSON& tableState) { OnUpdateTable(tableState); });
  On(LEAVE_GAME, [this](const JSON&) { onShowErrorMsg(fsm().texts().message("disconnect")); });
}

void Fishing::timeSync() {
  RequestUnseen(SYNC_TIME, {}, [this](int error, const JSON& reply) {
    if (error == 0 && reply["time"].exist()) clock.setMilliseconds(reply["time"].l());
  });
}

void Fishing::ExitGame() {
  willReconnect = fsm().game.gamePlaying = false;
  Notify(EXIT_GAME, {});
  fsm().OnExitGameCallback();
}

void Fishing::failWith(int code) { onShowErrorMsg(fsm().texts().message("sys_msg_errorCode") + std::to_string(code)); }

// ---- rooms

void Fishing::getRoomRules(TakeJSON callback) {
  Request(GET_ROOMRULES, nullptr, [this, callback = std::move(callback)](int error, const JSON& reply) {
    if (error != 0) return onShowErrorMsg("getRoomRules error");
    callback(reply);
  });
}

void Fishing::entryGame(int roomNum, Completion callback) {
  Request(ENTRY_GAME, {{"roomNO", roomNum}}, [=, this, visit = visits_](int error, const JSON& reply) {
    // The answer may still describe him as seated, so the room is asked for again and `callback`
    // waits for the newer answer. An error is passed on at once.
    if (error == 0 && visit != visits_) return entryGame(roomNum, callback);  // he has left his seat meanwhile
    if (error != 0) onShowErrorMsg("entryGame error");
    callback(error, reply);
  });
}

void Fishing::exitGameRoom(std::function<void()> callback) {
  Request(EXIT_GAMEROOM, {}, [callback = std::move(callback)](int, const JSON&) { callback(); });
}

void Fishing::OnUpdateTable(const JSON& tableState) {
  // The digits of all groups are joined into one string, in which the place of a digit is the seat
  // number in the room: the digit at index 5 is seat 1 of table 1.
  std::string macState;
  for (const auto& group : tableState) {
    for (const auto& [_, digits] : group.value) macState += digits.str();
  }
  const JSON taken(0);
  for (int macNO = 0; const char state : macState) {
    const FishingPlace place = FishingPlace::of(macNO++);
    if (state == '1') taken.Add(JSON{{"tableNO", place.tableNO}, {"seatNO", place.seatNO}});
  }
  fsm().macLobbyUI->InitLobby(macState);
  if (taken.empty()) return;
  Request(GET_GAMEPLAYER, {{"list", taken}}, RequestKind::Side, [](int, const JSON&) {});  // nobody is shown by name
}

// ---- seats

void Fishing::EntryTable(FishingPlace place, const std::string& password) {
  if (isLoading()) return;
  isEntering_ = true;
  const JSON body{{"tableNO", place.tableNO}, {"seatNO", place.seatNO}, {"password", password}};
  Request(ENTRY_TABLE, body, [this, place, visit = visits_](int error, const JSON& reply) {
    // `isEntering_ ` must stay untouched here: leaving has already cleared it, and by now it may
    // belong to a newer entry.
    if (visit != visits_) return;  // he has left meanwhile
    isEntering_ = false;
    if (error == 0) {
      // Counted before the table is built, so that answers to requests made before the seat was
      // taken are known to be old.
      ++visits_;
      fsm().game.nowMac = place;
      fsm().OnEntryTableCallback(reply);
    } else {
      refuseEntry(error, reply);
    }
    // Cleared only after `refuseEntry`, which reads it to tell a failed return to a kept seat from
    // an ordinary refusal.
    fsm().game.isBackKeep = false;
  });
}

void Fishing::refuseEntry(int code, const JSON& reply) {
  // Codes 101 to 104 are refusals that the player can act on, and pick their text by `code - 101`;
  // other codes are reported as plain errors.
  if (code < 101 || code > 104) return failWith(code);
  const TextTable& texts = fsm().texts();
  if (!fsm().isAtTable()) fsm().gotoMacLobby();  // also for one whom the server had named as seated
  if (fsm().game.isBackKeep) {
    // The reservation is forgotten before the lobby checks it again.
    fsm().game.keepMac.reset();
    fsm().macLobbyUI->checkKeepData();
    return fsm().showMessage(texts.message("sys_msg_seat"));
  }
  constexpr const char* keys[] = {"sys_msg_noSeat", "sys_msg_seatHaveMan", "sys_msg_enterKeepPawErr",
                                  "sys_msg_enterKeepPawErrMax"};
  // With a `dailyBound` of 5 and 3 `times`, "2" is added to the text.
  const std::string triesLeft = code == 103 ? std::to_string(reply["dailyBound"].l() - reply["times"].l()) : "";
  fsm().showMessage(texts.message(keys[code - 101]) + triesLeft);
  if (code == 102 && reply["tableState"].exist()) OnUpdateTable(reply["tableState"].json());
}

void Fishing::ExitTable() {
  fsm().game.keepState = 0;
  leaveSeat(false, [](int, const JSON&) {});
}

void Fishing::KeepTable(Completion next) { leaveSeat(fsm().game.keepState == 1, std::move(next)); }

void Fishing::leaveSeat(bool reserves, Completion next) {
  constexpr int badPassword = 204;
  // Also while the line is away or the table is entered anew after a cut: then the player leaves as soon as he can.
  if (!fsm().showsTable() || std::exchange(isExiting_, true)) return;
  // Must come before `gamePlaying` is cleared, since `SyncTableEvent` does nothing without it, and
  // before the exit request, so that the batch is sent while he still has the seat.
  SyncTableEvent();  // what is queued belongs to this table
  fsm().game.gamePlaying = false;
  const JSON body{{"isReserved", reserves ? 1 : 0}, {"password", reserves ? fsm().game.keepPw : ""}};
  Request(EXIT_TABLE, body, [this, reserves, next = std::move(next)](int error, const JSON& reply) {
    isExiting_ = false;
    if (error == 0) {
      // An entry may still be waiting for its answer. The new visit makes that answer be ignored,
      // so the flag has to be cleared here, or `isLoading` would stay true and no seat could be
      // taken.
      isEntering_ = false;
      ++visits_;
      fsm().OnExitTableCallback(reply);
    } else if (reserves && error == badPassword) {
      // The reservation was refused and he still sits there, so play goes on.
      fsm().game.gamePlaying = true;
      fsm().showMessage(fsm().texts().message("sys_msg_pawTypeErr"));
    } else if (fsm().isAtTable()) {
      failWith(error);
    } else if (fsm().showsTable()) {  // the seat was lost in a cut
      fsm().gotoMacLobby();
    }
    // The password and the state are cleared after `next`, which can therefore still read them.
    next(error, reply);
    fsm().game.keepPw.clear();
    fsm().game.keepState = 0;
  });
}

void Fishing::Retrieve(Completion next) { Request(RETRIEVE, {}, std::move(next)); }

// ---- at the table

void Fishing::SyncTableEvent() {
  if (!fsm().game.gamePlaying) return;
  // Taken out before `isSendReq` is looked at: while sending is off, the events are dropped and do
  // not pile up for a later batch.
  const JSON events = queues.TakeOut();
  if (events.empty() || !fsm().game.isSendReq) return;
  RequestUnseen(SYNC_EVENTS, {{"tableEvents", events}}, [this, visit = visits_](int error, const JSON&) {
    // After a cut a batch is sent again, though its seat may be lost or taken anew.
    if (error != 0 && fsm().isAtTable() && visit == visits_) failWith(error);
  });
}

void Fishing::clientFishs() {
  if (!isSendClientFishs) return;
  for (const FishingFish* fish : fsm().aquarium->curFishes()) {
    if (fish->inScreen()) queues.addClientFish({fish->groupID, fish->kind.name, fish->groupIndex});
  }
}

void Fishing::Upgradebarbette(Completion next) { Request(UPGRADE_BARBETTE, {}, std::move(next)); }
