// The common window "package": a row of posters, of which one stands in the middle.
//
// The lobby's button opens it, and it comes by itself: so many times a day in the greeting, when the player closes the
// store, and when a game finds him without money. A card whose picture can't be had leaves the row.
#pragma once

#include <map>

#include "shell/common/greeter.h"
#include "shell/windows/window_base.h"
#include "store/offers/offer_card.h"

class Centring;
class OrderCheck;

class storePackageUI : public WindowBase, public Greeter {
public:
  static void describe(ClassTable<storePackageUI>& table);

  void Install() override;
  void Open() override;
  void Close() override;
  void greet(Step /*step*/, Next next) override { checkAutoOpen(std::move(next)); }
  void openIfAny();
  bool openBankrupt();

private:
  void checkAutoOpen(Next close);
  // `close` comes when the window has closed, or at once if it doesn't open.
  void Open2Target(const std::string& groupID, Next close = {});

  void buildCards(const std::string& targetID);
  void downloadNextPicture();
  void takePicture(const std::string& path, const PicturePtr& picture);
  void arrange(const std::string& targetID);
  std::string centredID() const;
  int nowTarget() const;
  void turnPage(int step);
  void checkPageBtn();

  void buyPackage(const StorePackageData& package);
  void buyCallback(int error, const JSON& reply);

  Ref<Centring> row_;
  Ref<Node> waiting_obj_, left_btn_, right_btn_;
  Ref<OrderCheck> check_;

  std::vector<Ref<package_ItemViewUI>> cards_;  // those in the row
  std::map<std::string, PicturePtr> pictures_;  // by path
  bool isDownloading_ = false;
  LoadingGuard ordering_;
  Next closeEvent_;
};
