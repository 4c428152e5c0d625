/*
 * Shows one plate: its reels, and the frames, masks, lines and labels that are lit over them.
 * While the plate rolls it can mark the cell that is still awaited; the show then adds light upon
 * light, as no call takes back what another lit. `close` is what clears them all, so it belongs
 * between two shows.
 */
#include "slot_games/s8/cabinet.h"

#include "engine/drawing/sprite.h"
#include "engine/motion/tweens.h"
#include "engine/text/label.h"
#include "slot/kit/reels/reel.h"
#include "slot/kit/show/pay_lines.h"

namespace {

constexpr double plateFade = 0.15;
constexpr float lineReach = 0.4f;  // beyond its outer cells, as a share of the way from one to the next

}  // namespace

void S8_Cabinet::describe(ClassTable<S8_Cabinet>& table) {
  table.field("cells", &S8_Cabinet::cells_)
      .field("halo", &S8_Cabinet::halo_)
      .field("waitFrame", &S8_Cabinet::waitFrame_)
      .field("amount", &S8_Cabinet::amount_)
      .field("d9Tag", &S8_Cabinet::d9Tag_)
      .field("wholePlate", &S8_Cabinet::wholePlate_)
      .field("lines", &S8_Cabinet::lines_)
      .field("winLabel", &S8_Cabinet::winLabel_)
      .field("apUITexture", &S8_Cabinet::apUITexture_);
}

void S8_Cabinet::created() {
  // The reels are added here, so `reel` can be called only after this.
  for (const auto& cell : cells_) cell->find("reel")->add<Reel>().passing = Reel::atRandom;
}

Reel& S8_Cabinet::reel(int cell) const { return *part(cell, "reel").get<Reel>(); }

void S8_Cabinet::awaitCell(int cell) {
  waitFrame_->setPosition(cells_.at(cell)->position());
  waitFrame_->show();
}

void S8_Cabinet::OpenFrame(s8::Marks marks, Colour colour, double pulseSeconds) {
  for (int cell = 0; cell < s8::cells; ++cell) {
    // Unmarked cells are left as they are, which lets several calls add up.
    if (!marks[cell]) continue;
    part(cell, "frame").get<Sprite>()->setColour(colour);
    part(cell, "frame").show();
    Tween& pulse = *part(cell, "reel").get<TweenScale>();
    pulse.duration = pulseSeconds;
    pulse.restart();
    pulse.play();
  }
}

void S8_Cabinet::dim(s8::Marks marks) {
  for (int cell = 0; cell < s8::cells; ++cell) {
    if (marks[cell]) part(cell, "mask").show();
  }
}

void S8_Cabinet::showLine(const std::vector<int>& route, Colour colour) {
  const auto centreOf = [this](int cell) { return Vec2{cells_.at(cell)->x(), cells_.at(cell)->y()}; };
  const Vec2 first = centreOf(route.front()), last = centreOf(route.back());
  // The line runs straight from the first cell of the route to the last. With three cells a side
  // and centres at 0 and 200, one step is 100, so it reaches 40 further at both ends, from -40 to
  // 240.
  const Vec2 beyond = (last - first) * (lineReach / (s8::side - 1));
  lines_->add({first - beyond, last + beyond}, colour);
}

void S8_Cabinet::showAmount(const std::string& win) {
  winLabel_->setText(win);
  amount_->show();
  halo_->show();
}

void S8_Cabinet::showWholePlate(int symbol) {
  apUITexture_->setPicture("large_" + symbolPicture(symbol));
  // Made transparent before it is shown, or it would stand there in full before the fade begins.
  wholePlate_->setAlpha(0);
  wholePlate_->show();
  halo_->show();
  TweenAlpha::begin(*wholePlate_, 1, plateFade);
}

// This changes only the alpha; the node stays shown until `close`.
void S8_Cabinet::fadeWholePlate() { TweenAlpha::begin(*wholePlate_, 0, plateFade); }

void S8_Cabinet::close() {
  for (int cell = 0; cell < s8::cells; ++cell) {
    part(cell, "frame").hide();
    part(cell, "mask").hide();
    Tween& pulse = *part(cell, "reel").get<TweenScale>();
    // Stopped first and then set back, so that a reel caught in the middle of a pulse does not
    // keep that size.
    pulse.stop();
    pulse.restart();
  }
  lines_->clear();
  for (const auto& lit : {halo_, waitFrame_, amount_, d9Tag_, wholePlate_}) lit->hide();
}
