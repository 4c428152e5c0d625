/*
 * Plays a written test against the running client: the constructor splits the text into steps, and
 * play, a routine of the engine, performs them one after the other across frames. Steps that need
 * something wait for it with within, and touches go through the same Touches as a real finger. A
 * failure ends the script; mere complaints, such as flaws or errors in the log, let it go on, but
 * both make the final status 1. Rough weather lengthens the waiting and may take away the focus
 * while a step only watches.
 */
#include "engine/script/script.h"

#include "engine/device/device.h"
#include "engine/drawing/image.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/data.h"
#include "engine/nodes/node.h"
#include "engine/script/flaws.h"
#include "engine/script/sight.h"
#include "engine/time/clock.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"

#include <fstream>
#include <iostream>
#include <sstream>

namespace {

// Counted down by real frame time. The last one is added to the others in within.
constexpr double shortWait = 3, longWait = 20, moreInRoughWeather = 60;

// Takes the first word off a text.
std::string takeWord(std::string& text) {
  // "see title  20" gives "see" and leaves "title  20". An empty text gives an empty word.
  std::istringstream stream(text);
  std::string word, rest;
  stream >> word >> std::ws;
  std::getline(stream, rest);
  text = rest;
  return word;
}

bool isAmong(const std::string& verb, std::initializer_list<const char*> verbs) {
  return std::ranges::find(verbs, verb) != verbs.end();
}
bool waits(const std::string& verb) { return isAmong(verb, {"wait", "see", "gone", "expect"}); }
bool touchesNode(const std::string& verb) { return isAmong(verb, {"tap", "poke", "hold", "drag", "type"}); }
bool watches(const std::string& verb) { return isAmong(verb, {"moves", "rests"}); }

// A finger would miss what is still sliding or growing into its place. What never rests is touched all the same.
Routine comesToRest(std::string name) {
  // The node is looked up by its name in each frame, as it may go in between. The first look has
  // nothing to compare with, so a node at rest takes three looks, and after one second the waiting
  // ends anyway.
  std::optional<Vec2> before;
  int stillFrames = 0;  // one is not enough: a motion begins in the frame after its cause
  for (double left = 1; left > 0 && stillFrames < 2; left -= engine().clock().realFrameTime()) {
    const Node* node = shownNode(name);
    if (!node) co_return;
    stillFrames = std::exchange(before, middleOf(*node)) == middleOf(*node) ? stillFrames + 1 : 0;
    if (stillFrames < 2) co_await nextFrame();
  }
}

// "120 -40" gives 120 and -40. A number that is missing or can't be read counts as 0.
Vec2 wayOf(const std::string& text) {
  const auto words = splitWords(text);
  const auto number = [&](std::size_t place) {
    return static_cast<float>(place < words.size() ? parseNumber(words[place]).value_or(0) : 0);
  };
  return {number(0), number(1)};
}

// A finger comes down, stays, moves and leaves.
Routine stroke(Vec2 from, double stays, Vec2 way) {
  Touches& touches = engine().touches();
  const Screen& screen = engine().screen();
  touches.press(Touches::mouse, screen.toWindow(from));
  co_await nextFrame();
  if (stays > 0) co_await seconds(stays);
  constexpr int moves = 10;
  // A way of 100 is covered in ten moves of 10, one in each frame. A tap has no way and skips
  // this.
  for (int i = 1; i <= moves && way != Vec2{}; ++i) {
    touches.move(Touches::mouse, screen.toWindow(from + way * (static_cast<float>(i) / moves)));
    co_await nextFrame();
  }
  touches.release(Touches::mouse, screen.toWindow(from + way));
  co_await nextFrame();
}

}  // namespace

Script::Script(std::string name, const std::string& text) : name_(std::move(name)) {
  std::istringstream lines(text);
  int number = 0, paragraph = 1;
  for (std::string line; std::getline(lines, line);) {
    // Comments and blank lines count too, so that complaints name the line as an editor shows it.
    ++number;
    // Paragraphs are only compared for being the same, so several blank lines in a row do no harm.
    if (line.empty()) ++paragraph;
    Step step{number, paragraph, takeWord(line), "", ""};
    if (step.verb.empty() || step.verb.starts_with('#')) continue;
    // With these verbs the second word names a node. For the others, all that follows the verb is
    // the rest.
    if (waits(step.verb) || touchesNode(step.verb) || watches(step.verb)) step.node = takeWord(line);
    step.rest = line;
    steps_.push_back(std::move(step));
  }
  // A fixed seed: roam draws the same numbers in each run.
  chance_.seed(1);
}

void Script::prepareFor(const Weather& weather, std::vector<std::string> buttons) {
  weather_ = weather;
  buttonsInTheWay_ = std::move(buttons);
}

void Script::start() { engine().routines().run(*this, play()); }

int Script::statusAfterQuit() {
  // Quitting is fine after the end, before the first step, during the last one, and while roaming,
  // where a touch may happen to hit a button that quits. A script without steps has no current_,
  // which is asked before steps_.back() could be called on an empty list.
  const bool mayQuit = ended_ || !current_ || current_ == &steps_.back() || current_->verb == "roam";
  if (!mayQuit) complain("the client has quit");
  return complaints_.empty() ? 0 : 1;
}

Routine Script::play() {
  for (const Step& step : steps_) {
    // Set by await when something did not show up in rough weather: the rest of its paragraph is
    // left out.
    if (step.paragraph == missed_) continue;
    current_ = &step;
    std::cout << step.verb << (step.node.empty() ? "" : " ") << step.node << (step.rest.empty() ? "" : " ") << step.rest
              << std::endl;
    // Only the eye can do its part from afar.
    if (!waits(step.verb) && step.verb != "sleep") comeBack();
    else if (const double absence = weather_.absence(); absence > 0) engine().routines().run(*this, stayAway(absence));
    co_await run(step);
    // After each step, so an `error` step has to stand before the step that causes the error.
    tellErrors();
    if (failed_) break;
  }
  if (!failed_ && current_) co_await checkLast();
  ended_ = true;
  ended(complaints_.empty() ? 0 : 1);
}

Routine Script::stayAway(double absence) {
  // One absence at a time: a second one that starts meanwhile ends at once.
  if (std::exchange(isAway_, true)) co_return;
  engine().setFocus(false);
  co_await seconds(absence);
  comeBack();
}

void Script::comeBack() {
  // Does nothing when the focus is already back, so both a step that acts and the end of an
  // absence may call it.
  if (std::exchange(isAway_, false)) engine().setFocus(true);
}

// Gives the first of the listed buttons that a finger could reach now, or null.
const Node* Script::buttonInTheWay() const {
  for (const std::string& name : buttonsInTheWay_) {
    const Node* button = shownNode(name);
    if (!button) continue;
    if (whatBlocks(*button).empty()) return button;
    const TouchArea* above = engine().touches().areaAt(middleOf(*button));  // that of a message over this one
    if (above && above->node().path().ends_with(name)) return &above->node();
  }
  return nullptr;
}

// Until it holds, but no longer than that.
Routine Script::within(double patience, const std::function<bool()>& holds) {
  // Keeps only a reference to `holds`, which has to live as long as the waiting. What holds
  // already costs no frame.
  if (!weather_.isFair()) patience += moreInRoughWeather;
  for (double messageStays = 0; !holds() && patience > 0;) {
    co_await nextFrame();
    const double passed = engine().clock().realFrameTime();
    patience -= passed;
    const Node* button = buttonInTheWay();
    // Starts again from 0 whenever no button is there, so a message that goes away within five
    // seconds is left alone. After that its button is tapped, and the count begins anew in case
    // another message follows.
    messageStays = button ? messageStays + passed : 0;
    if (messageStays < 5) continue;
    messageStays = 0;
    co_await stroke(middleOf(*button), 0, Vec2{});
  }
}

Routine Script::run(const Step& step) {
  if (waits(step.verb)) {
    co_await await(step);
  } else if (touchesNode(step.verb)) {
    co_await touch(step);
  } else if (watches(step.verb)) {
    co_await watch(step);
  } else if (step.verb == "key") {
    const auto key = keyNamed(step.rest);
    if (key) engine().touches().key({*key});
    else fail("no key has that name");
    // Gives the client a frame to respond before the next step.
    co_await nextFrame();
  } else if (step.verb == "roam") {
    co_await roam(static_cast<int>(parseNumber(step.rest).value_or(10)));
  } else if (step.verb == "sleep") {
    co_await seconds(parseNumber(step.rest).value_or(0));
  } else if (step.verb == "shot") {
    shoot(step.rest);
  } else if (step.verb == "error") {
    // An empty text is found in every error, so a step without one counts as failed.
    if (step.rest.empty()) fail("it does not say which error");
    announced_.push_back(step.rest);
  } else if (ownSteps.contains(step.verb)) {
    // The steps that a client adds get the whole rest of the line, and false from them means
    // failure. They are asked for after the verbs above, so they can't replace those.
    if (!ownSteps[step.verb](step.rest)) fail("it was refused");
  } else if (step.verb == "network") {
    if (step.rest == "on") engine().device().setNetwork(std::nullopt);
    else engine().device().setNetwork(false);
  } else if (step.verb != "say") {
    // `say` passes without doing anything, as play has already printed it.
    fail("no step has that name");
  }
}

Routine Script::await(const Step& step) {
  const bool expects = step.verb == "expect";
  std::vector<std::string> texts{step.rest};
  // "@key" stands for all texts of that key, and any one of them will do.
  if (expects && step.rest.starts_with('@')) texts = textsOf(step.rest.substr(1));
  if (texts.empty()) co_return fail("no text has that key");

  const std::function<bool()> holds = [&] {
    const Node* node = shownNode(step.node);
    // `wait` and `see` hold while the node is shown, `gone` while it is not. It is looked up anew
    // each time.
    if (!expects) return (node != nullptr) == (step.verb != "gone");
    return node && std::ranges::any_of(texts, [&](const std::string& text) { return holdsText(*node, text); });
  };
  // "see title 5" waits 5, "see title" 20. After `expect` the rest is the text itself, so its
  // patience is fixed.
  const double patience = expects ? shortWait : parseNumber(step.rest).value_or(longWait);
  co_await within(patience, holds);
  if (holds()) co_return;
  // In rough weather only `see` is forgiven. The other verbs fail there as well.
  if (step.verb == "see" && !weather_.isFair()) missed_ = step.paragraph;
  else fail(expects ? "it does not hold that text" : "it did not happen");
}

Routine Script::touch(const Step& step) {
  const bool isBlind = step.verb == "poke";
  // Gives the reason why the node can't be touched, or nothing when it can. `poke` only asks that
  // it is shown and does not care what lies above it.
  const auto obstacle = [&]() -> std::string {
    const Node* node = shownNode(step.node);
    return !node ? "no such node is shown" : isBlind ? "" : whatBlocks(*node);
  };
  const std::function<bool()> isFree = [&] { return obstacle().empty(); };
  if (!isBlind) {
    co_await within(shortWait, isFree);
    if (const Node* node = shownNode(step.node)) scrollIntoView(*node);
    co_await comesToRest(step.node);
    // Asked again, because scrolling and the time until it rests may have brought something over
    // the node or taken it away.
    co_await within(shortWait, isFree);
  }
  if (!isFree()) co_return fail(obstacle());

  const double stays = step.verb == "hold" ? parseNumber(step.rest).value_or(1) : 0;
  const Vec2 way = step.verb == "drag" ? wayOf(step.rest) : Vec2{};
  // No frame passes after isFree, so the node is still there.
  co_await stroke(middleOf(*shownNode(step.node)), stays, way);
  if (step.verb == "type") {
    // The tap comes first, so that the text goes to the field it has chosen.
    engine().touches().type(step.rest);
    co_await nextFrame();
  }
}

Routine Script::watch(const Step& step) {
  const Node* node = shownNode(step.node);
  if (!node) co_return fail("no such node is shown");
  // Taken once: the looks compare the same area even when the node itself leaves it.
  const Rect place = boundsOf(node->bounds(), node->placement());
  bool hasMoved = false;
  // What moves only after an answer may take as long as that.
  constexpr double oneLook = 0.3;
  // One look decides for `rests`, and for `moves` in fair weather. In rough weather `moves` gets
  // up to 200 looks, 60 / 0.3, and ends with the first change.
  double patience = step.verb == "moves" && !weather_.isFair() ? moreInRoughWeather : oneLook;
  for (; patience > 0 && !hasMoved; patience -= oneLook) {
    const Image before = lookAt(place);
    co_await seconds(oneLook);
    hasMoved = lookAt(place).pixels != before.pixels;
  }
  if (hasMoved != (step.verb == "moves")) fail(hasMoved ? "it has moved" : "it stands still");
}

Routine Script::roam(int count) {
  const std::function<bool()> canTouch = [] { return !placesToTouch().empty(); };
  const Vec2 nowhere;
  for (int i = 0; i < count; ++i) {
    co_await within(3 * longWait, canTouch);
    // Asked again after the waiting, which may have ended for lack of patience.
    const std::vector<Vec2> places = placesToTouch();
    if (places.empty()) co_return fail("for a long while nothing could be touched");
    const Vec2 place = places[static_cast<std::size_t>(chance_.whole(0, static_cast<int>(places.size())))];
    co_await stroke(place, 0, nowhere);
    co_await seconds(chance_.real(0, 0.8));
  }
}

Routine Script::checkLast() {
  // lastCheck gives what is wrong, or nothing. It may take a while to come right, so it is asked
  // in each frame.
  const std::function<bool()> isRight = [this] { return lastCheck().empty(); };
  co_await within(longWait, isRight);
  if (!isRight()) fail(lastCheck());
  // Errors may have come in while this was waiting, after the last step had told its own.
  tellErrors();
}

void Script::shoot(const std::string& file) {
  std::ofstream stream(file, std::ios::binary);
  const Image picture = engine().screen().capture();
  if (!(stream << writePng(engine().screen().isUpright() ? turned(picture, 3) : picture))) fail("the picture can't be saved");
  // Flaws are complaints, not failures: the script goes on and may find more at the next shot.
  for (const std::string& flaw : findFlaws()) complain(flaw);
}

// Only stores the text, under the lock. Complaining is left to tellErrors, since complain uses
// current_ and complaints_ without a lock.
void Script::hear(LogLevel level, const std::string& text) {
  const std::scoped_lock lock(errorsLock_);
  if (level == LogLevel::Error) errors_.push_back(text);
}

void Script::tellErrors() {
  const std::scoped_lock lock(errorsLock_);
  // Empties the list, so no error is taken up twice. complain runs while the lock is held and must
  // therefore not log anything: hear would ask for the same lock.
  for (const std::string& error : std::exchange(errors_, {})) {
    const auto isThis = [&](const std::string& text) { return error.find(text) != error.npos; };
    if (std::ranges::none_of(announced_, isThis)) complain("an error in the log: " + error);
  }
}

// Each thing is told once.
void Script::complain(const std::string& what) {
  // Needs a current step, for its line. What comes up again later stays with the line where it was
  // first told.
  if (complaints_.insert(what).second) std::cout << name_ << ":" << current_->line << ": failed: " << what << std::endl;
}

void Script::fail(const std::string& why) {
  // Only the first failure counts. It makes play stop after this step, and the picture shows the
  // screen at this moment.
  if (std::exchange(failed_, true)) return;
  complain(why);
  std::ofstream(name_ + "-failed.png", std::ios::binary) << writePng(engine().screen().capture());
}
