// Sic bo: three dice with pips, fifty areas. Which class plays which name:
//
//   Sicbo, sicboLobbyTable, sicboPlayer, sicboBetInfo       Sicbo, with the kit's TableList, TablePlayer and BetSlip
//   sicboSceneManager, sicboSceneServerEventManager         SicboScene
//   sicboLobbyManager, sicboLobbyTableItemUI                TableLobby, SicboLobbyItem
//   sicboTableManager, sicboTableWinBoardUI                 SicboTable
//   sicboTableStateManager, sicboTableStateUI               RoundMachine; StateLabels and the Announcer
//   sicboTableButtonManager                                 DiceControls
//   sicboTableBottomButtonUI, sicboTableBetCoinUI           ButtonBar, ChipBar
//   sicboTableHistoryButtonUI                               HistoryStrip
//   sicboTablePayManager and both coin displays             SicboChips
//   sicboTablePayTableUI                                    PayBoard, lettered by SicboBoard, with a BoardZoom
//   sicboTableModelManager, sicboTableModelAniController    DiceShaker, and the Countdown
//   sicboUiManager, sicboUiView                             TableWindows, WindowBase
//   sicboUiLobbyTableInfoUI, sicboUiRankUI, sicboUiTableHistoryUI, sicboUiTableInfoUI, sicboUiReconnectWindowUI
//                                                           the classes of sicbo_windows.h
#pragma once

void registerSicbo();
