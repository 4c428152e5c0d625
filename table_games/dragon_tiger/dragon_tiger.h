// Dragon-tiger: three areas, one card a side; "player" is the dragon and "banker" the tiger. Which class plays which
// name:
//
//   DragonTiger, DragonTigerProtocol                         DragonTiger, a CardSession
//   DragonTigerTable, …Player, …BetInfo                      TableList with CardTableInfo; TablePlayer; BetSlip
//   DragonTigerSceneManager                                  CardScene
//   DragonTigerLobbyManager, …LobbyEventManager              TableLobby, TableScene
//   DragonTigerLobbyTableItemUI                              CardLobbyItem
//   DragonTigerStateManager                                  CardRound
//   DragonTigerTableManager, …TableUI                        CardTable
//   DragonTigerTableCounterUI, …BetUI, …RecordUI             CardCounter, CardArea, CardRecordPanel
//   DragonTigerTableEventManager                             CardControls
//   DragonTigerBtnUI, …BetBtnUI, …BtnReBetUI                 CardBetBar with a ChipBar
//   DragonTigerPerformanceManager, DragonTigerBoxController  CardShow
//   DragonTigerPerformanceCardController                     CardReveal
//   DragonTigerPokerModelManager, …Controller                CardSqueeze
//   DragonTigerPerformanceGoldController                     CardChips
//   DragonTigerPerformanceBoardController                    WinBoard
//   DragonTigerPerformancePayBoardController                 CardPayBoard
//   DragonTigerLuzi, …LuziManager, …LuziIconUI               Roads, RoadWindow, RoadView
//   DragonTigerTableAuto, …TableAutoUI                       AutoBet, AutoBetWindow
//   DragonTigerInfoUI, …BetInfoUI, …TableLastInfoUI          the classes of card_windows.h
#pragma once

#include "table_games/cards/card_session.h"

class DragonTigerReader : public CardReader {
public:
  DragonTigerReader() : CardReader({.areas = 3, .fewestCards = 1, .mostCards = 1, .idKey = "gid"}) {}

  // The card's rank; the ace is 1.
  int points(std::span<const int> cards) const override { return cards.empty() ? 0 : rankOf(cards.front()); }

private:
  void readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const override;
  void readLastRound(const JSON& lastInfo, CardLastInfo& into) const override;
  std::optional<CardDeal> readPlate(const JSON& info) const;
};

class DragonTiger : public CardSession {
public:
  DragonTiger();

  Place readPlace(const JSON& session) const override { return readPlaceWithId(session); }

private:
  JSON readExitMoney(const JSON& reply) const override { return reply["playerInfo"]["player"].json(); }
};
