/*
 * Plays a result as a chain of clips that call back into the operations here. showRouRoll reads
 * the data and starts the first clip, startPrize sends arrow and wheel off, and landed waits until
 * both have reported. OnFinish then goes on to the next prize or leads to the win. getPosTime_
 * says which prize is being played, and prize() holds good only while it is below the number of
 * prizes.
 */
#include "table_games/party_animal/table/pa_show.h"

#include "engine/drawing/sprite.h"
#include "engine/engine.h"
#include "engine/motion/timeline.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "table_games/kit/third_party_game_scene_manager.h"
#include "table_games/party_animal/pa_texts.h"
#include "table_games/party_animal/table/pa_jewel.h"
#include "table_games/party_animal/table/pa_lights.h"
#include "table_games/party_animal/table/pa_tickets.h"
#include "table_games/party_animal/table/pa_wheel.h"
#include "table_games/party_animal/ui/pa_results.h"

using Show = paTableModelManager;
using namespace pa;

namespace {

constexpr double mFPS = 6, allPrizeFPS = 3;  // of the animals that take turns in the middle

// Its tweens start over.
void showAnew(Node& node) {
  // Hiding first makes the show a real change even if the node is still visible, as it may be
  // between two numbers of the countdown.
  node.hide();
  node.setAlpha(1);
  node.show();
}

// The first match decides, so a round that is both a grand slam and a double plays "grandSlam".
// The name serves three ends that must agree: the clip to play, the clip whose end frees the
// brake, and the text key of the special card.
const char* clipOf(const paGameData& data) {
  if (data.IsThreeDragon()) return "threeDragons";
  if (data.IsFourWind()) return "fourWinds";
  if (data.IsAllPrize()) return "grandSlam";
  if (data.mShowtype == paGameData::Double) return "double";
  return data.mShowtype == paGameData::BetDouble ? "betDouble" : "common";
}

}  // namespace

void Show::describe(ClassTable<Show>& table) {
  table.field("model_ani", &Show::model_ani_)
      .field("wheel", &Show::wheel_)
      .field("colorController", &Show::colorController_)
      .field("lights", &Show::lights_)
      .field("fourWindController", &Show::fourWindController_)
      .field("lighting", &Show::lighting_)
      .field("specialCard", &Show::specialCard_)
      .field("bgParticle", &Show::bgParticle_)
      .field("start_lab", &Show::start_lab_)
      .field("card_lab", &Show::card_lab_)
      .field("doubleNum_lab", &Show::doubleNum_lab_)
      .field("midModel", &Show::midModel_)
      .field("winFrames", &Show::winFrames_)
      .field("startLessSound", &Show::startLessSound_)
      .field("rollSound", &Show::rollSound_)
      .field("colorSound", &Show::colorSound_)
      .field("itemSound", &Show::itemSound_)
      .field("animalSound", &Show::animalSound_)
      .field("reelBGM", &Show::reelBGM_)
      .field("specialBGM", &Show::specialBGM_)
      .field("specialSound", &Show::specialSound_)
      .field("lightingAudio", &Show::lightingAudio_)
      .field("pointWinSound", &Show::pointWinSound_)
      .operation("SetReciprocal", &Show::SetReciprocal)
      .operation("PlayGoAudio", &Show::PlayGoAudio)
      .operation("onOpenDone", &Show::onOpenDone)
      .operation("RouletteStart", &Show::RouletteStart)
      .operation("CheckShow", &Show::CheckShow)
      .operation("OnLighting", &Show::OnLighting)
      .operation("OnShowSpecialCard", &Show::OnShowSpecialCard)
      .operation("ShowDoubleCard", &Show::ShowDoubleCard)
      .operation("PlaySpecialAudio", &Show::PlaySpecialAudio)
      .operation("OnHideSpecialCard", &Show::OnHideSpecialCard)
      .operation("HideDoubleCard", &Show::OnHideSpecialCard)
      .operation("OnClearCard", &Show::OnClearCard)
      .operation("ShowDouble", &Show::ShowDouble)
      .operation("OnMoveDouble", &Show::OnMoveDouble)
      .operation("StartChangeMidModel", &Show::StartChangeMidModel)
      .operation("OnFourWind", &Show::OnFourWind)
      .operation("OnRollDone", &Show::OnRollDone)
      .operation("OnFinish", &Show::OnFinish)
      .operation("OnCheckContinu", &Show::OnCheckContinu)
      .operation("OnShowCommonWinModel", &Show::OnShowCommonWinModel)
      .operation("OnShowWin", &Show::OnShowWin);
}

void Show::Install(thirdPartyGameSceneManager& scene) {
  scene_ = &scene;
  model_ani_->ended.add(*this, [this](const std::string& clip) {
    // Other clips such as "start" or "ticketFlash" end here too and must not free the brake.
    if (clip == clipOf(data_)) wheel_->mayBrake();
  });
  wheel_->OnArrFinish = [this] {
    byArrFinish_ = true;
    colorController_->TweenFrame(prize().StopColorPos);
    landed();
  };
  wheel_->OnRouFinish = [this] {
    byRouFinish_ = true;
    // From now on ChangeModel may stop, at the animal that has won. In other rounds the flag stays
    // false and the middle does not stop by itself.
    threeDragonItemStill_ = data_.IsThreeDragon();
    landed();
  };
  const auto winner = [this] { return static_cast<std::size_t>(cellOfItem(data_.prizes.front().item)); };
  wheel_->OnScaleOverMove = [this, winner] {
    playInTurn(colorSound_.at(static_cast<std::size_t>(winningColour())), itemSound_.at(winner()));
  };
  // The same sound twice, the second starting as the first ends.
  wheel_->OnPlayAnimalSound = [this, winner] { playInTurn(animalSound_.at(winner()), animalSound_.at(winner())); };
}

// The second sound is delayed by the length of the first: after a colour of 0.8 seconds the item
// follows at 0.8. The first is read for its length, so it must not be null.
void Show::playInTurn(const SoundPtr& first, const SoundPtr& second) {
  scene_->playSE(first);
  scene_->playSE(second, false, first->seconds);
}

void Show::ResetModel(bool keep) {
  model_ani_->play("idle");
  wheel_->InitRou(keep);
  colorController_->ResetColor();
  lights_->Play(false);
  fourWindController_->Clear();
  // Stops the animals in the middle; step would otherwise go on changing the picture of a hidden
  // sprite.
  midCycle_.setInterval(0);
  clearFrames();
  for (Node* part : {lighting_.get(), specialCard_.get(), bgParticle_.get(), &start_lab_->node(), &midModel_->node(),
                     &doubleNum_lab_->node()}) {
    part->hide();
  }
}

// ---- the opening

void Show::showRouRoll(const JSON& opt) {
  ResetModel(true);
  data_.ParseGameData(opt, engine().random());
  getPosTime_ = 0;
  scene_->stopSE();
  scene_->stopBGM();
  // Without prizes there is nothing to roll for, and prize() and front() must not be reached, so
  // the win is shown at once, still within this call.
  if (data_.prizes.empty()) OnShowWin();
  else model_ani_->play("start");
}

void Show::SetReciprocal(int number) {
  // The number is also the index of the sound, so the clips may count down only from as many as
  // there are sounds.
  scene_->playSE(startLessSound_.at(static_cast<std::size_t>(number)));
  start_lab_->setText(number > 0 ? std::to_string(number) : paTexts().message("go"));
  showAnew(start_lab_->node());
}

void Show::RouletteStart() {
  bgParticle_->show();
  wheel_->RollAni(data_.targetRollType);
  scene_->playBGM(data_.HaveSpecial() ? specialBGM_ : reelBGM_);
  startPrize();
}

void Show::CheckShow() {
  lights_->Play(true);
  model_ani_->play(clipOf(data_));
}

// ---- what a special round adds

void Show::OnLighting() {
  scene_->playSE(lightingAudio_);
  showAnew(*lighting_);
}

void Show::showCard(const char* key) {
  card_lab_->setText(paTexts().message(key));
  showAnew(*specialCard_);
}

void Show::OnShowSpecialCard() { showCard(clipOf(data_)); }
void Show::ShowDoubleCard() { showCard(clipOf(data_)); }
void Show::PlaySpecialAudio() { scene_->playSE(specialSound_); }
void Show::OnHideSpecialCard() { specialCard_->get<Timeline>()->play("cardOut"); }
void Show::OnClearCard() { specialCard_->hide(); }

void Show::ShowDouble() {
  doubleNum_lab_->setText(formatText("x{0}", data_.doubleNum));
  showAnew(doubleNum_lab_->node());
}

void Show::OnMoveDouble() { doubleNum_lab_->node().get<Timeline>()->play("numberAside"); }

void Show::OnFourWind() { fourWindController_->StartChange(); }

void Show::OnRollDone() { scene_->playSE(rollSound_.at(static_cast<std::size_t>(wheel_->rollType()))); }

void Show::StartChangeMidModel() {
  // The flag may still be set from an earlier round and would stop the animals at the winner
  // before the wheel has landed.
  threeDragonItemStill_ = false;
  midCycle_.setInterval(1 / (data_.IsAllPrize() ? allPrizeFPS : mFPS));
  midModel_->node().show();
  if (data_.IsAllPrize()) midModel_->node().get<Timeline>()->play("cheer");
  // Shows the first animal now and not a tick later, which in a grand slam would be a third of a
  // second.
  ChangeModel();
}

// The picture is set before the test, so the animal on show when the cycle stops is the winner. If
// item 2 has won and index 1 is next, this call shows 1 and moves on; the next shows 2, stops the
// ticker and cheers.
void Show::ChangeModel() {
  midModel_->setPicture("animal_" + std::to_string(cellOfItem(changeModelIDX_)));
  if (!threeDragonItemStill_ || changeModelIDX_ != data_.prizes.front().item) {
    changeModelIDX_ = (changeModelIDX_ + 1) % animals;
    return;
  }
  midCycle_.setInterval(0);
  midModel_->node().get<Timeline>()->play("cheer");
}

void Show::step() {
  if (midCycle_.advance(engine().clock().frameTime()) > 0) ChangeModel();
}

// ---- the prizes

int Show::winningColour() const { return colorController_->ReturnColor(data_.prizes.front().StopColorPos); }

void Show::startPrize() {
  byArrFinish_ = byRouFinish_ = false;
  colorController_->StartChangeMidColor();
  // The second argument is true for the round's first prize only.
  wheel_->StartRoultte(prize(), getPosTime_ == 0);
}

// Arrow and wheel may stop in either order: the first report returns here, the second does the
// work. startPrize clears both flags for the next prize. The jewel gets its colour only now and
// has been running until then.
void Show::landed() {
  if (!byArrFinish_ || !byRouFinish_) return;
  scene_->playSE(pointWinSound_);
  colorController_->TweenColor(prize().StopColorPos);
  fourWindController_->StopChangeSync(winningColour());
  model_ani_->play("ticketFlash");
}

void Show::OnFinish() {
  // Must come before the count below, because openFrames reads the prize that has just landed.
  if (data_.hasCard()) openFrames();
  // With three prizes the count goes to 1 and 2, each followed by "waitContinu", and then to 3,
  // which ends the round. From there on prize() would throw, so what follows uses the first prize.
  if (++getPosTime_ < data_.prizes.size()) {
    colorController_->SetNormal();
    return model_ani_->play("waitContinu");
  }
  onAllLanded();
  if (data_.CanSetColor()) lights_->SetWin(winningColour());
  if (data_.hasCard()) model_ani_->play("showWinOnTweenOver");
  else if (data_.prizes.size() == 1) model_ani_->play("showWin");
  else OnShowWin();
}

void Show::OnCheckContinu() {
  startPrize();
  // Install frees the brake only at the end of the clip of the round's kind; for a further prize
  // it is freed here.
  wheel_->mayBrake();
}

// They stand in a row around the middle.
void Show::openFrames() {
  // A grand slam opens a frame for each animal, other rounds one for the prize. framesOpen_ grows
  // from prize to prize, and cells beyond the number of frames are left out.
  for (int cell = 0; cell < animals && framesOpen_ < winFrames_.size(); ++cell) {
    if (data_.IsAllPrize() || cell == cellOfItem(prize().item)) winFrames_[framesOpen_++]->show(prize().row, cell);
  }
  for (std::size_t place = 0; place < framesOpen_; ++place) {
    // All open frames are placed anew, as each addition shifts the middle. At a width of 100 two
    // stand at -50 and 50, three at -100, 0 and 100.
    Node& frame = winFrames_[place]->node();
    frame.setX((static_cast<float>(place) - static_cast<float>(framesOpen_ - 1) / 2) * frame.size().x);
  }
}

void Show::clearFrames() {
  framesOpen_ = 0;
  for (const auto& frame : winFrames_) frame->closeView();
}

// ---- the end

void Show::OnShowCommonWinModel() {
  scene_->stopBGM();
  // The winner steps forward only in a round of one prize without a card.
  if (data_.prizes.size() > 1 || data_.hasCard()) return model_ani_->play("showWin", "showWinJump");
  PlayWinAudio();
  wheel_->OnScale(data_.prizes.front().itemOffsetPos);
}

void Show::OnShowWin() {
  scene_->stopBGM();
  scene_->stopSE();
  // Frames and number go before the hook runs, so that they do not stand behind the win board.
  clearFrames();
  doubleNum_lab_->node().hide();
  showWin();
}
