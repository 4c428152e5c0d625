// Party animal (8003): the door of the game, and who plays which part in it.
//
//   partyAnimalSceneServerEventManager, partyAnimalLobbyManager     partyAnimalSceneManager; its bets: paBetting
//   partyAnimalLobbyRoom, partyAnimalLobbyTable, partyAnimalPlayer  PartyAnimal, with the kit's TableList, TablePlayer
//   partyAnimalBetInfo                                              the kit's BetSlip
//   paTableStateManager, paTableStateUI                             the kit's RoundMachine and StateLabels
//   paTableBetCoinUI, paTableBottomButtonUI, partyAnimalUiManager   the kit's ChipBar, ButtonBar and TableWindows
//   paItemRouController, paArrowRouController, paTableRoll          a SpinDial each, in paWheel
//   paModelPosController                                            paWheel
//   paLightController, paSpotLightController                        paLights
//   paCardController, paDoubleNumController, paWinFrameController   nodes of paTableModelManager, moved by their tweens
//   paCenterManager                                                 the shell's PageBtnManager
#pragma once

void registerPartyAnimal();
