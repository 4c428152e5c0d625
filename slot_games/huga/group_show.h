// HUGA's win show, the step "groups". The bar counts nothing: symbol after symbol is lit with all its lines, and adds
// its win to the total. A stop, or fast play, lights them all at once instead. Only then does the bar hear of the show,
// and it ends: into the ring bonus, with the `BigWinBanner` from 30 times the bet, or at once.
//
// The clips "group" and "showAllLine" give the pace.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot/kit/game_effects.h"
#include "slot_games/huga/prize_groups.h"

class BigWinBanner;
class HUGA_ShowLRAni;
class HUGA_WildChangeAni;

class HUGA_GroupShow : public GameEffects {
public:
  static void describe(ClassTable<HUGA_GroupShow>& table);

  void Install(SlotScene& scene) override;
  void reset() override;

private:
  enum class Pass { None, ByGroups, AllAtOnce };

  const SlotData& result() const;
  Routine WinLinePerform();
  Routine showGroups();
  Routine LineAniShow(const Mydict& group);
  Routine WildShine();
  Routine shootAt(int symbol);
  Routine ShowAllLine();
  Routine SetShowAllLineState();
  void OnNewBottomBtnClickStop();
  void close();

  Ref<BigWinBanner> bigWin_;
  Ref<HUGA_WildChangeAni> wildAniController_;
  Ref<HUGA_ShowLRAni> ShowLRController_;

  std::vector<Mydict> myList_;
  Pass pass_ = Pass::None;
};
