#include "practice/slots/games/ebwl/ebwl.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

std::string textOf(const TileRules::Marks& marks) {
  constexpr std::string_view digits = "0123456789abcdef";
  std::string pairs;
  for (const auto& [item, value] : marks) pairs += {digits.at(item), digits.at(value)};
  return pairs;
}

}  // namespace

JSON EBWL::resultOf(const TileRules::Round& round) {
  const JSON runs(0);
  for (const TileRules::Run& run : round.runs) {
    const JSON record(0), prizes(0);
    for (const TileRules::Prize& prize : run.prizes) prizes.Add(JSON::Parse({prize.line, prize.item, prize.multiple}));
    record.Add(run.tiles);
    record.Add(prizes);
    if (!run.marks.empty()) record.Add(textOf(run.marks));
    runs.Add(record);
  }
  return {{"runs", runs}, {"plus", textOf(round.plus)}, {"totalWin", amountOf(round.win(), 0)}};
}

JSON EBWL::lastReels(const JSON& spinResult, int) const {
  return spinResult["runs"][spinResult["runs"].count() - 1][0].json();
}

// Mega wins, and chains with three winning runs.
std::optional<std::pair<bool, bool>> EBWL::counted(const JSON& spinResult) const {
  constexpr int megaWin = 50, longChain = 3;
  const int totalBet = own()["line_route_str"].count();
  return std::pair{spinResult["totalWin"][0].i() >= megaWin * totalBet, spinResult["runs"].count() > longChain};
}

// A later pair takes the place of an earlier one for the same item, so the marks of a spin need only be joined.
void EBWL::leaveOnMachine(const JSON& machine, const JSON& record) const {
  const JSON result = JSON::Parse(record["spinResult"].ToString());  // the reply has no "plusBef"
  result.Set("plusBef", std::string(machine["randStateInfo"].str()));
  record.Set("spinResult", result);
  std::string marks = result["plus"].str();
  for (const auto& run : result["runs"]) marks += run.value[2].str();
  machine.Set("randStateInfo", marks);
}

}  // namespace practice
