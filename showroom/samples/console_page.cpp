/*
 * Writes sample lines to the log from the page's buttons: one for each of three levels, a long one
 * in several scripts with JSON at its end, a run of a thousand, and one from a second thread.
 */
#include "showroom/samples/console_page.h"

#include "engine/base/log.h"

#include <thread>

void ConsolePage::describe(ClassTable<ConsolePage>& table) {
  table.operation("message", &ConsolePage::message)
      .operation("warning", &ConsolePage::warning)
      .operation("error", &ConsolePage::error)
      .operation("longText", &ConsolePage::longText)
      .operation("thousand", &ConsolePage::thousand)
      .operation("fromThread", &ConsolePage::fromThread);
}

void ConsolePage::message() { logInfo("a sample of a message"); }
void ConsolePage::warning() { logWarning("a sample of a warning"); }
void ConsolePage::error() { logError("a sample of an error"); }

void ConsolePage::longText() {
  logInfo("a long line: 黃金時代的輪盤再次轉動。 The reels of the golden age turn once more. Thời đại hoàng kim lại quay. "
          "วงล้อแห่งยุคทองหมุนอีกครั้ง កង់នៃយុគសម័យមាសវិលម្តងទៀត {\"gameID\":\"1005\",\"bet\":[1,2,5,10,20,50]}");
}

void ConsolePage::thousand() {
  for (int line = 1; line <= 1000; ++line) logInfo("line ", line, " of a thousand");
}

void ConsolePage::fromThread() {
  // join() is needed: a thread object that is destroyed while joinable ends the program. The
  // button's call waits here until the line is logged.
  std::thread([] { logInfo("a message from another thread"); }).join();
}
