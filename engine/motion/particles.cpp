#include "engine/motion/particles.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

#include <numbers>

namespace {

constexpr std::size_t most = 1000;  // living ones: data also arrive by download

float random(const Range& range) { return static_cast<float>(engine().random().real(range.from, range.to)); }

}  // namespace

bool FieldCodec<Range>::read(const DataValue& data, Range& into, const FieldScope& scope) {
  const std::string* text = data.plain();
  const bool one = text && splitWords(*text).size() == 1;
  float parts[2] = {};
  if (!fields::readNumbers(data, parts, scope)) return false;
  into = {parts[0], one ? parts[0] : parts[1]};
  return true;
}

void Particles::describe(ClassTable<Particles>& table) {
  table.base<Widget>()
      .field("picture", &Particles::picture, &Particles::setPicture)
      .field("rate", &Particles::rate)
      .field("burst", &Particles::burst)
      .field("life", &Particles::life)
      .field("speed", &Particles::speed)
      .field("direction", &Particles::direction)
      .field("spread", &Particles::spread)
      .field("gravity", &Particles::gravity)
      .field("size", &Particles::size)
      .field("colours", &Particles::colours)
      .field("emitting", &Particles::isEmitting, &Particles::setEmitting)
      .field("restartOnShow", &Particles::restartOnShow_)
      .operation("play", &Particles::play)
      .operation("pause", &Particles::pause)
      .operation("stop", &Particles::stop)
      .operation("clear", &Particles::clear)
      .operation("emit", static_cast<void (Particles::*)()>(&Particles::emit));
}

void Particles::setPicture(std::string name) {
  pictureName_ = std::move(name);
  picture_ = nullptr;
  changed();
}

// ---- emission

void Particles::play() {
  if (std::exchange(paused_, false) && emitting_) return;
  emitting_ = true;
  due_ = 1;
}

void Particles::pause() { paused_ = true; }
void Particles::stop() { emitting_ = false; }

void Particles::clear() {
  living_.clear();
  changed();
}

void Particles::emit() { emit(1, 0); }

void Particles::setEmitting(bool emitting) {
  if (emitting && !emitting_) due_ = 1;
  emitting_ = emitting;
}

void Particles::nodeShown() {
  if (!restartOnShow_) return;
  clear();
  paused_ = false;
  play();
}

void Particles::emit(int number, float age) {
  const Rect area = node().bounds();
  const Vec2 start{random({area.x, area.right()}), random({area.y, area.top()})};
  for (int i = 0; i < number && living_.size() < most; ++i) {
    const float angle = random({direction - spread / 2, direction + spread / 2}) * std::numbers::pi_v<float> / 180;
    living_.push_back({start, Vec2{std::cos(angle), std::sin(angle)} * random(speed), age, random(life)});
  }
  changed();
}

void Particles::step() {
  if (paused_) return;
  const double seconds = engine().clock().frameTime();
  if (!living_.empty()) changed();
  for (Particle& particle : living_) particle.age += static_cast<float>(seconds);
  std::erase_if(living_, [](const Particle& particle) { return particle.age >= particle.life; });
  if (!emitting_) return;
  due_ = std::min(due_ + std::max(rate, 0.0) * seconds, static_cast<double>(most));
  // Those of a long frame have left one after the other, not all just now.
  for (; due_ >= 1; --due_) emit(burst, rate > 0 ? static_cast<float>((due_ - 1) / rate) : 0);
}

// ---- look

Colour Particles::colourAt(float share) const {
  if (colours.empty()) return colour();
  const float place = share * static_cast<float>(colours.size() - 1);
  const auto from = std::min(static_cast<std::size_t>(place), colours.size() - 1);
  const auto to = std::min(from + 1, colours.size() - 1);
  return mix(colours[from], colours[to], place - static_cast<float>(from)) * colour();
}

void Particles::build(Mesh& mesh) {
  if (!picture_) picture_ = engine().pictures().find(pictureName_, node().bundle());
  if (!picture_ || picture_->size.x <= 0) return;
  const float ratio = picture_->size.y / picture_->size.x;
  for (const auto& [start, velocity, age, lifetime] : living_) {
    const float share = std::min(age / lifetime, 1.0f);
    const Vec2 at = start + velocity * age - Vec2{0, gravity * age * age / 2};
    const auto width = static_cast<float>(size.at(share));
    mesh.add(*picture_, Rect::around(at, {width, width * ratio}), colourAt(share));
  }
}
