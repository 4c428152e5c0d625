/*
 * Checks the two debug consoles of the samples: what they keep, filter, show and save, how they
 * follow the newest line, and how the small window is dragged. Lines come either from the
 * program's log, on whatever thread, or straight through HandleLog(). The tests read the kept
 * lines with logs() and the visible ones with shown(), which lets time pass first. Logged lines
 * are looked for after a frame. The clock is set to a fixed moment, so time stamps and folder
 * names can be written out.
 */
#include "shell/console/debug_console.h"

#include "engine/base/places.h"
#include "engine/drawing/screen.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/touches.h"
#include "practice/files.h"
#include "tests/showroom/showroom_test.h"

#include <fstream>
#include <thread>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using Kind = LogConsole::Kind;
using Filter = LogConsole::Filter;

namespace {

// The samples have one console of each kind.
struct ConsoleTest : ShowroomTest {
  Node& page() {
    engine.content().load("samples", sourceFolder() / "showroom/content/samples");
    engine.clock().setCalendar(1'767'279'845, 3600);  // 1 January 2026, 16:04:05 on this device
    return loadLayout(engine.stage().scene(), "console", "samples");
  }

  // What stands on the screen, from the top down.
  std::vector<std::string> shown(const LogConsole& console) {
    pass(1.5);
    // The key is the negated height, so the map sorts from the top down: a row at 10 has the key
    // -10 and comes before one at -20 with the key 20.
    std::map<float, std::string> rows;
    for (Node* row : console.node().findDescendant("lines")->children()) {
      if (row->isActive()) rows[-row->y()] = row->get<Label>()->text();
    }
    std::vector<std::string> texts;
    for (const auto& [_, text] : rows) texts.push_back(text);
    return texts;
  }

  // The order matters: the page is built first, and the two consoles are then looked up in it.
  Node& samples = page();
  LogConsole& plain = *samples.getInDescendants<plain_console::DebugConsole>();
  timed_console::DebugConsole& timed = *samples.getInDescendants<timed_console::DebugConsole>();
};

TEST_F(ConsoleTest, KeepsTheNewestLinesOfAllThreadsAndLooksAtTheNewestThousand) {
  samples.hide();
  logError("too old");
  // Three threads write 12 000 lines, more than the 10 000 kept, so the error logged before them
  // must have dropped out. The console collects them although its page is hidden.
  std::vector<std::thread> threads;
  for (int i = 0; i < 3; ++i) {
    threads.emplace_back([] {
      for (int line = 0; line < 4000; ++line) logInfo("line");
    });
  }
  for (std::thread& thread : threads) thread.join();
  engine.frame(0);
  EXPECT_EQ(timed.logs().size(), 10'000u);
  EXPECT_EQ(timed.logs().front().value, "line");

  samples.show();
  timed.setOpen(true);
  timed.setFilter(Filter::Error);
  // With 999 lines after it the error is the thousandth from the end and still found. With 1000 it
  // is one too far back, though it is still kept.
  for (const int older : {999, 1000}) {
    timed.HandleLog("old", "", Kind::Error);
    for (int line = 0; line < older; ++line) timed.HandleLog("line", "", Kind::Log);
    EXPECT_EQ(shown(timed).size(), older == 999 ? 1u : 0u);
  }
}

TEST_F(ConsoleTest, EachConsoleHasItsFiltersAndItsTime) {
  for (LogConsole* console : {&plain, static_cast<LogConsole*>(&timed)}) {
    console->setOpen(true);
    for (const auto& [text, kind] : {std::pair("error", Kind::Error), std::pair("assert", Kind::Assert),
                                     std::pair("warning", Kind::Warning), std::pair("log", Kind::Log),
                                     std::pair("exception", Kind::Exception)})
      console->HandleLog(text, "a stack trace", kind);
  }
  // The device's 16:04:05 is written on a twelve-hour clock, without a mark for the afternoon.
  const std::string date = "01-01 04:04:05 # ", time = "04:04:05 : ";
  EXPECT_THAT(shown(plain), ElementsAre(date + "error", date + "assert", date + "warning", date + "log",
                                        date + "exception"));
  EXPECT_THAT(shown(timed), ElementsAre(time + "error", time + "assert", time + "warning", time + "log",
                                        time + "exception"));
  timed.setShowtime(false);
  // The consoles differ in one filter: Error includes asserts in the timed one but not in the
  // plain one. Exceptions count as errors in both.
  const std::tuple<Filter, std::vector<std::string>, std::vector<std::string>> cases[] = {
      {Filter::Log, {date + "log"}, {"log"}},
      {Filter::Warning, {date + "warning"}, {"warning"}},
      {Filter::Error, {date + "error", date + "exception"}, {"error", "assert", "exception"}}};
  for (const auto& [filter, inPlain, inTimed] : cases) {
    plain.setFilter(filter);
    timed.setFilter(filter);
    EXPECT_EQ(shown(plain), inPlain);
    EXPECT_EQ(shown(timed), inTimed);
  }
  // A second page is built here, so its console can know the setting only from what was stored.
  EXPECT_FALSE(page().getInDescendants<timed_console::DebugConsole>()->showtime()) << "the device remembers it";
}

TEST_F(ConsoleTest, SavesItsLinesByKind) {
  const auto folder = data.path / "2026-01-01_04-04-05";
  // A console without lines still writes all three files, each of them empty.
  plain.Save();
  for (const char* file : {"log.txt", "warning.txt", "error.txt"}) {
    EXPECT_EQ(practice::readFile(folder / file), "");
  }
  // Each text is the number of its kind, so the files show how kinds are sorted: asserts and
  // exceptions go to error.txt. The clock hasn't moved, so this save replaces the empty files in
  // the same folder.
  for (const Kind kind : {Kind::Error, Kind::Assert, Kind::Warning, Kind::Log, Kind::Exception, Kind::Log})
    timed.HandleLog(std::to_string(static_cast<int>(kind)), "", kind);
  timed.Save();
  EXPECT_EQ(practice::readFile(folder / "log.txt"), "3\n3\n");
  EXPECT_EQ(practice::readFile(folder / "warning.txt"), "2\n");
  EXPECT_EQ(practice::readFile(folder / "error.txt"), "0\n1\n4\n");
  engine.frame(0);
  EXPECT_EQ(timed.logs().back().value, "File Save " + folder.string());
}

TEST_F(ConsoleTest, TellsWhyItCannotSave) {
  const auto folder = data.path / "2026-01-01_04-04-05";
  // A folder in the place of one file makes just that file fail.
  std::filesystem::create_directories(folder / "warning.txt");
  timed.Save();
  EXPECT_THAT(warnings, ElementsAre(HasSubstr("warning.txt can't be written: Is a directory")));
  EXPECT_TRUE(practice::readFile(folder / "error.txt")) << "the others are saved";
  warnings.clear();
  std::filesystem::remove_all(folder);
  // Now a file stands where the folder should be, so nothing can be saved, and one warning tells
  // it for all three files.
  std::ofstream(folder) << "in the way";
  timed.Save();
  EXPECT_THAT(warnings, ElementsAre(HasSubstr("can't be saved")));
  engine.frame(0);
  // Neither save may report success, not even the first, which wrote some of its files.
  for (const LogConsole::Log& line : timed.logs()) EXPECT_THAT(line.value, Not(HasSubstr("File Save")));
}

TEST_F(ConsoleTest, FollowsTheNewestLineUntilSomebodyReadsAnother) {
  timed.setShowtime(false);
  timed.setOpen(true);
  // The counter lives in the lambda and runs on from call to call: 0 to 1499, then to 1509, then
  // to 1609.
  auto write = [this, line = 0](int count) mutable {
    for (const int end = line + count; line < end; ++line) timed.HandleLog(std::to_string(line), "", Kind::Log);
  };
  write(1500);
  EXPECT_EQ(shown(timed).back(), "1499");
  write(10);
  EXPECT_EQ(shown(timed).back(), "1509");
  auto& view = *timed.node().findDescendant("lines_view")->get<ScrollView>();
  // Scrolls back to older lines. From here on new lines must not move what is being read.
  view.setOffset(view.offset() - 5000);
  const auto read = shown(timed);
  write(100);
  EXPECT_EQ(shown(timed), read);
}

TEST_F(ConsoleTest, ShowsTheBeginningOfEndlessLinesAndSurvivesBrokenText) {
  timed.setOpen(true);
  // More than three million characters without a break; the text has to be split into rows.
  timed.HandleLog(std::string(3 << 20, 'x'), "", Kind::Log);
  EXPECT_GT(shown(timed).size(), 10u);
  // The first two bytes never occur in UTF-8, and the last two begin a character of three bytes
  // that is cut off.
  timed.HandleLog("\xff\xfe broken \xe9\xbb", "", Kind::Error);
  EXPECT_THAT(shown(timed).back(), HasSubstr("broken"));
}

TEST_F(ConsoleTest, TheSmallWindowCanBeDraggedButNotOffTheScreen) {
  Node& window = *plain.node().find("open_btn");
  // A frame follows each step, so that press, move and release are handled one after the other.
  const auto drag = [&](Vec2 to) {
    const Vec2 from = window.placement().origin.flat();
    engine.touches().press(0, engine.screen().toWindow(from));
    engine.frame(0.02);
    engine.touches().move(0, engine.screen().toWindow(to));
    engine.frame(0.02);
    engine.touches().release(0, engine.screen().toWindow(to));
    engine.frame(0.02);
    return window.placement().origin.flat();
  };
  const auto isDragged = [&](Vec2 to, Vec2 place) {  // to the pixel: what is pressed is drawn a little smaller
    const Vec2 now = drag(to);
    return std::abs(now.x - place.x) < 1 && std::abs(now.y - place.y) < 1;
  };
  pass(0.1);
  EXPECT_TRUE(isDragged({100, 50}, {100, 50}));
  // The target lies beyond the edge, so x stops at 590 while y is followed.
  EXPECT_TRUE(isDragged({2000, 50}, {590, 50}));
  // A drag that ends on the button is no click and must not open the console.
  EXPECT_FALSE(plain.open());
}

}  // namespace
