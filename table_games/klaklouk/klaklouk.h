// Klaklouk: three dice with pictures, and an area for each picture. Which class plays which name:
//
//   KlaKlouk, klaKloukLobbyTable, klaKloukPlayer, klaKloukBetInfo   KlaKlouk, with TableList, TablePlayer and BetSlip
//   klaKloukSceneManager, klaKloukSceneServerEventManager           KlaKloukScene
//   klaKloukLobbyManager, klaKloukLobbyTableItemUI                  TableLobby, DiceLobbyItem
//   klaKloukTableManager, klaKloukTableWinBoardUI                   KlaKloukTable
//   klaKloukTableStateManager, klaKloukTableStateUI                 RoundMachine; StateLabels and the table's look
//   klaKloukTableButtonManager                                      DiceControls
//   klaKloukTableBottomButtonUI, klaKloukTableBetCoinUI             ButtonBar, ChipBar
//   klaKloukTablePlateHistoryManager, klaKloukTableHistoryButtonUI  PlateHistory
//   klaKloukTablePayManager and both coin displays                  KlaKloukChips
//   klaKloukTablePayTableUI                                         PayBoard
//   klaKloukTableModelManager, klaKloukTableModelAniController      DiceShaker, and the Countdown
//   klaKloukUiManager, klaKloukUiView, klaKloukUiTableInfoUI        TableWindows, WindowBase
//   klaKloukUiTableHistoryUI, klaKloukUiReconnectWindowUI           KlaKloukHistory, KlaKloukLastRound
#pragma once

void registerKlaKlouk();
