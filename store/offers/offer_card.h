// The poster of an offer. Its layout has a node for each option that it shows, with the children "gold_lab", "buy_btn",
// "percent_obj" and "originPrice_obj".
#pragma once

#include "engine/drawing/picture.h"
#include "engine/layouts/component_class.h"
#include "models/store/package_group.h"

class Label;
class PictureView;
class countDownUI;

class package_ItemViewUI : public Component {
public:
  static void describe(ClassTable<package_ItemViewUI>& table);

  // False if the offer has fewer options than the layout.
  bool Init(const StorePackageGroup& group, const std::function<void(const StorePackageData&)>& buy);
  void setPicture(const PicturePtr& picture);  // until then it shows that it waits

  std::string groupID, pictureURL;

private:
  void showOption(Node& option, const StorePackageData& package) const;
  void showLimits(const StorePackageGroup& group);

  std::vector<Ref<Node>> options_;
  Ref<Node> wait_obj_, view_obj_;
  Ref<PictureView> texture_;
  Ref<countDownUI> countDown_;
  Ref<Label> count_lab_;
  bool countAndTimeOnlyOne_ = true;
};
