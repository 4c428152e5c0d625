// The replies of DZ. A free spin may open rows, "h", which stay open for those after it.
#pragma once

#include "slot/kit/reply/spin_parser.h"
#include "slot_games/dz/plates.h"

class DZ_GameData : public SpinParser {
public:
  static void describe(ClassTable<DZ_GameData>&) {}

  // The closed rows of the spin that is shown.
  int nowColumn() const { return closedRows_.at(current_data().now_times); }

protected:
  bool readSpin(const JSON& result, const Strips& strips, SpinData& into) override;

private:
  std::vector<int> closedRows_{dz::lockedRows};  // for each spin of the round, the paid one first
};
