// One page of the table list: pools with four stools each.
#pragma once

#include <span>

#include "fishing/common/fishing_part.h"

class FishingMacLobby;
class Sprite;

// A stool. Its node is named after its seat number: "seat_13".
class FishingMacUI : public FishingPart {
public:
  static void describe(ClassTable<FishingMacUI>& table);

  void InitMac(int macNO, int state);
  void OnClickMac();

private:
  Ref<Node> noAvatar_obj_;
  Ref<Sprite> keep_spr_;
  int mac_no_ = 0;
};

class FishingMacManager : public Component {
public:
  static void describe(ClassTable<FishingMacManager>& table);

  static constexpr int MacsOnePage = 32;

  // Pools are numbered through all pages, whichever seats they show.
  void InitPage(int page, std::span<const int> seats, const FishingMacLobby& lobby);

private:
  std::vector<Ref<Node>> tables_;  // each has "number" and the children of "stools"
};
