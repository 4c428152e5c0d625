/*
 * Reads the present page from the node that the scroll view holds centred and stores no index of
 * its own. Turning centres a neighbour, and step sets the arrows from the same reading, so a page
 * may be hidden or shown without telling the pager.
 */
#include "table_games/kit/table_pager.h"

#include "engine/widgets/centring.h"
#include "engine/widgets/scroll_view.h"

void TablePager::describe(ClassTable<TablePager>& table) {
  table.field("pages", &TablePager::pages_)
      .field("arrBtnL", &TablePager::arrBtnL_)
      .field("arrBtnR", &TablePager::arrBtnR_)
      .field("hidesArrowsAtEnds", &TablePager::hidesArrowsAtEnds_)
      .field("hidesLeftAtStart", &TablePager::hidesLeftAtStart_)
      .operation("clickNext", &TablePager::clickNext)
      .operation("clickPrev", &TablePager::clickPrev);
}

std::vector<Node*> TablePager::shownPages() const {
  std::vector<Node*> pages = pages_->node().children();
  std::erase_if(pages, [](const Node* page) { return !page->isShown(); });
  return pages;
}

int TablePager::nowPage() const {
  const std::vector<Node*> pages = shownPages();
  const auto found = std::ranges::find(pages, pages_->centred());
  // If no shown page is centred, the first one counts as the present page.
  return found == pages.end() ? 0 : static_cast<int>(found - pages.begin());
}

void TablePager::turn(int by) {
  const std::vector<Node*> pages = shownPages();
  const int count = static_cast<int>(pages.size());
  // Adding count keeps the sum from going below 0: of 3 pages, back from page 0 gives (0 - 1 + 3)
  // % 3 = 2. The check before it rules out a division by 0.
  if (count > 0) pages_->centre(*pages[static_cast<std::size_t>((nowPage() + by + count) % count)]);
}

void TablePager::step() {
  const bool hasSeveral = shownPages().size() > 1, isFirst = nowPage() == 0;
  arrBtnL_->setShown(hasSeveral && !((hidesArrowsAtEnds_ || hidesLeftAtStart_) && isFirst));
  arrBtnR_->setShown(hasSeveral && !(hidesArrowsAtEnds_ && !isFirst));
}
