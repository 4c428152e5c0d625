#include "engine/sound/sounds.h"

#include "engine/base/log.h"
#include "engine/drawing/pictures.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/kept_result.h"
#include "engine/sound/synth.h"
#include "engine/time/clock.h"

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
    struct {
      std::int64_t frame = 0;
      Voice voice = 0;
      double volume = 0;
    } lastStart;
  };
  static constexpr int channels = 64;
  static constexpr double fadeOut = 0.015;  // seconds: a wave that is cut clicks

  std::map<const Sound*, Decoded> decoded;
  std::array<Voice, channels> voices{};  // who has each channel
  std::array<bool, channels> paused{};   // by its source, not by suspension
  std::array<int, channels> fading{};    // samples that are still to be heard of a channel that has been stopped
  int width = 2;                         // values a sample: one for each speaker
  int fadeLength = 1;                    // in samples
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
    int rate = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &width);
    fadeLength = std::max(1, static_cast<int>(rate * fadeOut));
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

  // Called on the thread of the sound device with what a stopped channel plays next.
  static void fade(int channel, void* stream, int bytes, void* data) {
    Mixer& mixer = *static_cast<Mixer*>(data);
    int& left = mixer.fading[static_cast<std::size_t>(channel)];
    auto* value = static_cast<Sint16*>(stream);
    for (const Sint16* end = value + bytes / 2; value != end; left = std::max(left - 1, 0)) {
      for (int speaker = 0; speaker < mixer.width; ++speaker, ++value) {
        *value = static_cast<Sint16>(*value * left / mixer.fadeLength);
      }
    }
  }

  void stop(int channel) {
    voices[static_cast<std::size_t>(channel)] = 0;
    if (!Mix_Playing(channel) || Mix_Paused(channel)) {  // a paused channel would wait for its end for ever
      Mix_HaltChannel(channel);
      return;
    }
    fading[static_cast<std::size_t>(channel)] = fadeLength;
    Mix_RegisterEffect(channel, fade, nullptr, this);
    Mix_ExpireChannel(channel, 60);
    if (!Mix_Playing(channel)) Mix_UnregisterAllEffects(channel);  // it has ended by itself meanwhile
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
  constexpr int synthVersion = 2;  // counts up when the same recipe comes to sound different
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

// Equal sounds that start in one frame are one voice, as loud as the loudest: their waves would only add up.
Voice Sounds::play(const SoundPtr& sound, double volume, bool loops) {
  Mixer* device = sound->file.empty() ? nullptr : mixer();
  Mix_Chunk* chunk = device ? device->chunk(sound) : nullptr;
  if (!chunk) return 0;
  const std::int64_t frame = engine().clock().frame();
  auto& last = device->decoded[sound.get()].lastStart;
  if (!loops && last.frame == frame && device->channelOf(last.voice) >= 0) {
    if (volume > last.volume) setVolume(last.voice, last.volume = volume);
    return last.voice;
  }
  const int channel = Mix_PlayChannel(-1, chunk, loops ? -1 : 0);
  if (channel < 0) return 0;
  device->voices[static_cast<std::size_t>(channel)] = ++device->last;
  device->paused[static_cast<std::size_t>(channel)] = false;
  setVolume(device->last, volume);
  if (!loops) last = {frame, device->last, volume};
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
  if (channel >= 0) mixer_->stop(channel);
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
