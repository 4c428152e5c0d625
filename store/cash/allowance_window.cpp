#include "store/cash/allowance_window.h"

#include "engine/drawing/sprite.h"
#include "engine/text/label.h"
#include "models/store/store.h"
#include "shell/common/written.h"

void cashDetailItemUI::describe(ClassTable<cashDetailItemUI>& table) {
  table.field("isGet_obj", &cashDetailItemUI::isGet_obj_)
      .field("time_lab", &cashDetailItemUI::time_lab_)
      .field("pay_lab", &cashDetailItemUI::pay_lab_)
      .field("free_lab", &cashDetailItemUI::free_lab_)
      .field("now_lab", &cashDetailItemUI::now_lab_)
      .field("target_lab", &cashDetailItemUI::target_lab_)
      .field("progress_sli", &cashDetailItemUI::progress_sli_)
      .field("bg_name", &cashDetailItemUI::bg_name_);
}

void cashDetailItemUI::InitData(int index, const std::string& timeFormat,
                                const Store2CashDetail::DETAILRECORD& record) {
  node().get<Sprite>()->setPicture(bg_name_.at(static_cast<std::size_t>(index) % bg_name_.size()));
  time_lab_->setText(timeText(record.createdTime, timeFormat));
  pay_lab_->setText(goldText(record.payGold));
  free_lab_->setText(goldText(record.freeGold));
  now_lab_->setText(goldText(record.nowPoint));
  target_lab_->setText(goldText(record.targetPoint));
  progress_sli_->setFill(record.degree);
  isGet_obj_->setShown(record.isGet);
}

void cashDetailUI::describe(ClassTable<cashDetailUI>& table) {
  table.base<WindowBase>()
      .field("item_obj", &cashDetailUI::item_obj_)
      .field("loading_obj", &cashDetailUI::loading_obj_)
      .field("list_obj", &cashDetailUI::list_obj_)
      .field("empty_obj", &cashDetailUI::empty_obj_);
}

void cashDetailUI::Open() {
  WindowBase::Open();
  const auto detail = store().cashDetail;
  if (!detail) return present({});
  loading_obj_->show();
  list_obj_->hide();
  empty_obj_->hide();
  detail->getRecord(*this, [this, &loaded = *detail] { present(loaded.recordList); });
}

void cashDetailUI::present(const std::vector<Store2CashDetail::DETAILRECORD>& records) {
  loading_obj_->hide();
  list_obj_->show();
  empty_obj_->setShown(records.empty());
  rows_.fill(*item_obj_, records.size(), [&](cashDetailItemUI& row, int i) {
    row.InitData(i, texts().format("time_format"), records[static_cast<std::size_t>(i)]);
  });
}
