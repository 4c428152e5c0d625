/*
 * Writes a drawn round as the reply: the runs, the board left at the end and the total win, with
 * the bonus runs under their own key if there are any.
 */
#include "practice/slots/games/bsfk/bsfk.h"

#include "practice/slots/kit/pay_tables.h"

namespace practice {

namespace {

JSON recordsOf(const std::vector<BlastRules::Run>& runs) {
  const JSON records(0);
  for (const BlastRules::Run& run : runs) {
    const JSON record{{"reels", run.reels}};
    // Only a run that wins lists its cells: "o" for the group and "x" for what the bombs took.
    if (run.win > 0) {
      record.Add("o", run.group);
      record.Add("x", run.others);
      record.Add("win", amountOf(run.win, 0));
    }
    if (run.life != 0) record.Add("life", run.life);
    records.Add(record);
  }
  return records;
}

}  // namespace

JSON BSFK::resultOf(const BlastRules::Round& round) {
  // The total already includes the bonus runs, so their wins must not be added again.
  const JSON result{{"runs", recordsOf(round.runs)},
                    {"plate", JSON{{"reels", round.plate}}},
                    {"totalWin", amountOf(round.win(), 0)}};
  if (!round.bonus.empty()) result.Add("bonus", JSON{{"runs", recordsOf(round.bonus)}});
  return result;
}

}  // namespace practice
