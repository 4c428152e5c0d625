/*
 * Keeps the time of one clip and its one-shots by the engine's real-time clock, and passes the
 * orders for their voices on to the engine's sounds. `started_` and `pausedAt_` carry the position
 * of the clip between play, pause and isPlaying. Hiding or destroying the source ends in stop,
 * which clears both the clip and the shots.
 */
#include "engine/sound/sound_source.h"

#include "engine/engine.h"
#include "engine/time/clock.h"

// "none" gives a null sound. An unknown name still counts as read, since find answers it with
// silence.
bool FieldCodec<SoundPtr>::read(const DataValue& data, SoundPtr& into, const FieldScope& scope) {
  const std::string* name = data.plain();
  if (!name) return false;
  into = *name == "none" ? nullptr : engine().sounds().find(*name, scope.bundle);
  return true;
}

void SoundSource::describe(ClassTable<SoundSource>& table) {
  table.field("clip", &SoundSource::clip, &SoundSource::setClip)
      .field("loop", &SoundSource::loops, &SoundSource::setLoops)
      .field("volume", &SoundSource::volume, &SoundSource::setVolume)
      .field("playOnShow", &SoundSource::playOnShow_)
      .operation("play", &SoundSource::play)
      .operation("playOnce", &SoundSource::playNamed)
      .operation("pause", &SoundSource::pause)
      .operation("stop", &SoundSource::stop)
      .operation("volume", &SoundSource::setVolume);
}

double SoundSource::now() const { return engine().clock().realTime(); }

void SoundSource::setVolume(double volume) {
  volume_ = std::clamp(volume, 0.0, 1.0);
  engine().sounds().setVolume(voice_, volume_);
  // A shot keeps its own share: 0.5 in a source at 0.4 sounds at 0.2.
  for (const OneShot& shot : oneShots_) engine().sounds().setVolume(shot.voice, volume_ * shot.volume);
}

void SoundSource::play() {
  if (!isActive()) return;
  if (pausedAt_) {
    // Paused after 2 s and resumed at 10, the clip counts as started at 8, so its age goes on from
    // 2. A clip set during the pause waits for a later play.
    started_ = now() - *pausedAt_;
    pausedAt_.reset();
    engine().sounds().resume(voice_);
    return;
  }
  engine().sounds().stop(voice_);
  playing_ = clip_;
  started_ = now();
  voice_ = playing_ ? engine().sounds().play(playing_, volume_, loops_) : 0;
}

void SoundSource::playOnce(SoundPtr sound, double delay, double volume) {
  if (!isActive() || !sound) return;
  if (delay > 0) {
    std::erase_if(delayedShots_, [](const Call& call) { return !call.isWaiting(); });
    // The later call comes with no delay, so it checks again whether the source is active and
    // takes the volume of that moment.
    delayedShots_.push_back(after(delay, [this, sound, volume] { playOnce(sound, 0, volume); }));
    return;
  }
  // Shots whose time is over are dropped here, so the list doesn't grow with each one.
  std::erase_if(oneShots_, [this](const OneShot& shot) { return shot.ends <= now(); });
  oneShots_.push_back({engine().sounds().play(sound, volume_ * volume, false), now() + sound->seconds, volume});
}

void SoundSource::playNamed(std::string name) { playOnce(engine().sounds().find(name, node().bundle())); }

void SoundSource::pause() {
  // A second pause changes nothing, so the first position is kept.
  if (!isPlaying()) return;
  pausedAt_ = now() - started_;
  engine().sounds().pause(voice_);
}

void SoundSource::stop() {
  // A shot still waiting would otherwise sound after the stop.
  for (Call& call : delayedShots_) call.cancel();
  engine().sounds().stop(voice_);
  for (const OneShot& shot : oneShots_) engine().sounds().stop(shot.voice);
  voice_ = 0;
  oneShots_.clear();
  playing_ = nullptr;
  pausedAt_.reset();
}

bool SoundSource::isPlaying() const {
  return playing_ && !pausedAt_ && (loops_ || now() - started_ < playing_->seconds);
}

void SoundSource::shown() {
  if (playOnShow_) play();
}

void registerSound() { registerComponent<SoundSource>("SoundSource"); }
