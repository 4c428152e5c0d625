// Keeps the table as the server tells it: fish, bosses and waves, the four seats, and the shots and catches of a tick.
#pragma once

#include "fishing/common/fishing_part.h"
#include "session/json/json.h"

class Label;

class FishingTableSync : public FishingPart {
public:
  static void describe(ClassTable<FishingTableSync>& table);

  // Builds the table from the reply to its entry.
  void enter(const JSON& entry);
  void leave();
  bool bossCame() const { return bossCame_; }

  // ---- the pushes
  void OnAquariumSync(const JSON& body);
  void OnFishWave(const JSON& wave) { OnWave(wave, false); }
  void OnSeatingSync(const JSON& seatings) { syncSeats(seatings, false); }
  void OnTableEventSync(const JSON& body);

private:
  struct Snapshot {
    bool isLastBoss = false;    // the boss has left
    bool isSupplement = false;  // it only tops the fish up
    bool isWave = false;        // it comes with a wave
  };

  void syncFishes(const JSON& groups, Snapshot kind);
  void followBoss(std::int64_t start, Snapshot kind);
  void dropBossWarning();  // also one that is still to come
  void describeBoss(const std::string& kind);
  void OnWave(const JSON& wave, bool onTableEntry);
  void WaveAction(const JSON& wave, bool isAnnounced);
  void syncSeats(const JSON& seatings, bool onTableEntry);
  void findOwnSeat(const JSON& seatings);
  bool isMine(const JSON::Value& entry) const;

  Ref<Node> waveAnimation_, bossAnimation_;  // shown to announce; each hides when its timeline's clip has ended
  Ref<Node> bosses_;                       // the portraits of the announcement: "BS202_portrait" …
  Ref<Label> bossComingWinrateLabel_;
  bool isSeatSetup_ = false;
  bool bossCame_ = false, isBossBGM_ = false;
  int noBossCount_ = 0;  // snapshots in a row without a boss
};
