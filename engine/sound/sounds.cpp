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
#include <atomic>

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
  // A wave that jumps clicks. So a channel grows louder or softer step by step, and it is paused or ended only once it
  // is silent.
  struct Channel {
    enum class Silent { goesOn, pauses, ends };

    int number = 0;
    Voice voice = 0;  // who has it
    float volume = 1;
    bool paused = false;  // by its source, not by suspension
    // Read by the thread of the sound device, which alone moves the gain while the channel plays.
    std::atomic<Silent> onceSilent = Silent::goesOn;
    std::atomic<float> target = 1;
    float gain = 1;

    void setVolume(double value) {
      volume = static_cast<float>(value);
      if (onceSilent == Silent::goesOn) target = volume;
    }
    void pause() {
      onceSilent = Silent::pauses;
      target = 0;
    }
    void goOn() {
      onceSilent = Silent::goesOn;
      target = volume;
      Mix_Resume(number);
    }
    void stop() {
      voice = 0;
      onceSilent = Silent::ends;
      target = 0;
      Mix_Resume(number);  // a paused one would wait for its end for ever
    }
  };
  static constexpr double fade = 0.015;  // seconds between silence and full volume

  std::map<const Sound*, Decoded> decoded;
  std::array<Channel, 64> channels;
  int width = 1;       // values a sample: a device may insist on one for each speaker
  float step = 0.01f;  // of the gain, from one sample to the next
  Voice last = 0;
  bool works = false;

  // As the recipes' own waves are, so that a long piece needs no conversion before it can begin.
  static bool open() {
    return SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(Wave::rate, MIX_DEFAULT_FORMAT, 1, 1024) == 0;
  }
  Mixer() {
    if (!open()) {
      logWarning("no sound device: ", SDL_GetError());
      SDL_QuitSubSystem(SDL_INIT_AUDIO);
      SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
      if (!open()) return;
    }
    works = true;
    Mix_AllocateChannels(static_cast<int>(channels.size()));
    int rate = 0;
    Uint16 format = 0;
    Mix_QuerySpec(&rate, &format, &width);
    step = static_cast<float>(1 / (rate * fade));
    for (int number = 0; Channel& channel : channels) channel.number = number++;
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
    const auto plays = [&](const Channel& channel) {
      return Mix_Playing(channel.number) && Mix_GetChunk(channel.number) == entry.chunk.get();
    };
    return std::any_of(channels.begin(), channels.end(), plays) || entry.sound.use_count() > 2;
  }

  // Called on the thread of the sound device with what a channel plays next.
  static void moveGain(int number, void* stream, int bytes, void* data) {
    Mixer& mixer = *static_cast<Mixer*>(data);
    Channel& channel = mixer.channels[static_cast<std::size_t>(number)];
    const float target = channel.target;
    auto* value = static_cast<Sint16*>(stream);
    for (const Sint16* end = value + bytes / 2; value != end;) {
      channel.gain += std::clamp(target - channel.gain, -mixer.step, mixer.step);
      for (int speaker = 0; speaker < mixer.width; ++speaker, ++value) {
        *value = static_cast<Sint16>(static_cast<float>(*value) * channel.gain);
      }
    }
    if (channel.gain > 0) return;
    if (channel.onceSilent == Channel::Silent::pauses) Mix_Pause(number);
    if (channel.onceSilent == Channel::Silent::ends) Mix_ExpireChannel(number, 1);
  }

  // Zero when all channels are taken. A loop may begin in the ring of its own end, so it comes up from silence.
  Voice start(Mix_Chunk* chunk, double volume, bool loops) {
    const auto isFree = [](const Channel& one) { return !Mix_Playing(one.number); };
    const auto channel = std::find_if(channels.begin(), channels.end(), isFree);
    if (channel == channels.end()) return 0;
    channel->onceSilent = Channel::Silent::goesOn;
    channel->setVolume(volume);
    channel->gain = loops ? 0 : channel->volume;
    channel->paused = false;
    Mix_RegisterEffect(channel->number, moveGain, nullptr, this);
    if (Mix_PlayChannel(channel->number, chunk, loops ? -1 : 0) < 0) {
      Mix_UnregisterAllEffects(channel->number);
      return 0;
    }
    return channel->voice = ++last;
  }

  // Null when the voice has ended or lost its channel.
  Channel* channelOf(Voice voice) {
    const auto hasIt = [voice](const Channel& channel) { return channel.voice == voice; };
    const auto found = voice == 0 ? channels.end() : std::find_if(channels.begin(), channels.end(), hasIt);
    return found == channels.end() ? nullptr : &*found;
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
  if (!loops && last.frame == frame && device->channelOf(last.voice)) {
    if (volume > last.volume) setVolume(last.voice, last.volume = volume);
    return last.voice;
  }
  const Voice voice = device->start(chunk, volume, loops);
  if (!loops) last = {frame, voice, volume};
  return voice;
}

void Sounds::setVolume(Voice voice, double volume) {
  if (auto* channel = mixer_ ? mixer_->channelOf(voice) : nullptr) channel->setVolume(volume);
}

void Sounds::pause(Voice voice) {
  auto* channel = mixer_ ? mixer_->channelOf(voice) : nullptr;
  if (!channel) return;
  channel->pause();
  channel->paused = true;
}

void Sounds::resume(Voice voice) {
  auto* channel = mixer_ ? mixer_->channelOf(voice) : nullptr;
  if (!channel) return;
  channel->goOn();
  channel->paused = false;
}

void Sounds::stop(Voice voice) {
  if (auto* channel = mixer_ ? mixer_->channelOf(voice) : nullptr) channel->stop();
}

void Sounds::setSuspended(bool suspended) {
  if (!mixer_ || !mixer_->works) return;
  for (Mixer::Channel& channel : mixer_->channels) {
    if (channel.voice == 0 || channel.paused) continue;
    suspended ? channel.pause() : channel.goOn();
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
