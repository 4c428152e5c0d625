// The one celebration of a game whose bar counts no win of the plate: a banner with the amount, for 30 times the bet or
// more. It stays until the show is closed. Meanwhile a take is slow, and its number runs down on the banner too.
#pragma once

#include "engine/layouts/component_class.h"

class Label;
class SlotScene;

class BigWinBanner : public Component {
public:
  static void describe(ClassTable<BigWinBanner>& table) { table.field("bigWinLabel", &BigWinBanner::bigWinLabel_); }

  void Install(SlotScene& scene);
  // Ends with the clip "bigWin". No stop counts meanwhile.
  Routine BigWinShow();

  void step() override;

private:
  void CloseBigWinLabel();

  Ref<Label> bigWinLabel_;
  SlotScene* scene_ = nullptr;
};
