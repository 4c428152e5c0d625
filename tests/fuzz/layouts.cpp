// A downloaded bundle may hold any bytes: as a layout and as an archive they do no harm.
#include "engine/drawing/widget.h"
#include "engine/engine.h"
#include "engine/layouts/action.h"
#include "engine/layouts/content.h"
#include "engine/layouts/files.h"
#include "engine/layouts/layout.h"
#include "engine/nodes/stage.h"

namespace {

struct Entry {
  std::string name;
  std::vector<float> shares;
  static void describe(RecordTable<Entry>& table) {
    table.member("name", &Entry::name).member("shares", &Entry::shares);
  }
};

// One member for each kind of value a layout can set here: number, vector, colour, reference to a
// component, lists of nodes and of records, and actions. The input reaches the reader of a kind
// only through a field declared in describe.
struct Thing : Component {
  int count = 0;
  Vec2 place;
  Colour colour;
  Ref<Thing> other;
  std::vector<Ref<Node>> nodes;
  std::vector<Entry> entries;
  Actions act;
  void call(int) {}
  static void describe(ClassTable<Thing>& table) {
    table.field("count", &Thing::count).field("place", &Thing::place).field("colour", &Thing::colour);
    table.field("other", &Thing::other).field("nodes", &Thing::nodes).field("entries", &Thing::entries);
    table.field("act", &Thing::act).operation("call", &Thing::call);
  }
};

}  // namespace

namespace {

void buildWidgets(Node& node) {
  for (Component* component : node.components()) {
    if (auto* widget = dynamic_cast<Widget*>(component)) widget->mesh(1);
  }
  for (Node* child : node.children()) buildWidgets(*child);
}

Engine& oneEngine() {
  static Engine engine;
  // The comma expression registers Thing while the static is initialised, so it happens on the
  // first call only. The engine also lives on between inputs, and with it whatever earlier inputs
  // have left in it.
  static const bool once = (registerComponent<Thing>("Thing"), true);
  static_cast<void>(once);
  return engine;
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string bytes(reinterpret_cast<const char*>(data), size);
  Engine& engine = oneEngine();
  // The input is the main layout; the second one is fixed and well-formed, so that there is a
  // valid layout beside it under the name "part".
  const std::map<std::string, std::string> files{{"main.layout.xml", bytes},
                                                 {"part.layout.xml", "<node><Thing/><node name='a'/></node>"}};
  engine.content().load("own", std::make_unique<Files>(files));
  Node& loaded = loadLayout(engine.stage().newScene(), "main", "own");
  if (const Thing* thing = loaded.getInDescendants<Thing>()) thing->act();
  copyOf(loaded);
  for (const double seconds : {0.02, 0.5}) engine.frame(seconds);
  buildWidgets(engine.stage().scene());

  // The same bytes once more, now as an archive. Where they open as one, each listed path is read
  // and the content dropped.
  if (const auto archive = Bundle::fromMemory(bytes, "archive")) {
    for (const std::string& path : archive->files()) archive->read(path);
  }
  return 0;
}
