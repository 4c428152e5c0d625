// The show of a result, from "three, two, one" to the win board.
//
// Its clips (content/8003/show.clips.xml) call the operations below. The arrow may brake once the clip of the show's
// kind has ended; each prize then ends with its ticket's flash, which calls `OnFinish`.
#pragma once

#include "engine/base/event.h"
#include "engine/layouts/component_class.h"
#include "engine/sound/sounds.h"
#include "engine/time/ticker.h"
#include "table_games/party_animal/session/pa_game_data.h"

class Label;
class Sprite;
class Timeline;
class paFourWindPrefrom;
class paHistoryItemUI;
class paLights;
class paTicketColorController;
class paWheel;
class thirdPartyGameSceneManager;

class paTableModelManager : public Component {
public:
  static void describe(ClassTable<paTableModelManager>& table);

  void Install(thirdPartyGameSceneManager& scene);
  // Ends whatever is shown. Unless `keep`, arrow and wheel stand anywhere.
  void ResetModel(bool keep);
  void showRouRoll(const JSON& opt);
  const paGameData& gameData() const { return data_; }
  Hook<void()> onOpenAniDone;
  Hook<void()> onAllLanded, showWin;  // the last prize stands still; the win is to be shown
  Hook<void()> PlayWinAudio;          // the winner steps forward

  // ---- for the clips
  void SetReciprocal(int number);
  void PlayGoAudio() { SetReciprocal(0); }
  void onOpenDone() { onOpenAniDone(); }
  void RouletteStart();
  void CheckShow();
  void OnLighting();
  void OnShowSpecialCard();
  void ShowDoubleCard();
  void PlaySpecialAudio();
  void OnHideSpecialCard();
  void OnClearCard();
  void ShowDouble();
  void OnMoveDouble();
  void StartChangeMidModel();
  void OnFourWind();
  void OnRollDone();
  void OnFinish();
  void OnCheckContinu();
  void OnShowCommonWinModel();
  void OnShowWin();

  void step() override;

private:
  const paGameData::Prize& prize() const { return data_.prizes.at(getPosTime_); }
  int winningColour() const;
  void playInTurn(const SoundPtr& first, const SoundPtr& second);
  void startPrize();
  void landed();
  void openFrames();
  void clearFrames();
  void showCard(const char* key);
  void ChangeModel();

  Ref<thirdPartyGameSceneManager> scene_;
  Ref<Timeline> model_ani_;
  Ref<paWheel> wheel_;
  Ref<paTicketColorController> colorController_;
  Ref<paLights> lights_;
  Ref<paFourWindPrefrom> fourWindController_;
  Ref<Node> lighting_, specialCard_, bgParticle_;
  Ref<Label> start_lab_, card_lab_, doubleNum_lab_;
  Ref<Sprite> midModel_;
  std::vector<Ref<paHistoryItemUI>> winFrames_;
  std::vector<SoundPtr> startLessSound_, rollSound_, colorSound_;  // the first: 0 is "go"
  std::vector<SoundPtr> itemSound_, animalSound_;                  // by cell
  SoundPtr reelBGM_, specialBGM_, specialSound_, lightingAudio_, pointWinSound_;

  paGameData data_;
  std::size_t getPosTime_ = 0;  // the prize that is shown
  std::size_t framesOpen_ = 0;
  bool byArrFinish_ = false, byRouFinish_ = false;
  Ticker midCycle_{0, Ticker::Remainder::Drop};  // stands still without an interval
  int changeModelIDX_ = 0;
  bool threeDragonItemStill_ = false;
};
