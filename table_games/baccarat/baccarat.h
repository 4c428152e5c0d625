// Baccarat: five areas, two or three cards a side. Which class plays which name:
//
//   Baccarat, BaccaratProtocol                         Baccarat, a CardSession
//   BaccaratTable, BaccaratPlayer, BaccaratBetInfo     TableList with CardTableInfo; TablePlayer; BetSlip
//   BaccaratSceneManager                               CardScene
//   baccaratLobbyManager, baccaratLobbyEventManager    TableLobby, TableScene
//   baccaratLobbyTableItemUI                           CardLobbyItem
//   baccaratStateManager                               CardRound
//   baccaratTableManager, baccaratTableUI              CardTable
//   baccaratTableCounterUI, …BetUI, …RecordUI          CardCounter, CardArea, CardRecordPanel
//   baccaratTableEventManager                          CardControls
//   baccaratBtnUI, …BetBtnUI, …BtnReBetUI              CardBetBar with a ChipBar
//   baccaratPerformanceManager, baccaratBoxController  CardShow
//   baccaratPerformanceCardController                  CardReveal
//   baccaratPokerModelManager, …Controller             CardSqueeze
//   baccaratPerformanceGoldController                  CardChips
//   baccaratPerformanceBoardController                 WinBoard
//   baccaratPerformancePayBoardController              CardPayBoard
//   baccaratLuzi, …LuziManager, …LuziIconUI            Roads, RoadWindow, RoadView
//   baccaratTableAuto, …TableAutoUI                    AutoBet, AutoBetWindow
//   baccaratInfoUI, …BetInfoUI, …TableLastInfoUI       the classes of card_windows.h
#pragma once

#include "table_games/cards/card_session.h"

class BaccaratReader : public CardReader {
public:
  BaccaratReader() : CardReader({.areas = 5, .fewestCards = 2, .mostCards = 3, .idKey = "uid"}) {}

  // The last digit of the sum; tens and courts count nothing.
  int points(std::span<const int> cards) const override;

private:
  void readOpt(const JSON& opt, const std::string& gid, CardRecord& into) const override;
  void readLastRound(const JSON& lastInfo, CardLastInfo& into) const override;
  std::optional<CardDeal> readPoker(const JSON& poker) const;
};

class Baccarat : public CardSession {
public:
  Baccarat();

  Place readPlace(const JSON& session) const override;
};
