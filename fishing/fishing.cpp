/*
 * Registers the component types of the fishing game with the engine, pairing each class with a
 * string name. `registerFishing` is the one way in: it registers the scene, session and lobby
 * types itself, then calls the five local helpers for animations, sea, seats, specials and menus.
 * The strings are written out by hand, so renaming a class leaves its string as it was, and the
 * two may differ. Where a type's defaults don't suit the name it is registered under, a function
 * that adjusts the component is passed along.
 */
#include "fishing/fishing.h"

#include "engine/widgets/progress_bar.h"
#include "fishing/common/atlas_changer.h"
#include "fishing/common/coin_flock.h"
#include "fishing/common/sprite_animation.h"
#include "fishing/common/win_labels.h"
#include "fishing/fish/aquarium.h"
#include "fishing/fish/background.h"
#include "fishing/fish/fishing_fish_2d.h"
#include "fishing/fish/fishing_fish_3d.h"
#include "fishing/fish/rippling_sprite.h"
#include "fishing/fish/swimming_sprite.h"
#include "fishing/guns/bullet.h"
#include "fishing/guns/chain_object.h"
#include "fishing/guns/fishing_gun.h"
#include "fishing/guns/fishing_player.h"
#include "fishing/guns/gun_controller.h"
#include "fishing/guns/lock_icon.h"
#include "fishing/menus/gun_upgrade.h"
#include "fishing/menus/message_window.h"
#include "fishing/menus/skill_items.h"
#include "fishing/menus/table_windows.h"
#include "fishing/menus/ui_manager.h"
#include "fishing/scene/fishing_scene_manager.h"
#include "fishing/scene/mac_lobby_ui.h"
#include "fishing/scene/mac_page.h"
#include "fishing/scene/room_item_ui.h"
#include "fishing/session/catches.h"
#include "fishing/session/fishing_session.h"
#include "fishing/session/table_sync.h"
#include "fishing/specials/boss_parts.h"
#include "fishing/specials/fish_item.h"
#include "fishing/specials/item_card.h"

namespace {

// One class can stand under several names: `FrameAnimation` appears three times below, and the
// names differ only in the adjustment that goes with them. "UISpriteAnimationCross" and
// "UISpriteAnimationRange" get the same one, so they behave alike until a component's own settings
// say otherwise.
void registerAnimations() {
  // Takes the animation by reference, so that the change lands in the component itself. It also
  // serves `UISpriteAnimationMKII`, as long as that type can be passed as a `FrameAnimation&`.
  const auto inFixedSteps = [](FrameAnimation& animation) { animation.steps = FrameAnimation::Steps::Fixed; };
  registerComponent<UISpriteAnimationMKII>("UISpriteAnimationMKII", inFixedSteps);
  registerComponent<FrameAnimation>("UISpriteAnimationCross", inFixedSteps);
  registerComponent<FrameAnimation>("UISpriteAnimationRange", inFixedSteps);
  // Adds to the shared adjustment instead of replacing it: fixed steps, and on top of them a
  // single pass that starts again when shown. The inner lambda is captured by value, because this
  // one may be called after `registerAnimations` has returned.
  registerComponent<FrameAnimation>("UISpriteAnimationEvent2", [inFixedSteps](FrameAnimation& animation) {
    inFixedSteps(animation);
    animation.passes = 1;
    animation.restartOnShow = true;
  });
  registerComponent<AtlasChanger>("AtlasChanger");
  // Here too the name is not that of the class; a search for the string leads to this line, not to
  // the widget.
  registerComponent<ProgressBar>("UISpriteProgressBar");
}

// The shadow holds a reference to a `SwimmingSprite` and builds the same mesh, so these two types
// belong together.
void registerSea() {
  registerComponent<FishingAquarium>("FishingAquarium");
  registerComponent<FishingBGManager>("FishingBGManager");
  registerComponent<FishingFish2D>("FishingFish2D");
  registerComponent<FishingFish3D>("FishingFish3D");
  registerComponent<FishingFishSubCollider>("FishingFishSubCollider");
  registerComponent<SwimmingSprite>("SwimmingSprite");
  registerComponent<FishingShadowFollow>("FishingShadowFollow");
  registerComponent<RipplingSprite>("RipplingSprite");
}

// A shot needs three of these types at once: the gun asks the depot for a bullet, and the depot's
// pool hands out `FishingBullet` components.
void registerSeats() {
  registerComponent<FishingPlayer>("FishingPlayer");
  registerComponent<FishingGun>("FishingGun");
  registerComponent<FishingGunController>("FishingGunController");
  registerComponent<FishingLockIcon>("FishingLockIcon");
  registerComponent<ChainObject>("ChainObject");
  registerComponent<FishingBullet>("FishingBullet");
  registerComponent<FishingAmmunitionDepot>("FishingAmmunitionDepot");
  registerComponent<FishingWinLabels>("FishingWinLabels");
  registerComponent<FishingWinEffect>("FishingWinEffect");
  registerComponent<FishingWinNum>("FishingWinNum");
  registerComponent<CoinFlock>("CoinFlock");
}

void registerSpecials() {
  registerComponent<FishingFishItem>("FishingFishItem");
  registerComponent<FishingFishItemNormalDice>("FishingFishItemNormalDice");
  registerComponent<FishingItemEffect>("FishingItemEffect");
  registerComponent<VQTweenColor>("VQTweenColor");
  registerComponent<FishingTrail>("FishingTrail");
}

void registerMenus() {
  registerComponent<FishingUIManager>("FishingUIManager");
  registerComponent<FishingUISlidingWindow>("FishingUISlidingWindow");
  registerComponent<FishingUIGunUpgrade>("FishingUIGunUpgrade");
  registerComponent<FishingFishMenuWindow>("FishingFishMenuWindow");
  registerComponent<FishingSettingWindow>("FishingSettingWindow");
  registerComponent<FishingChangeSkinWindow>("FishingChangeSkinWindow");
  registerComponent<FishingUISkinObject>("FishingUISkinObject");
  registerComponent<KeepMacWindow>("KeepMacWindow");
  registerComponent<CheckKeepInfoWindow>("CheckKeepInfoWindow");
  registerComponent<MessageWindow>("MessageWindow");
  registerComponent<ConfirmWindow>("ConfirmWindow");
  registerComponent<FishingSkillItemManager>("FishingSkillItemManager");
  registerComponent<FishingSkillItemObject>("FishingSkillItemObject");
}

}  // namespace

// A new component needs a line here or in a helper, and its header among the includes above, since
// the class itself is the template argument.
void registerFishing() {
  registerComponent<FishingSceneManager>("FishingSceneManager");
  registerComponent<Fishing>("Fishing");
  registerComponent<FishingTableSync>("FishingTableSync");
  registerComponent<FishingCatches>("FishingCatches");
  registerComponent<FishingRoomItemUI>("FishingRoomItemUI");
  registerComponent<FishingMacLobbyUI>("FishingMacLobbyUI");
  registerComponent<FishingMacManager>("FishingMacManager");
  registerComponent<FishingMacUI>("FishingMacUI");
  registerAnimations();
  registerSea();
  registerSeats();
  registerSpecials();
  registerMenus();
}
