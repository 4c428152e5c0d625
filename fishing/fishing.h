// The door of the fishing game: four seats above one sea. README.md leads through its folders.
//
// Names that data, peers and older hands know, and what plays them here:
//
//   DScheduler, TimerJob                     DScheduler: named calls on game time
//   DSchedulerA, Async                       Component::after, and the session's Async
//   TimerTrigger, TweenerTrigger             Timeline, and a Tween with a delay
//   the millisecond clock                    the ServerClock of thirdPartyGame
//   FishingPool, SerializableDict            FishingPool: an EntityPool for each template's name
//   FishingID, RecyclePoolAct_list           PushAll, when a table is left or entered
//   FishingSingleton and every `ins`         references from FishingSceneManager (FishingPart::fsm)
//   UISpriteAnimationCross, …Event2, …Range  presets of FrameAnimation
//   UISpriteProgressBar                      ProgressBar
//   triggers                                 Area; only bullets and the screen sense
//   the touch ray, BlockUGUIPenetration      Touches::areaAt; water and fish are touch areas
//   FishingQueue, FishingJSONQueue           the lists of FishingQueueMgr
//   bulletID, bulletsIDGold                  FishingShotLedger
//   ListenOn…                                Fishing::listenEvent; pushes of a table count only while at one
//   the aquarium and seating sync, waves     FishingTableSync
//   OnFishDieSync, doPerformace              FishingCatches
//   FishingSplinePool, the two depots        SeaChart; paths are shared, offset and turn belong to the SplineWalker
//   FishingWave                              FishingBGManager::OnWaveStart, called by the wave's clip
//   FishingRobotGun                          FishingGun::angleTowards, for FishingShotReplay
//   FishingWinEffectNormal, Big, Mega …      FishingWinEffect, with a template for each
//   FishingWinLabelsSelf                     the numbers of FishingWinLabels
//   FishingRoomRule                          FishingRoomItemUI, which reads its own rule
//   MacLobby, MacLobbyUI, MacUI              FishingMacLobby, FishingMacLobbyUI, FishingMacUI
//   FishingFishItem001, …GoldenDice          FishingFishItem; FishingBombEffect is its clip "explosion"
//   the item cards, FishingItemCardPool      FishingItemEffect, from FishingWinLabels::takeCard
//   FishingUIFloat, FishingUIMgr             FishingUIManager, which reads the FishingUISlidingWindows
//   FishingButtonObject                      FishingSkillItemObject, the only such button
//   FishingPlayButtonSound                   the `sound` of a Button
//   FishingShaker                            the last level of FishingCatches::OnShaker
//   FishingBS203TransForm                    the dragon's head is its "positionZero"
//   FishingLib                               Node::setWorldUp, and the operations of Tween
#pragma once

void registerFishing();
