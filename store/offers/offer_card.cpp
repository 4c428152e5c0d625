/*
 * Fills the poster of one offer from its package group. Init pairs the layout's options with the
 * group's packages, writes the texts, binds the buttons and then shows the limits that the whole
 * offer shares. The picture comes separately through setPicture, which swaps the waiting node for
 * the view. When a started countdown runs out, the option buttons can no longer be used.
 */
#include "store/offers/offer_card.h"

#include "engine/drawing/picture_view.h"
#include "engine/text/label.h"
#include "engine/widgets/button.h"
#include "shell/common/written.h"
#include "shell/widgets/count_down_ui.h"
#include "store/buy/store_texts.h"

namespace {

// By the rule's `repeatType`.
constexpr const char* countFormats[] = {"left_format", "leftToday_format", "leftWeek_format", "leftMonth_format"};

TextTable texts() { return storeTexts("Offers"); }

// The part may be a label itself or hold one further down. Empty text hides the whole part, so a
// percentage of 0 takes its badge away too.
void write(const Node& option, const char* part, const std::string& text) {
  Node& node = *option.find(part);
  (node.get<Label>() ? node.get<Label>() : node.getInDescendants<Label>())->setText(text);
  node.setShown(!text.empty());
}

}  // namespace

void package_ItemViewUI::describe(ClassTable<package_ItemViewUI>& table) {
  table.field("options", &package_ItemViewUI::options_)
      .field("wait_obj", &package_ItemViewUI::wait_obj_)
      .field("view_obj", &package_ItemViewUI::view_obj_)
      .field("texture", &package_ItemViewUI::texture_)
      .field("countDown", &package_ItemViewUI::countDown_)
      .field("count_lab", &package_ItemViewUI::count_lab_)
      .field("countAndTimeOnlyOne", &package_ItemViewUI::countAndTimeOnlyOne_);
}

// Options and packages are paired by index: with 3 options and 2 packages nothing is written and
// the answer is false, while a fourth package would just not be shown.
bool package_ItemViewUI::Init(const StorePackageGroup& group, const std::function<void(const StorePackageData&)>& buy) {
  if (group.package_list.size() < options_.size()) return false;
  groupID = group.groupID;
  node().setName("offer_" + groupID);
  for (std::size_t i = 0; i < options_.size(); ++i) {
    const StorePackageData& package = group.package_list[i];
    showOption(*options_[i], package);
    Node& button = *options_[i]->find("buy_btn");
    // The new name has to come after showOption, which looks the button up as "buy_btn".
    button.setName("buy_" + package.ID);
    // Both are captured by value, so the button still has its package after the group list has
    // changed.
    button.get<Button>()->click.code = [buy, package] { buy(package); };
  }
  showLimits(group);
  return true;
}

void package_ItemViewUI::showOption(Node& option, const StorePackageData& package) const {
  const auto& [currency, price, originPrice, gold] = package.content;
  const double percent = package.viewInfo.percent;
  write(option, "gold_lab", goldText(gold));
  write(option, "buy_btn", priceText(currency, price));
  write(option, "percent_obj", percent > 0 ? texts().format("itemPercent_format", percent) : "");
  write(option, "originPrice_obj", originPrice > 0 ? priceText(currency, originPrice) : "");
}

void package_ItemViewUI::showLimits(const StorePackageGroup& group) {
  const int end = group.first().viewInfo.countDownTime, left = group.returnCanBuyCount();
  const auto repeatType = static_cast<std::size_t>(group.first().rule.repeatType);
  const bool haveCountDown = group.first().viewInfo.countDownType != 0;
  // A negative repeatType becomes a huge number in the unsigned cast, so it falls back to the
  // first format as a too large one does.
  count_lab_->setText(texts().format(countFormats[repeatType < std::size(countFormats) ? repeatType : 0], left));
  count_lab_->node().parent()->setShown(left > 0 && !(haveCountDown && countAndTimeOnlyOne_));
  countDown_->Install(texts().format("itemCountDown_format"), countDownUI::TYPE::HHMMSS);
  if (end < 1) return countDown_->TimesUp();
  countDown_->StartCount(end, [this] {
    for (const Ref<Node>& option : options_) option->getInDescendants<Button>()->setUsable(false);
  });
}

void package_ItemViewUI::setPicture(const PicturePtr& picture) {
  texture_->setPicture(picture);
  wait_obj_->hide();
  view_obj_->show();
}
