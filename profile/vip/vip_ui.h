// The common window "vip": the player's level and what the next one takes, above a table with a column for each level.
//
// Its three pages come from the operator's "VipData.json": privileges, the programme of points, and offers. The last
// has a tab only if there are offers for this platform.
#pragma once

#include "session/json/json.h"
#include "shell/ui/pooled_list.h"
#include "shell/windows/window_base.h"

class Button;
class Label;
class ListPage;
class VipShield;
class listBtnItemUI;

// A row of any page: {"title", "count", "value": [one for each level], "explan_title", "explan"}.
class VipRow : public Component {
public:
  static void describe(ClassTable<VipRow>& table);

  void Init(int idx, const JSON& entry);
  void ClickButton();  // explains it

private:
  Ref<Label> title_lab_;
  std::vector<Ref<Label>> vipValue_lab_;
  Ref<Node> explain_obj_;
  JSON entry_;
};

class VipUI : public WindowBase {
public:
  enum Page { PRIVILEGE, PROGRAM, SALE };

  static void describe(ClassTable<VipUI>& table);

  void Open() override;
  void Close() override;

private:
  void SetVIP();
  void Init(int page);

  Ref<VipShield> nowVip_spr_, nextVip_spr_;
  Ref<Label> nowVip_lab_, nextVip_lab_, payPointTitle_lab_, betPointTitle_lab_, payPoint_lab_, betPoint_lab_, star_lab_;
  std::vector<Ref<listBtnItemUI>> tabs_;
  std::vector<Ref<Node>> vipFrame_obj_;
  Ref<ListPage> table_;
  PooledList<VipRow> rows_;
};
