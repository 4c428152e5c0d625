/*
 * Fills the window from the reply to a purchase and opens it once all parts are set. The reply may
 * come in several shapes, and the parts that it doesn't need are hidden before their grids are
 * laid out.
 */
#include "store/buy/buy_success_ui.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "engine/widgets/grid.h"
#include "shell/common/common_manager.h"
#include "shell/common/written.h"

namespace {

// The level is written with two digits: 3 gives "com_img_VIP03".
constexpr const char* sprName = "com_img_VIP{0:00}";

// An entry of the bonus row is the parent of its label.
void showEntry(Label& label, double amount) {
  // Amounts below 1 hide the whole entry, not just its number.
  label.node().parent()->setShown(amount >= 1);
  label.setText("+" + goldText(amount));
}

}  // namespace

void storeBuySuccessUI::describe(ClassTable<storeBuySuccessUI>& table) {
  table.base<WindowBase>()
      .field("earn_lab", &storeBuySuccessUI::earn_lab_)
      .field("bonusGold_lab", &storeBuySuccessUI::bonusGold_lab_)
      .field("bonusGem_lab", &storeBuySuccessUI::bonusGem_lab_)
      .field("bonus_grid", &storeBuySuccessUI::bonus_grid_)
      .field("vp_lab", &storeBuySuccessUI::vp_lab_)
      .field("vip_grid", &storeBuySuccessUI::vip_grid_)
      .field("vipPre_obj", &storeBuySuccessUI::vipPre_obj_)
      .field("vipPre_lab", &storeBuySuccessUI::vipPre_lab_)
      .field("vipPre_spr", &storeBuySuccessUI::vipPre_spr_)
      .field("vip_lab", &storeBuySuccessUI::vip_lab_)
      .field("vip_spr", &storeBuySuccessUI::vip_spr_);
}

void storeBuySuccessUI::Init(const JSON& result) {
  earn_lab_->setText(goldText(result["gold"].d()));
  vp_lab_->setText(texts().format("vipPoints_format", goldText(result["deltaVipPoint"].d())));
  showBonus(result);
  showVip(result["player"]);
  Open();
}

void storeBuySuccessUI::showBonus(const JSON& result) {
  const JSON::Value& older = result[result.has("oldBonus") ? "oldBonus" : "bonusGold"];
  // The nested form comes first, then "oldBonus", then "bonusGold". Only the nested form has gems.
  showEntry(*bonusGold_lab_, result.has("bonus") ? result["bonus"]["gold"].d() : older.d());
  showEntry(*bonusGem_lab_, result["bonus"]["gem"].d());
  // Laid out last, when it is settled which entries are shown.
  bonus_grid_->layOut();
}

void storeBuySuccessUI::showVip(const JSON::Value& player) {
  // The reply names an earlier level only if the level has changed; its presence is the sign.
  const bool hasChanged = player["preVIP"].exist();
  vipPre_obj_->setShown(hasChanged);
  // Filled even when hidden; the parent's state alone decides whether the player sees it.
  vipPre_lab_->setText(common().returnVipName(player["preVIP"].i(), false));
  vipPre_spr_->setPicture(formatText(sprName, player["preVIP"].i()));
  vip_lab_->setText(common().returnVipName(player["payVIP"].i(), !hasChanged));
  vip_spr_->setPicture(formatText(sprName, player["payVIP"].i()));
  vip_grid_->layOut();
}
