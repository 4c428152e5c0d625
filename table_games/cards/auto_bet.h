// Lets a card table repeat the player's last bet whenever betting opens, until a rule or a refusal stops it.
#pragma once

#include <array>
#include <optional>

#include "engine/layouts/component_class.h"

class CardScene;

// What the player has chosen. Both games store it under one key, as {"type": 0, "choice": [1, 0, 0, 0]}.
struct AutoSettings {
  static constexpr std::array countStop_value{10, 20, 50, 100};
  static constexpr std::array changeAuto_value{1, 2, 3, 5};

  bool swaps = false;
  bool countStop = true;
  int countStopIDX = 0;
  bool allEndStop = false;  // at the end of the shoe
  int changeAutoIDX = 0;

  int limit() const { return countStop_value.at(static_cast<std::size_t>(countStopIDX)); }
  int interval() const { return changeAuto_value.at(static_cast<std::size_t>(changeAutoIDX)); }

  // A text that does not parse or fit gives the default.
  static AutoSettings read(const std::string& stored);
  std::string write() const;
  bool operator==(const AutoSettings&) const = default;
};

class AutoBet : public Component {
public:
  static void describe(ClassTable<AutoBet>& table);

  AutoSettings settings;  // stored at a start

  // Reads the settings, once for a player.
  void load(const std::string& gid);

  // Bets at once if betting is open.
  void StartAutoEvent();
  void ResetAuto();
  bool isStart() const { return isStart_; }

  void onBettingOpens();

private:
  CardScene& scene() const;
  std::string saveKey() const { return "BACCARATAUTOSETTING" + gid_.value_or(""); }
  bool checkCanAutoNextTime();
  void bet(bool swapped);
  void showState();

  std::optional<std::string> gid_;
  bool isStart_ = false;
  int nowCount_ = 0;
};
