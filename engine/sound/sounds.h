// Finds sounds by name and plays them.
//
// A name leads to a finished sound (NAME.wav) or a recipe of the given bundle, else of a common one. One that is missing
// is silent and lasts a second, since some rounds wait for the length of a voice. How long a sound lasts never depends
// on the sound card; where there is none, everything runs the same in silence. Equal sounds that begin in one frame, such
// as those of five reels, are heard as one.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

struct Sound {
  std::string name;
  std::string file;     // an ordinary sound file; empty: silence
  double seconds = 1;
};
using SoundPtr = std::shared_ptr<const Sound>;

// A sound that is being played on the device. Zero is none.
using Voice = int;

class Sounds {
public:
  Sounds();
  ~Sounds();

  // Never null for a name that is not empty.
  SoundPtr find(std::string_view name, std::string_view bundle);
  void unload(std::string_view bundle);
  void dropUnused();  // but for those that are heard

  // Volume goes from 0 to 1. A voice that has ended can be named without harm.
  Voice play(const SoundPtr& sound, double volume, bool loops);
  void setVolume(Voice voice, double volume);
  void pause(Voice voice);
  void resume(Voice voice);
  void stop(Voice voice);
  void setSuspended(bool suspended);

  // The widgets' own, such as the click of a button, have one volume for all.
  void playControl(const SoundPtr& sound) { play(sound, controlVolume_, false); }
  void setControlVolume(double volume) { controlVolume_ = volume; }

private:
  struct Mixer;
  Mixer* mixer();  // opens the device when it is first needed
  SoundPtr load(const std::string& name, const std::string& bundle);  // from this bundle alone; null when it has none

  std::map<std::string, SoundPtr, std::less<>> known_;  // by bundle and name
  std::unique_ptr<Mixer> mixer_;
  double controlVolume_ = 1;
};

// Makes a sound from the content of a sound file. Damaged content gives a message and silence.
SoundPtr readSound(const std::string& name, std::string file);
