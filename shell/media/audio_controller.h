// The player's two volumes, for music and for sound effects, and the sources that follow them.
//
// Put one beside a SoundSource: while it is shown, the source plays at its own `volume` times the player's. Both
// volumes are stored on the device; they are 1 until the player switches a kind of sound off, which is 0.
#pragma once

#include "engine/layouts/component_class.h"

#include <span>

class SoundSource;

class AudioController : public Component {
public:
  enum class TYPE { BGM, SOUND };
  static void describe(ClassTable<AudioController>& table);

  // Setting one reaches all sources of its kind at once; their own `volume` counts again from the next time they are
  // shown.
  static double bgmVolume() { return stored(TYPE::BGM); }
  static void setBgmVolume(double volume) { store(TYPE::BGM, volume); }
  static double soundVolume() { return stored(TYPE::SOUND); }
  static void setSoundVolume(double volume) { store(TYPE::SOUND, volume); }

  void shown() override;
  void hidden() override;

private:
  static double stored(TYPE type);
  static void store(TYPE type, double volume);

  TYPE type_ = TYPE::BGM;
  double volume_ = 1;
};
