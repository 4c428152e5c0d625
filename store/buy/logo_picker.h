// Tiles with the logos of banks or card issuers, of which one is chosen: in a page, or in a window of their own.
//
//   picker->fill(logosOf(gateway.bank_list), code);   …   picker->chosen()
#pragma once

#include "models/store/gateway.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class Sprite;

struct Logo {
  std::string code, name;
  std::string picture, chosenPicture;
};
// Those of the banks that have one: the table "Store" names its picture under the bank's code.
std::vector<Logo> logosOf(const std::vector<BANK>& banks);
std::string logoOf(const std::string& code);  // empty if there is none

class LogoTile : public Component {
public:
  static void describe(ClassTable<LogoTile>& table);
  void show(const Logo& logo, bool isChosen, std::function<void()> click);

private:
  Ref<Node> target_obj_;
  Ref<Sprite> logo_spr_;
  Ref<Label> name_lab_;
};

class LogoPicker : public Component {
public:
  static void describe(ClassTable<LogoPicker>& table);

  // With a code that none of them has, nothing is chosen.
  void fill(std::vector<Logo> logos, const std::string& chosenCode);
  const Logo* chosen() const;

private:
  void showTiles();

  Ref<Node> tile_;
  PooledList<LogoTile> tiles_;
  std::vector<Logo> logos_;
  std::string code_;
};

class LogoChooser : public WindowBase {
public:
  static void describe(ClassTable<LogoChooser>& table);

  // `next` comes only when the player agrees to a bank.
  void OpenChooseBank(const Tracked& owner, const std::vector<BANK>& banks, const std::string& chosenCode,
                      std::function<void(const std::string& code)> next);

private:
  void clickOK();

  Ref<LogoPicker> picker_;
  Hook<void(const std::string&)> next_;
};
