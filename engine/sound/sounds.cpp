#include "engine/sound/sounds.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/kept_result.h"
#include "engine/sound/synth.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <array>

// The opened device. Each sound that has been heard keeps its decoded form here.
struct Sounds::Mixer {
  struct Free {
    void operator()(Mix_Chunk* chunk) const { Mix_FreeChunk(chunk); }
  };
  struct Decoded {
    SoundPtr sound;
    std::unique_ptr<Mix_Chunk, Free> chunk;
  };
  static constexpr int channels = 64;

  std::map<const Sound*, Decoded> decoded;
  std::array<Voice, channels> voices{};  // who has each channel
  std::array<bool, channels> paused{};   // by its source, not by suspension
  Voice last = 0;
  bool works = false;

  // At the rate of the recipes' own waves, so that a long piece needs no conversion before it can begin.
  static bool open() {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(Wave::rate, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  }
  Mixer() {
    if (!open()) {
      logWarning("no sound device: ", SDL_GetError());
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
      SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
      if (!open()) return;
    }
    works = true;
    Mix_AllocateChannels(channels);
  }
  ~Mixer() {
    if (works) {
      Mix_HaltChannel(-1);
      decoded.clear();
      Mix_CloseAudio();
    }
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }

  Mix_Chunk* chunk(const SoundPtr& sound) {
    Decoded& entry = decoded[sound.get()];
    if (!entry.sound) {
      entry.sound = sound;
      SDL_RWops* file = SDL_RWFromConstMem(sound->file.data(), static_cast<int>(sound->file.size()));
      entry.chunk.reset(Mix_LoadWAV_RW(file, 1));
      if (!entry.chunk) logWarning("the sound \"", sound->name, "\" can't be played: ", Mix_GetError());
    }
    return entry.chunk.get();
  }

  // Whether it is heard, or anybody else than its two lists holds it.
  bool isUsed(const Decoded& entry) const {
    for (int channel = 0; channel < channels; ++channel) {
      if (Mix_Playing(channel) && Mix_GetChunk(channel) == entry.chunk.get()) return true;
    }
    return entry.sound.use_count() > 2;
  }

  // -1 when the voice has ended or lost its channel.
  int channelOf(Voice voice) const {
    const auto found = voice == 0 ? voices.end() : std::find(voices.begin(), voices.end(), voice);
    return found == voices.end() ? -1 : static_cast<int>(found - voices.begin());
  }
};

Sounds::Sounds() {
  engine().content().unloaded.add([this](const std::string& bundle) { unload(bundle); });
}
Sounds::~Sounds() = default;

SoundPtr Sounds::find(std::string_view name, std::string_view bundle) {
  if (name.empty()) return nullptr;
  for (const std::string& place : engine().content().reach(bundle)) {
    const std::string key = joined(place, "/", name);
    const auto known = known_.find(key);
    if (known != known_.end()) return known->second;
    if (const SoundPtr sound = load(std::string(name), place)) return known_[key] = sound;
  }
  logWarning("no sound is named \"", name, "\" in \"", bundle, "\"");
  return known_[joined(bundle, "/", name)] = std::make_shared<Sound>(Sound{std::string(name), "", 1});
}

static SoundPtr render(const std::string& name, const DataElement& recipe) {
  constexpr int synthVersion = 1;  // counts up when the same recipe comes to sound different
  const std::filesystem::path& cache = engine().pictures().cache();
  std::optional<KeptResult> kept;
  if (!cache.empty()) kept.emplace(cache, recipe, std::to_string(synthVersion), ".wav");
  if (auto file = kept ? kept->read() : std::nullopt) return readSound(name, std::move(*file));
  const Wave wave = renderSound(recipe);
  const auto sound = std::make_shared<Sound>(Sound{name, toWavFile(wave), wave.seconds()});
  if (kept) kept->keep(sound->file);
  return sound;
}

SoundPtr Sounds::load(const std::string& name, const std::string& bundle) {
  Content& content = engine().content();
  if (const auto finished = content.find(name + ".wav", bundle); finished && finished.bundle == bundle) {
    return readSound(name, finished.files->read(name + ".wav").value_or(""));
  }
  for (const std::string& stem : content.stems("sounds", bundle)) {
    const auto recipes = content.data(stem, "sounds", bundle);
    if (!recipes) continue;
    for (const DataElement& recipe : recipes->children) {
      if (recipe.text("name") == name) return render(name, recipe);
    }
  }
  return nullptr;
}

SoundPtr readSound(const std::string& name, std::string file) {
  SDL_AudioSpec format{};
  Uint8* samples = nullptr;
  Uint32 bytes = 0;
  if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1, &format, &samples, &bytes)) {
    logWarning("the sound \"", name, "\" is damaged: ", SDL_GetError());
    return std::make_shared<Sound>(Sound{name, "", 1});
  }
  SDL_FreeWAV(samples);
  const double rate = format.freq * format.channels * (SDL_AUDIO_BITSIZE(format.format) / 8);
  return std::make_shared<Sound>(Sound{name, std::move(file), bytes / rate});
}

Sounds::Mixer* Sounds::mixer() {
  if (!mixer_) mixer_ = std::make_unique<Mixer>();
  return mixer_->works ? mixer_.get() : nullptr;
}

Voice Sounds::play(const SoundPtr& sound, double volume, bool loops) {
  Mixer* device = sound->file.empty() ? nullptr : mixer();
  Mix_Chunk* chunk = device ? device->chunk(sound) : nullptr;
  const int channel = chunk ? Mix_PlayChannel(-1, chunk, loops ? -1 : 0) : -1;
  if (channel < 0) return 0;
  device->voices[static_cast<std::size_t>(channel)] = ++device->last;
  device->paused[static_cast<std::size_t>(channel)] = false;
  setVolume(device->last, volume);
  return device->last;
}

void Sounds::setVolume(Voice voice, double volume) {
  const int channel = mixer_ ? mixer_->channelOf(voice) : -1;
  if (channel >= 0) Mix_Volume(channel, static_cast<int>(volume * MIX_MAX_VOLUME));
}

void Sounds::pause(Voice voice) {
  const int channel = mixer_ ? mixer_->channelOf(voice) : -1;
  if (channel < 0) return;
  Mix_Pause(channel);
  mixer_->paused[static_cast<std::size_t>(channel)] = true;
}

void Sounds::resume(Voice voice) {
  const int channel = mixer_ ? mixer_->channelOf(voice) : -1;
  if (channel < 0) return;
  Mix_Resume(channel);
  mixer_->paused[static_cast<std::size_t>(channel)] = false;
}

void Sounds::stop(Voice voice) {
  const int channel = mixer_ ? mixer_->channelOf(voice) : -1;
  if (channel < 0) return;
  Mix_HaltChannel(channel);
  mixer_->voices[static_cast<std::size_t>(channel)] = 0;
}

void Sounds::setSuspended(bool suspended) {
  if (!mixer_ || !mixer_->works) return;
  for (int channel = 0; channel < Mixer::channels; ++channel) {
    if (mixer_->paused[static_cast<std::size_t>(channel)]) continue;
    suspended ? Mix_Pause(channel) : Mix_Resume(channel);
  }
}

void Sounds::unload(std::string_view bundle) {
  const std::string prefix = std::string(bundle) + "/";
  std::erase_if(known_, [&](const auto& entry) { return entry.first.starts_with(prefix); });
}

void Sounds::dropUnused() {
  if (mixer_) std::erase_if(mixer_->decoded, [this](const auto& entry) { return !mixer_->isUsed(entry.second); });
  std::erase_if(known_, [](const auto& entry) { return entry.second.use_count() <= 1; });
}
