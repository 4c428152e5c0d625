// The common window "delSlotUI": the slot games that lie on the device, with their sizes, to be deleted one by one.
#pragma once

#include <map>

#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Label;
class ListPage;
class ProgressBar;
class Sprite;

class settingDelSlotItemUI : public Component {
public:
  static void describe(ClassTable<settingDelSlotItemUI>& table);

  void Init(const std::string& gameID, const std::string& size, std::function<void()> del_action);
  void clickDel() { del_action_(); }

private:
  Ref<Sprite> texture_;
  Ref<Label> name_lab_, size_lab_;
  std::function<void()> del_action_;
};

class settingDelSlotUI : public WindowBase {
public:
  using Sizes = std::map<std::string, float>;  // in MiB

  static void describe(ClassTable<settingDelSlotUI>& table);

  // Adds up the bundles, named "GAME/BUNDLE", of each slot game but the one that comes with the client.
  static Sizes sizesByGame(const Sizes& bundles, const std::string& defaultGameID);

  void Open() override;
  void Close() override;

private:
  void InitData();
  void checkDeleteSlot(const std::string& gameID);
  void doDeleteSlot(const std::string& gameID);

  Ref<ListPage> list_;
  Ref<Node> deletePanel_;
  Ref<ProgressBar> delete_sli_;
  Ref<Label> delete_lab_;
  PooledList<settingDelSlotItemUI> rows_;
  Call deleting_;
};
