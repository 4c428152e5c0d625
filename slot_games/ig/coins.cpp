/*
 * Keeps one coin for each cell, made once and then reused from spin to spin. `SetScatter` starts a
 * coin afresh with its kind and value, and `add` builds on that value.
 */
#include "slot_games/ig/coins.h"

#include "engine/drawing/sprite.h"
#include "engine/layouts/layout.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "slot/kit/reply/slot_game_data.h"
#include "slot/kit/round/plate.h"
#include "slot/kit/settings/game_settings.h"
#include "slot_games/ig/coin_plate.h"

std::string SetScatterNum(double value, const TextTable& texts) {
  // 9,999 is written by `winText`, 12,000 passes 12 to the format for thousands, and 250,000,000
  // passes 250 to that for millions.
  if (value < 1e4) return winText(value);
  return value < 1e8 ? texts.format("scatter_k_format", value / 1e3) : texts.format("scatter_m_format", value / 1e6);
}

void IG_ScatterAni::describe(ClassTable<IG_ScatterAni>& table) {
  table.field("body", &IG_ScatterAni::body_)
      .field("back", &IG_ScatterAni::back_)
      .field("circle", &IG_ScatterAni::circle_)
      .field("flash", &IG_ScatterAni::flash_)
      .field("face", &IG_ScatterAni::face_)
      .field("lab", &IG_ScatterAni::lab_);
}

void IG_ScatterAni::SetScatter(int kind, double value, const TextTable& texts) {
  kind_ = kind;
  // Cleared before `add`, or the value from the coin's last use would be counted in.
  scatterGold_ = 0;
  add(value, texts);
  face_->setPicture(symbolPicture(kind));
  for (const auto& part : {back_, circle_, flash_}) part->hide();
  // A pop still running would go on changing the scale after it is set to 1.
  body_->get<TweenScale>()->stop();
  body_->setScale(1);
  node().show();
}

void IG_ScatterAni::add(double value, const TextTable& texts) {
  scatterGold_ += value;
  lab_->setText(scatterGold_ > 0 ? SetScatterNum(scatterGold_, texts) : "");
}

void IG_ScatterAni::PlayTweenScale() {
  TweenScale& pop = *body_->get<TweenScale>();
  pop.restart();
  pop.play();
  // Hidden first, so that a flash still showing from the last pop is shown anew.
  flash_->hide();
  flash_->show();
}

void IG_DownAniController::created() {
  const CellGrid grid{node().size(), ig::reels, ig::cells / ig::reels};
  for (int cell = 0; cell < ig::cells; ++cell) {
    Node& copy = copyOf(*coin_);
    copy.setName("coin_" + std::to_string(cell));
    copy.setPosition(grid.centreOf(cell));
    // The index in `ani_` is the cell number, on which `at` relies.
    ani_.emplace_back(*copy.get<IG_ScatterAni>());
  }
}

void IG_DownAniController::ShowCircleAni() {
  for (const auto& coin : ani_) coin->PlayCircleAni();
}

void IG_DownAniController::Clear() {
  // Only hides the coins; kind and value stay readable until the next `SetScatter`.
  for (const auto& coin : ani_) coin->node().hide();
}
