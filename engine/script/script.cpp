#include "engine/script/script.h"

#include "engine/device/device.h"
#include "engine/drawing/image.h"
#include "engine/drawing/screen.h"
#include "engine/engine.h"
#include "engine/layouts/data.h"
#include "engine/nodes/stage.h"
#include "engine/text/label.h"
#include "engine/time/clock.h"
#include "engine/widgets/touch_area.h"
#include "engine/widgets/touches.h"

#include <fstream>
#include <iostream>
#include <sstream>

namespace {

// Where a path leads from here, by way of shown nodes only: a hidden template may have the names of its copies.
Node* shownAt(Node& from, std::string_view path) {
  if (path.empty()) return &from;
  const auto slash = std::min(path.find('/'), path.size());
  const auto rest = path.substr(std::min(slash + 1, path.size()));
  for (Node* child : from.children()) {
    if (!child->isActive() || child->name() != path.substr(0, slash)) continue;
    if (Node* found = shownAt(*child, rest)) return found;
  }
  return nullptr;
}

// The first shown node of that name, or at the end of that path.
Node* shownNode(Node& below, const std::string& name) {
  if (Node* found = shownAt(below, name)) return found;
  for (Node* child : below.children()) {
    Node* deeper = child->isActive() ? shownNode(*child, name) : nullptr;
    if (deeper) return deeper;
  }
  return nullptr;
}

Node* shownNode(const std::string& name) { return shownNode(engine().stage().root(), name); }

bool isInside(const Node* node, const Node& outer) {
  while (node && node != &outer) node = node->parent();
  return node;
}

bool holdsText(const Node& node, const std::string& text) {
  const Label* label = node.get<Label>();
  if (label && node.isActive() && label->text().find(text) != std::string::npos) return true;
  const auto children = node.children();
  return std::any_of(children.begin(), children.end(), [&](const Node* child) { return holdsText(*child, text); });
}

// Takes the first word off a text.
std::string takeWord(std::string& text) {
  std::istringstream stream(text);
  std::string word, rest;
  stream >> word >> std::ws;
  std::getline(stream, rest);
  text = rest;
  return word;
}

bool namesNode(const std::string& verb) {
  static constexpr const char* verbs[] = {"wait", "gone", "tap", "hold", "drag", "type", "expect"};
  return std::find(std::begin(verbs), std::end(verbs), verb) != std::end(verbs);
}

}  // namespace

Script::Script(std::string name, const std::string& text) : name_(std::move(name)) {
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    Step step{number, takeWord(line), "", ""};
    if (step.verb.empty() || step.verb.starts_with('#')) continue;
    if (namesNode(step.verb)) step.node = takeWord(line);
    step.rest = line;
    steps_.push_back(std::move(step));
  }
}

void Script::start() { engine().routines().run(*this, play()); }

Routine Script::play() {
  for (const Step& step : steps_) {
    current_ = &step;
    std::cout << step.verb << (step.node.empty() ? "" : " ") << step.node << (step.rest.empty() ? "" : " ") << step.rest
              << std::endl;
    co_await run(step);
    if (failed_) break;
  }
  ended(failed_ ? 1 : 0);
}

Routine Script::run(const Step& step) {
  if (step.verb == "wait" || step.verb == "gone" || step.verb == "expect") {
    const bool expects = step.verb == "expect";
    double left = expects ? 3 : parseNumber(step.rest).value_or(20);
    const auto holds = [&] {
      const Node* node = shownNode(step.node);
      return expects ? node && holdsText(*node, step.rest) : (node != nullptr) == (step.verb == "wait");
    };
    while (!holds() && left > 0) {
      co_await nextFrame();
      left -= engine().clock().realFrameTime();
    }
    if (!holds()) fail(expects ? "it does not hold that text" : "it did not happen");
  } else if (step.verb == "tap" || step.verb == "hold" || step.verb == "drag" || step.verb == "type") {
    co_await touch(step);
  } else if (step.verb == "key") {
    const auto key = keyNamed(step.rest);
    if (key) engine().touches().key({*key});
    else fail("no key has that name");
    co_await nextFrame();
  } else if (step.verb == "sleep") {
    co_await seconds(parseNumber(step.rest).value_or(0));
  } else if (step.verb == "shot") {
    shoot(step.rest);
  } else if (step.verb == "practice") {
    if (!practice(step.rest)) fail("the practice service did not take it");
  } else if (step.verb == "network") {
    if (step.rest == "on") engine().device().setNetwork(std::nullopt);
    else engine().device().setNetwork(false);
  } else if (step.verb != "say") {
    fail("no step has that name");
  }
}

Routine Script::touch(const Step& step) {
  const Node* node = shownNode(step.node);
  if (!node) {
    fail("no such node is shown");
    co_return;
  }
  const Rect bounds = node->bounds();
  const Vec2 middle =
      node->placement().point({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2}).flat();
  const TouchArea* topmost = engine().touches().areaAt(middle);
  if (!topmost || !isInside(&topmost->node(), *node)) {
    fail(topmost ? "\"" + topmost->node().path() + "\" lies above it" : "nothing there can be touched");
    co_return;
  }

  Touches& touches = engine().touches();
  touches.press(Touches::mouse, engine().screen().toWindow(middle));
  co_await nextFrame();
  Vec2 end = middle;
  if (step.verb == "hold") co_await seconds(parseNumber(step.rest).value_or(1));
  if (step.verb == "drag") {
    const auto words = splitWords(step.rest);
    const Vec2 way{static_cast<float>(words.empty() ? 0 : parseNumber(words[0]).value_or(0)),
                   static_cast<float>(words.size() < 2 ? 0 : parseNumber(words[1]).value_or(0))};
    constexpr int moves = 10;
    for (int i = 1; i <= moves; ++i) {
      end = middle + way * (static_cast<float>(i) / moves);
      touches.move(Touches::mouse, engine().screen().toWindow(end));
      co_await nextFrame();
    }
  }
  touches.release(Touches::mouse, engine().screen().toWindow(end));
  co_await nextFrame();
  if (step.verb == "type") {
    touches.type(step.rest);
    co_await nextFrame();
  }
}

void Script::shoot(const std::string& file) {
  std::ofstream stream(file, std::ios::binary);
  if (!(stream << writePng(engine().screen().capture()))) fail("the picture can't be saved");
}

void Script::fail(const std::string& why) {
  if (failed_) return;
  failed_ = true;
  std::cout << name_ << ":" << current_->line << ": failed: " << why << std::endl;
  std::ofstream(name_ + "-failed.png", std::ios::binary) << writePng(engine().screen().capture());
}
