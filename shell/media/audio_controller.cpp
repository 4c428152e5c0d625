/*
 * Keeps two stored volumes and, for each, a list of the sources now shown, shared by all
 * controllers. shown() sets a source's volume and enters it in the list, hidden() takes it out,
 * and store() writes a new volume and passes it on to the list.
 */
#include "shell/media/audio_controller.h"

#include <algorithm>

#include "engine/device/settings.h"
#include "engine/engine.h"
#include "engine/sound/sound_source.h"

namespace {

struct Kind {
  const char* key;
  std::vector<Ref<SoundSource>> sources;  // those that are shown
};

Kind& kindOf(AudioController::TYPE type) {
  // In the order of TYPE, whose value is the index; choiceNames() has to keep the same order.
  static Kind kinds[] = {{"BGMKEY", {}}, {"SEKEY", {}}};
  return kinds[static_cast<int>(type)];
}

}  // namespace

std::span<const char* const> choiceNames(AudioController::TYPE) {
  static constexpr const char* names[] = {"BGM", "SOUND"};
  return names;
}

void AudioController::describe(ClassTable<AudioController>& table) {
  table.field("type", &AudioController::type_).field("volume", &AudioController::volume_);
}

double AudioController::stored(TYPE type) {
  const char* key = kindOf(type).key;
  // The first read on a device writes the default, 1.
  if (!engine().settings().has(key)) store(type, 1);
  return std::clamp(engine().settings().number(key), 0.0, 1.0);
}

void AudioController::store(TYPE type, double volume) {
  Kind& kind = kindOf(type);
  engine().settings().set(kind.key, volume);
  if (type == TYPE::SOUND) engine().sounds().setControlVolume(volume);
  // Sources that are gone must leave the list before the loop below uses it.
  std::erase_if(kind.sources, [](const auto& source) { return !source; });
  for (const auto& source : kind.sources) source->setVolume(volume);
}

void AudioController::shown() {
  SoundSource* source = node().get<SoundSource>();
  if (!source) return;
  const double volume = stored(type_);
  if (type_ == TYPE::SOUND) engine().sounds().setControlVolume(volume);
  // A source at 0.5 with the player's volume at 0.8 plays at 0.4.
  source->setVolume(volume_ * volume);
  kindOf(type_).sources.push_back(source);
}

void AudioController::hidden() { std::erase(kindOf(type_).sources, node().get<SoundSource>()); }
