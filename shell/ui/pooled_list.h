// The rows of a list window: copies of one hidden template, laid out below each other.
//
//   PooledList<MailRow> rows;
//   rows.fill(*item_obj, mails.size(), [&](MailRow& row, int i) { row.show(mails[i]); });
//
// Rows are made when they are first needed and used again each time the list is filled. If the template stands in a
// grid it is laid out anew, and a scroll view around it goes back to its start unless `keepsPlace` is set.
#pragma once

#include "engine/widgets/grid.h"
#include "engine/widgets/scroll_view.h"
#include "shell/ui/entity_pool.h"

template <class Row>
class PooledList {
public:
  bool keepsPlace = false;

  void fill(Node& row_template, std::size_t count, const std::function<void(Row&, int)>& fillRow) {
    if (pool_.size() == 0) pool_ = EntityPool<Row>(row_template, 2, true);
    pool_.PushAll([](Row& row) { row.node().hide(); });
    for (int i = 0; i < static_cast<int>(count); ++i) {
      Row& row = *pool_.Pull();
      row.node().show();
      fillRow(row, i);
    }
    if (auto* grid = row_template.parent()->get<Grid>()) grid->layOut();
    if (auto* scroll = row_template.getInParents<ScrollView>(); scroll && !keepsPlace) scroll->toStart();
  }

private:
  EntityPool<Row> pool_;
};
