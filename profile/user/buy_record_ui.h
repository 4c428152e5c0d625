// The profile's page of purchases and cash-outs. A row follows when the store hears of a new state.
#pragma once

#include "models/store/store.h"
#include "profile/list_page.h"

class Label;

class userBuyRecordItemUI : public Component {
public:
  static void describe(ClassTable<userBuyRecordItemUI>& table);

  void InitData(int index, const Store::RECORD& record);
  void UpdateData(const Store::RECORD& record);
  std::string txnID;

private:
  Ref<Label> time_lab_, type_lab_, channel_lab_, channelID_lab_, cash_lab_, gold_lab_, state_lab_, id_lab_;
  std::vector<Colour> stateColours_;  // by the record's state
};

class userBuyRecordUI : public Component {
public:
  static void describe(ClassTable<userBuyRecordUI>& table);

  void Install();
  void Open();
  void Close();
  void updateData(const Store::RECORD& record);
  void clickService();

private:
  void present(std::vector<Store::RECORD> records, bool isKnown);

  Ref<ListPage> page_;
  PooledList<userBuyRecordItemUI> pool_;
  std::vector<Ref<userBuyRecordItemUI>> rows_;
};
