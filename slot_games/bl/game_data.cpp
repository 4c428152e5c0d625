/*
 * Reads BL's additions into a spin that the kit has already filled. The lucky round of a paid spin
 * joins the same plate, as a prize and as part of its win. The change of faces of a free spin
 * becomes a second spin under `changed`, so that the first plate can still be shown before it.
 */
#include "slot_games/bl/game_data.h"

#include "slot/kit/scene/slot_scene.h"

#include <algorithm>

int BL_GameData::bonusIDX() const { return scene().settings().own["bonusIDX"].i(); }

bool BL_GameData::readOwn(const JSON& result, SpinData& into) {
  SlotData& plate = into.slotdata;
  // A prize of the whole plate has a show of its own, and no turn among the others.
  std::erase_if(plate.prize_list, [](const SlotData::Prize& prize) { return prize.type == allPlatePrize; });
  // Sorting comes before the lucky round is read, so the bonus can go to the front whatever its
  // size.
  sortPrizesByWin(scene().settings(), plate);
  if (into.now_times > 0) return readChangeFace(result["prizes"]["mask"], into);
  readLuckyRound(result["bonus"], plate);
  return true;
}

void BL_GameData::readLuckyRound(const JSON::Value& bonus, SlotData& plate) {
  // The flags go by reel and the positions by cell. With a row of 5, cell 12 sets the flag of reel
  // 2.
  plate.bonus_flag.assign(row, 0);
  plate.bonus_pos.assign(plate.reels.size(), -1);
  for (int cell = 0; cell < std::ssize(plate.reels); ++cell) {
    if (plate.reels[cell] != bonusIDX()) continue;
    plate.bonus_flag[cell % row] = 1;
    plate.bonus_pos[cell] = bonusIDX();
    ++plate.bonus_count;
  }
  const double win = plate.bonusWin = readAmount(bonus["win"], stake());
  // Written even when there is no bonus, so that the data of an earlier spin doesn't remain.
  bonusData_ = {bonus["win"][1].i(), win};
  if (!bonus.exist()) return;
  plate.mainWin += win;
  plate.addWin += win;
  const SlotData::Prize prize{
      .count = plate.bonus_count, .item = bonusIDX(), .pos = plate.bonus_pos, .base_win = win, .final_win = win};
  plate.prize_list.insert(plate.prize_list.begin(), prize);
}

// Masks and wilds on the reels in a row from the left all count for the one mask. Only their cells change.
bool BL_GameData::readChangeFace(const JSON::Value& mask, SpinData& into) const {
  if (!mask.exist()) return true;
  const GameSettings& game = scene().settings();
  const int face = mask["id"].i();
  const auto reels2 = readSymbols(mask["reels"], game);
  // Reels that can't be read make the whole reply fail, whereas a missing mask is normal.
  if (!reels2) return false;
  logUnknown({&face, 1}, game);

  std::vector<int> faces = into.slotdata.reels;
  const int lastMask = game.own["minBigPrizeIcon"].i();
  // Masks and wilds become the one face and all else -1, which leaves findWay() nothing but this
  // face to count.
  for (int& symbol : faces) symbol = symbol <= lastMask || symbol == game.wild ? face : -1;
  SlotData::Prize prize2 = findWay(game, faces, face);
  prize2.base_win = prize2.final_win = readAmount(mask["win"], stake());

  SpinData changed = into;
  SlotData& plate = changed.slotdata;
  plate.ClearData();
  plate.scatterWin = 0;
  plate.mainWin = prize2.base_win;
  // Builds on the win of the first plate: 30 there and 50 for the mask give a mainWin of 50 and an
  // addWin of 80.
  plate.addWin = into.slotdata.addWin + prize2.base_win;
  for (int cell = 0; cell < game.cells(); ++cell) {
    // Cells outside the prize keep their old symbols, whatever the reply has there.
    if (prize2.pos[cell] >= 0) plate.reels[cell] = (*reels2)[cell];
  }
  // The prize is moved away last, since the loop above still needs its positions.
  if (prize2.ways > 0) plate.prize_list.push_back(std::move(prize2));
  into.changed = std::make_shared<SpinData>(std::move(changed));
  return true;
}
