// The scene of a game that is built on the kit. It reads the "game.json" of its bundle, joins the kit's classes to the
// steps of its base, and is the way by which they reach each other.
#pragma once

#include "slot/kit/scene/slot_game_scene_manager.h"
#include "slot/kit/settings/game_settings.h"

class Feature;
class GameEffects;
class Highlights;
class Plate;
class ShowClips;
class SlotRound;
class SlotSounds;
class SpinParser;
class WinShow;
struct SpinData;

class SlotScene : public SlotGameSceneManager {
public:
  static void describe(ClassTable<SlotScene>& table);

  const GameSettings& settings() const { return settings_; }
  const TextTable& gameTexts() const;
  SpinParser& data() const;
  const SpinData& spin() const;  // the one that is shown
  SlotButtonController& bar() const;
  SlotGameInfoUI& info() const;
  SlotRound& round() const;
  Plate& plate() const;
  WinShow& show() const;
  Highlights& highlights() const;
  ShowClips& clips() const;
  SlotSounds& sounds() const;
  GameEffects& effects() const;
  const std::vector<Ref<Feature>>& features() const { return features_; }  // the innermost first

  Routine Prepare(std::string preScene, JSON arg) override;

protected:
  void beforeBar() override;
  void afterBar() override;
  void afterLobby() override;
  void paintLastPlate(const JSON& entry) override;
  void startRound(const JSON& entry) override;
  void onReplay(const JSON& record, ReplayDone done) override;
  void onReplayAgain() override;
  void onReplayDone() override;
  void onReplayExit(bool entry) override;

private:
  void requireParts() const;
  void readSettings(const std::string& gameID);

  GameSettings settings_;
  Ref<SlotRound> slotcontrol_;
  Ref<Plate> slotani_;
  Ref<WinShow> winani_;
  Ref<Highlights> highlights_;
  Ref<ShowClips> clips_;
  Ref<SlotSounds> sounds_;
  Ref<GameEffects> gameEffects_;
  std::vector<Ref<Feature>> features_;
};
