// A page of the profile that lists what a server has: a loading mark while it asks, then rows or a text that there are
// none. Its layout is "profile_list"; the owner puts its row into it under the name "item".
//
//   page.load([&] {
//     const auto present = [&](const auto& lines) { page.present(rows, lines.size(), fill); };
//     user().getGameHistory(page, page.ifStillWanted(present));
//   });
#pragma once

#include "engine/layouts/component_class.h"
#include "shell/ui/pooled_list.h"

class ListPage : public Component {
public:
  static void describe(ClassTable<ListPage>& table);

  // Shows the loading mark, and calls `fetch` once the page has come to rest.
  void load(std::function<void()> fetch);
  // An answer that does nothing if the page was closed or loaded again meanwhile.
  template <class Function> auto ifStillWanted(Function answer) {
    return [self = Ref(this), visit = visit_, answer = std::move(answer)](const auto&... arguments) {
      if (self && self->visit_ == visit) answer(arguments...);
    };
  }
  // A list that no server has told of is empty too; then the page asks to try again.
  template <class Row, class Fill>
  void present(PooledList<Row>& rows, std::size_t count, Fill fill, bool isKnown = true) {
    isEmpty_ = count == 0;
    setEmptyText(isKnown);
    reopen();
    rows.fill(*item_, count, fill);
  }
  // With the rows that it had last.
  void reopen();
  void close();

private:
  void show(bool isLoading);
  void setEmptyText(bool isKnown);

  Ref<Node> loading_obj_, empty_obj_, item_;
  Ref<ScrollView> sheet_;
  float delay_ = 0.3f;
  int visit_ = 0;
  bool isEmpty_ = true;
};
