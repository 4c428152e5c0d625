/*
 * Flies and draws many small pictures whose positions are never stored: each particle keeps its
 * start, velocity and age, and its place is computed from them when it is drawn. A step ages the
 * living, removes those past their life and turns the frame's time into bursts that are due. Each
 * burst draws its random values once, at birth. Building the mesh then reads size, colour and
 * picture from the age and adds one quad for each particle. A change of picture names empties the
 * picture list, which the next build fills again.
 */
#include "engine/motion/particles.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/time/clock.h"
#include "engine/time/random.h"

#include <numbers>

namespace {

constexpr std::size_t most = 1000;  // living ones: data also arrive by download

float random(const Range& range) { return static_cast<float>(engine().random().real(range.from, range.to)); }
float radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

// How far a thing of speed 1 has come, and one that has fallen with an acceleration of 1.
struct Way {
  float flown, fallen, speed;  // `speed` is what is left of it
};
// Solves the flight under drag exactly, so the result does not depend on the frame rate. With drag
// 2 and age 1, 0.135 of the speed is left, 0.432 is flown and 0.284 fallen. Near 0 the divisions
// would lose all precision, so the formulas without drag take over. A negative drag makes `left`
// grow above 1.
Way wayAfter(float age, float drag) {
  if (std::abs(drag) < 0.001f) return {age, age * age / 2, 1};
  const float left = std::exp(-drag * age), flown = (1 - left) / drag;
  return {flown, (age - flown) / drag, left};
}

}  // namespace

bool FieldCodec<Range>::read(const DataValue& data, Range& into, const FieldScope& scope) {
  const std::string* text = data.plain();
  // The words are counted to tell a single number from a pair: "5" becomes 5 to 5, not 5 to 0. On
  // failure `into` keeps its old value.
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
      .field("drag", &Particles::drag)
      .field("size", &Particles::size)
      .field("scale", &Particles::scale)
      .field("angle", &Particles::angle)
      .field("spin", &Particles::spin)
      .field("ahead", &Particles::ahead)
      .field("frames", &Particles::frames, &Particles::setFrames)
      .field("frameRate", &Particles::frameRate)
      .field("colours", &Particles::colours)
      .field("tints", &Particles::tints)
      .field("glow", &Particles::glow)
      .field("emitting", &Particles::isEmitting, &Particles::setEmitting)
      .field("restartOnShow", &Particles::restartOnShow_)
      .operation("play", &Particles::play)
      .operation("pause", &Particles::pause)
      .operation("stop", &Particles::stop)
      .operation("clear", &Particles::clear)
      .operation("emit", static_cast<void (Particles::*)()>(&Particles::emit));
}

void Particles::setPicture(std::string name) {
  name_ = std::move(name);
  // An empty list is what makes findPictures search again.
  pictures_.clear();
  changed();
}

void Particles::setFrames(std::string prefix) {
  prefix_ = std::move(prefix);
  pictures_.clear();
  changed();
}

// ---- emission

void Particles::play() {
  // Lifting a pause while emitting keeps due_ as it was, so no extra burst appears. In all other
  // cases one whole burst becomes due, which the next step sends out even when the rate is 0.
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
  // Setting true again while it already emits adds no burst. Unlike play, this leaves a pause in
  // force.
  if (emitting && !emitting_) due_ = 1;
  emitting_ = emitting;
}

void Particles::nodeShown() {
  // emitting_ is left alone, so one that was stopped comes back empty and sends nothing.
  if (!restartOnShow_) return;
  clear();
  paused_ = false;
  due_ = 1;
}

// Makes one burst: start and tint are drawn once and shared, the rest is drawn for each particle.
// At the limit of living particles the remainder of the burst is dropped. With an age above 0 they
// appear already on their way.
void Particles::emit(int number, float age) {
  const Rect area = node().bounds();
  const Vec2 start{random({area.x, area.right()}), random({area.y, area.top()})};
  const int kind = engine().random().whole(0, static_cast<int>(tints.size()));
  const Colour tint = tints.empty() ? Colour() : tints[static_cast<std::size_t>(kind)];
  for (int i = 0; i < number && living_.size() < most; ++i) {
    const float way = radians(random({direction - spread / 2, direction + spread / 2}));
    const Vec2 velocity = Vec2{std::cos(way), std::sin(way)} * random(speed);
    // The first frame is kept as a share from 0 to 1, not as an index, because the pictures may
    // not have been looked up yet.
    living_.push_back({.start = start,
                       .velocity = velocity,
                       .age = age,
                       .life = random(life),
                       .scale = random(scale),
                       .angle = random(angle),
                       .spin = random(spin),
                       .frame = prefix_.empty() ? 0 : random({0, 1}),
                       .frameRate = prefix_.empty() ? 0 : random(frameRate),
                       .tint = tint});
  }
  changed();
}

void Particles::step() {
  if (paused_) return;
  const double seconds = engine().clock().frameTime();
  // Asked before the removal, so that the mesh is also rebuilt when the last particle vanishes.
  // The ageing comes before the emission, since new particles already get their age from emit.
  if (!living_.empty()) changed();
  for (Particle& particle : living_) particle.age += static_cast<float>(seconds);
  std::erase_if(living_, [](const Particle& particle) { return particle.age >= particle.life; });
  if (!emitting_) return;
  // The fraction of a burst is carried over to the next frame. The cap keeps a very long frame
  // from running up an endless debt of bursts.
  due_ = std::min(due_ + std::max(rate, 0.0) * seconds, static_cast<double>(most));
  // Those of a long frame have left one after the other, not all just now.
  for (; due_ >= 1; --due_) emit(burst, rate > 0 ? static_cast<float>((due_ - 1) / rate) : 0);
}

// ---- look

Colour Particles::colourAt(float share) const {
  if (colours.empty()) return colour();
  // With three colours a share of 0.75 gives the place 1.5, halfway between the second and the
  // third. At share 1 both indices are the last one, so nothing is read beyond the list.
  const float place = share * static_cast<float>(colours.size() - 1);
  const auto from = std::min(static_cast<std::size_t>(place), colours.size() - 1);
  const auto to = std::min(from + 1, colours.size() - 1);
  return mix(colours[from], colours[to], place - static_cast<float>(from)) * colour();
}

void Particles::findPictures() {
  if (!pictures_.empty()) return;
  const auto add = [this](const std::string& name) {
    if (PicturePtr picture = engine().pictures().find(name, node().bundle())) pictures_.push_back(std::move(picture));
  };
  if (!prefix_.empty()) {
    for (const std::string& name : engine().pictures().names(prefix_, node().bundle())) add(name);
  }
  // When no name begins with the prefix, the prefix itself is tried as the name of a picture. If
  // that fails too, the list stays empty and each build searches again.
  if (pictures_.empty()) add(prefix_.empty() ? name_ : prefix_);
}

void Particles::build(Mesh& mesh) {
  findPictures();
  if (pictures_.empty()) return;
  for (const Particle& particle : living_) {
    // The share is held at 1 because a late burst can create a particle older than its life, which
    // is removed only in the next step.
    const float age = particle.age, share = std::min(age / particle.life, 1.0f);
    const auto count = static_cast<float>(pictures_.size());
    // With 8 pictures, a first frame of 0.5, 24 pictures a second and an age of 0.25, this is 4 +
    // 6 = 10, wrapped to 2.
    const float frame = std::fmod(particle.frame * count + age * particle.frameRate, count);
    const Picture& picture = *pictures_[std::min(static_cast<std::size_t>(frame), pictures_.size() - 1)];
    // The width is a divisor below.
    if (picture.size.x <= 0) continue;

    const Way way = wayAfter(age, drag);
    const Vec2 at = particle.start + particle.velocity * way.flown - Vec2{0, gravity * way.fallen};
    float turned = radians(particle.angle + particle.spin * age);
    if (ahead) {
      // The velocity at this age: what drag has left of the first one, less what falling has
      // added. Under drag the speed gained by falling is gravity times `flown`, not gravity times
      // age.
      const Vec2 flight = particle.velocity * way.speed - Vec2{0, gravity * way.flown};
      turned += std::atan2(flight.y, flight.x);
    }
    const float width = static_cast<float>(size.at(share)) * particle.scale;
    const Vec2 right = Vec2{std::cos(turned), std::sin(turned)} * (width / 2);
    // `right` turned a quarter against the clock and scaled to the picture's proportions: 32 wide
    // with a picture of 64 by 32 gives half sides of 16 and 8.
    const Vec2 up = Vec2{-right.y, right.x} * (picture.size.y / picture.size.x);
    const Colour look = colourAt(share) * particle.tint;
    const Rect part = picture.part;
    // The corners run against the clock from the lower left. Lower corners take part.top() and
    // upper ones part.y; swapping them would turn the picture upside down.
    mesh.add({{{{at - right - up, {part.x, part.top()}, look},
                {at + right - up, {part.right(), part.top()}, look},
                {at + right + up, {part.right(), part.y}, look},
                {at - right + up, {part.x, part.y}, look}}},
              picture.texture,
              glow});
  }
}
