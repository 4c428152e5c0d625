// CJSH's theme and replies. Beside its symbols a plate has "gReels", a "1" or "0" for each cell, reel by reel, and
// "gStrip", where each reel stops on one of the theme's gold strips.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/cjsh/gold_strip.h"

// Of a spin that was read.
GoldRows goldOf(const SpinData& spin, int reel);

class CJSH_GameData : public SpinParser {
public:
  static void describe(ClassTable<CJSH_GameData>&) {}

  // For [strip, start, stop]; nothing if the strip is unknown.
  std::optional<GoldStrip::Run> goldRunOf(const JSON::Value& triple) const;
  GoldStrip::Run anyGoldRun() const;  // by chance

protected:
  void readTheme(const JSON& theme) override;
  bool readOwn(const JSON& result, SpinData& into) override;

private:
  Strips g_Ribbon_data_;
};
