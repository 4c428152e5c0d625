/*
 * Builds trees of nodes from parsed layout elements, and copies such trees. LayoutBuilder first
 * walks the elements, through includes and repeats, and makes nodes and components, while parts_
 * only notes which elements speak about each component. When the tree is whole, setFields reads
 * these sources, so that a reference can lead to a node that came later. The layout is added
 * asleep and woken at the end. Copier works in the same two steps, with a map from originals to
 * copies.
 */
#include "engine/layouts/layout.h"

#include "engine/base/log.h"
#include "engine/base/replace_all.h"
#include "engine/engine.h"
#include "engine/layouts/component_class.h"
#include "engine/layouts/content.h"
#include "engine/layouts/node_fields.h"
#include "engine/layouts/node_finder.h"

#include <deque>
#include <limits>

namespace {

// Layouts also arrive by download, so none may take all memory or time.
constexpr int deepestNode = 100;
// This bounds a single repeat. Nested ones multiply, and what they add is held back by the memory
// count.
constexpr int mostRepeats = 10'000;
constexpr std::size_t mostMemory = 64u << 20;  // roughly what the nodes, components and texts of one layout may take

struct Repeat {
  int count = 0, first = 0, columns = 0;
  std::string index = "i";
  Vec2 step;

  static void describe(RecordTable<Repeat>& table) {
    table.member("count", &Repeat::count)
        .member("first", &Repeat::first)
        .member("index", &Repeat::index)
        .member("step", &Repeat::step)
        .member("columns", &Repeat::columns);
  }
  // Without columns the turns follow one another along the step. With columns they fill row after
  // row: for a step of (10, 20) and 3 columns, turn 5 stands in column 2 of row 1, at (20, 20).
  Vec2 offset(int turn) const {
    if (columns <= 0) return step * static_cast<float>(turn);
    return {step.x * static_cast<float>(turn % columns), step.y * static_cast<float>(turn / columns)};
  }
};

// One turn of a repeat: in what it holds, "{i}" stands for its number.
class Turn {
public:
  Turn(const std::string& index, int number)
      : index_(index), sign_("{" + index + "}"), number_(std::to_string(number)) {}

  // Tells whether a child needs a copy of its own for this turn; one that does not mention the
  // number is shared by all turns. The attributes of an inner repeat are searched even if it
  // counts under the same name, since they belong to the outer turn; only its children are passed
  // over.
  bool isNamedIn(const DataElement& element) const {
    const auto names = [&](const DataAttribute& attribute) { return attribute.value.find(sign_) != std::string::npos; };
    if (std::any_of(element.attributes.begin(), element.attributes.end(), names)) return true;
    return !isHiddenIn(element) && std::any_of(element.children.begin(), element.children.end(),
                                               [&](const DataElement& child) { return isNamedIn(child); });
  }
  // Changes the element in place, so it must be given a copy and not the element of the file. It
  // stops where isNamedIn stops.
  void fillIn(DataElement& element) const {
    for (DataAttribute& attribute : element.attributes) attribute.value = replaceAll(attribute.value, sign_, number_);
    if (isHiddenIn(element)) return;
    for (DataElement& child : element.children) fillIn(child);
  }

private:
  // By a repeat inside, which counts under the same name.
  bool isHiddenIn(const DataElement& element) const {
    // The default comes from Repeat itself, so that an inner repeat that names no index hides "i"
    // as well.
    return element.name == "repeat" && element.text("index", Repeat().index) == index_;
  }

  std::string index_, sign_, number_;
};

const Field* fieldNamed(const std::vector<Field>& fields, const std::string& name) {
  const auto found = std::find_if(fields.begin(), fields.end(), [&](const Field& one) { return one.name == name; });
  return found == fields.end() ? nullptr : &*found;
}

// How many levels `node` lies below `ancestor`; nothing when it lies elsewhere.
std::optional<int> levelsBelow(const Node& ancestor, const Node& node) {
  // A node lies 0 levels below itself, which lets an include reach the components on its own node.
  int levels = 0;
  for (const Node* at = &node; at; at = at->parent(), ++levels) {
    if (at == &ancestor) return levels;
  }
  return std::nullopt;
}

// What the files say about one component: the element that brought it, and changes made by those who include it.
struct Part {
  struct Source {
    const DataElement* element;
    const DataAttribute* attribute;  // the only one that counts; null: all, and the children too
  };
  Component* component;
  // In the order in which the walk met them, the element that made the component first. They are
  // read in this order, so what an include says comes after what the included file says.
  std::vector<Source> sources;

  // An attribute taken from an include speaks for its own field alone; a whole element may give
  // the field as an attribute or as a child.
  bool sets(const std::string& field) const {
    return std::any_of(sources.begin(), sources.end(), [&](const Source& source) {
      if (source.attribute) return source.attribute->name == field;
      return source.element->attribute(field) || source.element->child(field);
    });
  }
};

// Serves one layout: the lists are not emptied after a build, and they point into its tree and its
// files.
class LayoutBuilder {
public:
  explicit LayoutBuilder(std::string bundle) : bundle_(std::move(bundle)) {}

  // The finder knows only the nodes that exist when it is made, so it comes after the whole walk
  // and before the first component field is read.
  Node& build(Node& parent, const std::string& name, std::shared_ptr<const DataElement> file) {
    layout_ = &parent.addAsleep(name);
    layout_->setBundle(bundle_);
    nodes_.push_back(layout_);
    addFile(*layout_, std::move(file));
    const NodeFinder finder(*layout_);
    for (const Part& part : parts_) setFields(part, finder);
    layout_->wake();
    return *layout_;
  }

private:
  // The nodes and parts that an included file has brought, by their places in the lists below. What the include says
  // about one of them changes it.
  struct Brought {
    std::size_t firstNode = 0, lastNode = 0, firstPart = 0, lastPart = 0;
  };

  // files_ keeps the elements alive, because parts_ holds bare pointers into them. open_ names a
  // file only while it is being walked: the same file may be included twice side by side, but not
  // within itself.
  void addFile(Node& node, std::shared_ptr<const DataElement> file) {
    const DataElement& outermost = *file;
    files_.push_back(std::move(file));
    open_.push_back(&outermost);
    if (outermost.name == "node") fill(node, outermost, {});
    else if (outermost.name == "include") include(node, outermost);
    else if (!outermost.name.empty()) outermost.report("\"" + outermost.name + "\" stands where \"node\" belongs");
    open_.pop_back();
  }

  // The fields of a node are read at once, unlike those of components: find() needs the names
  // while the tree still grows, and a repeat adds its offset to a position that has been set.
  void fill(Node& node, const DataElement& element, const Brought& brought) {
    readAttributes(&node, nodeFields(), element, scope(node, element));
    addChildren(node, element, brought);
  }

  void addChildren(Node& node, const DataElement& element, const Brought& brought) {
    // The level count runs on into included files, as these are filled within the same walk.
    if (depth_ == deepestNode) {
      if (!element.children.empty()) element.report(joined("more than ", deepestNode, " levels of nodes"));
      return;
    }
    ++depth_;
    for (const DataElement& child : element.children) add(node, child, brought);
    --depth_;
  }

  void add(Node& parent, const DataElement& element, const Brought& brought) {
    if (!hasRoom(element)) return;
    if (element.name == "node") {
      // A node that came with the include is changed, and the ranges go on to its children. A new
      // node passes on empty ranges, so that nothing below it is mistaken for something the
      // include brought.
      Node* known = find(parent, element, brought);
      fill(known ? *known : addNode(parent, "node"), element, known ? brought : Brought());
    } else if (element.name == "include") {
      // The node bears the name of the file until a "name" in that file or on the include replaces
      // it.
      include(addNode(parent, element.text("file")), element);
    } else if (element.name == "repeat") {
      repeat(parent, element, brought);
    } else {
      addComponent(parent, element, brought);
    }
  }

  Node& addNode(Node& parent, std::string name) {
    nodes_.push_back(&parent.add(std::move(name)));
    return *nodes_.back();
  }

  // Each element counts as 1000 plus the length of its attribute values, so about 67,000 bare
  // elements fit into the 64 MiB. The check at the start lets the message come only once: after
  // the limit is passed, all further elements are refused in silence.
  bool hasRoom(const DataElement& element) {
    if (memory_ > mostMemory) return false;
    memory_ += 1000;
    for (const DataAttribute& attribute : element.attributes) memory_ += attribute.value.size();
    if (memory_ > mostMemory) element.report("the layout grows too large here; the rest of it is left out");
    return memory_ <= mostMemory;
  }

  // ---- includes

  void include(Node& node, const DataElement& element) {
    // The file is built into the node first; then the attributes and children of the include are
    // laid over what it has brought.
    const std::string name = element.text("file");
    auto file = engine().content().data(name, "layout", bundle_);
    if (!file) element.report(name.empty() ? "\"include\" names no file" : "there is no layout \"" + name + "\"");
    // Files are compared by address, so this relies on content() giving the same object for a file
    // that is still open. A missing file is null, which open_ does not hold, so it gets no second
    // message.
    const bool circle = std::find(open_.begin(), open_.end(), file.get()) != open_.end();
    if (circle) element.report("\"" + name + "\" includes itself");

    // Places and not pointers, because both vectors may move as they grow. The end is not
    // included: with 3 nodes before and 2 brought, the range is 3 to 5. The node of the include
    // was entered earlier and lies outside it.
    Brought brought{nodes_.size(), 0, parts_.size(), 0};
    if (file && !circle) addFile(node, std::move(file));
    brought.lastNode = nodes_.size();
    brought.lastPart = parts_.size();

    for (const DataAttribute& attribute : element.attributes) {
      if (attribute.name == "file") continue;
      // Fields of the node go first; a component's field of the same name is then not reached from
      // here.
      if (const Field* field = fieldNamed(nodeFields(), attribute.name)) {
        field->read(&node, {&attribute.value, nullptr}, scope(node, element));
      } else if (Part* part = findField(node, attribute.name, brought)) {
        part->sources.push_back({&element, &attribute});
      } else if (brought.lastPart > brought.firstPart) {
        element.report("\"" + name + "\" has no field \"" + attribute.name + "\"");
      }
    }
    addChildren(node, element, brought);
  }

  // The nearest of several; the first of those that are equally near.
  template <class Item, class Matches>
  static Item* nearest(const Node& from, Item* first, Item* last, Matches matches) {
    // `matches` gives the node at which an item lives, or null if the item does not fit.
    Item* found = nullptr;
    int least = std::numeric_limits<int>::max();
    for (Item* item = first; item != last; ++item) {
      const Node* node = matches(*item);
      const auto levels = node ? levelsBelow(from, *node) : std::nullopt;
      if (!levels || *levels >= least) continue;
      found = item;
      least = *levels;
    }
    return found;
  }

  // A component on the outermost node, at level 0, is preferred to one on its child, at level 1.
  // The pointer holds only until parts_ grows.
  Part* findField(const Node& node, const std::string& name, const Brought& brought) {
    return nearest(node, parts_.data() + brought.firstPart, parts_.data() + brought.lastPart, [&](const Part& part) {
      return part.component->componentClass()->field(name) ? &part.component->node() : nullptr;
    });
  }

  Node* find(const Node& parent, const DataElement& element, const Brought& brought) {
    const std::string* name = element.attribute("name");
    // Without a name an element cannot mean a node that is already there, so it makes a new one.
    if (!name) return nullptr;
    Node** found = nearest(parent, nodes_.data() + brought.firstNode, nodes_.data() + brought.lastNode,
                           [&](const Node* node) { return node->name() == *name ? node : nullptr; });
    return found ? *found : nullptr;
  }

  // ---- repeats

  void repeat(Node& parent, const DataElement& element, const Brought& brought) {
    Repeat repeat;
    readAttributes(&repeat, RecordTable<Repeat>::of(), element, scope(parent, element));
    if (repeat.count > mostRepeats) {
      element.report(joined(repeat.count, " repeats are more than the ", mostRepeats, " that are allowed"));
      return;
    }
    for (int i = 0; i < repeat.count; ++i) {
      // The number in the texts begins at `first`, the offset at turn 0: with first 1 and count 3,
      // the texts get 1, 2, 3 and the offsets are those of turns 0, 1, 2.
      const Turn turn(repeat.index, repeat.first + i);
      const int before = parent.childCount();
      for (const DataElement& child : element.children) {
        const bool differs = turn.isNamedIn(child);
        // parts_ may keep pointers to these copies until setFields has run. A deque leaves its
        // elements in place when it grows at the end; a vector would move them.
        if (differs) turn.fillIn(copies_.emplace_back(child));
        add(parent, differs ? copies_.back() : child, brought);
      }
      // Only nodes that this turn has added are shifted, which relies on new children going to the
      // end. A node of an include that was merely changed keeps its position.
      for (int added = before; added < parent.childCount(); ++added) {
        parent.child(added).setPosition(parent.child(added).position() + repeat.offset(i));
      }
    }
  }

  // ---- components

  void addComponent(Node& node, const DataElement& element, const Brought& brought) {
    // If the include brought a component of this class on this very node, the element becomes a
    // further source of it instead of making a second one. Both pointers serve only until parts_
    // grows below.
    Part* const last = parts_.data() + brought.lastPart;
    Part* const known = std::find_if(parts_.data() + brought.firstPart, last, [&](const Part& part) {
      return &part.component->node() == &node && part.component->componentClass()->name() == element.name;
    });
    if (known != last) {
      known->sources.push_back({&element, nullptr});
    } else if (const ComponentClass* wanted = ComponentClass::find(element.name)) {
      parts_.push_back({&wanted->addTo(node), {{&element, nullptr}}});
    } else {
      element.report("there is no component \"" + element.name + "\"");
    }
  }

  void setFields(const Part& part, const NodeFinder& finder) {
    Component& component = *part.component;
    const auto& fields = component.componentClass()->fields();
    // A field that no source sets may bind itself, and does so in the scope of the element that
    // made the component.
    const FieldScope own = scope(component.node(), *part.sources[0].element, &finder);
    for (const Field& field : fields) {
      if (field.bind && !part.sets(field.name)) field.bind(&component, own);
    }
    for (const auto& [element, attribute] : part.sources) {
      const FieldScope within = scope(component.node(), *element, &finder);
      // The field is not tested for null: include() notes an attribute only after findField has
      // seen it in this class.
      if (attribute) fieldNamed(fields, attribute->name)->read(&component, {&attribute->value, nullptr}, within);
      else readFields(&component, fields, *element, within);
    }
  }

  FieldScope scope(Node& node, const DataElement& source, const NodeFinder* finder = nullptr) const {
    return {node, *layout_, bundle_, source, finder};
  }

  const std::string bundle_;
  Node* layout_ = nullptr;
  std::vector<Node*> nodes_;
  std::vector<Part> parts_;
  std::vector<std::shared_ptr<const DataElement>> files_;  // kept until all fields are set
  std::vector<const DataElement*> open_;                   // the files that include one another at this point
  std::deque<DataElement> copies_;                         // of what is repeated
  int depth_ = 0;
  std::size_t memory_ = 0;
};

// Copies a template in two passes: references can only be set when everything that they may point to has its copy.
class Copier {
public:
  void copyNode(const Node& from, Node& to) {
    map_.enter(from, to);
    for (const Field& field : nodeFields()) field.copy(&from, &to, map_);
    // The "angle" field carries one axis only; the full rotation, set after it, brings the others.
    to.setRotation(from.rotation());
    for (Component* component : from.components()) {
      // Without a class there is no list of fields to copy and no way to make another, so such a
      // component is left out.
      if (!component->componentClass()) continue;
      Component& copy = component->componentClass()->addTo(to);
      map_.enter(*component, copy);
      components_.emplace_back(component, &copy);
    }
    for (const Node* child : from.children()) {
      if (!isHelper(*child)) copyNode(*child, to.add(child->name()));
    }
  }

  // Must run after copyNode has gone through the whole subtree, or a field could refer to a node
  // that the map does not know yet.
  void copyFields() const {
    for (const auto& [from, to] : components_) {
      for (const Field& field : from->componentClass()->fields()) field.copy(from, to, map_);
    }
  }

private:
  // Made by a component for its own use; that of the copy makes its own.
  static bool isHelper(const Node& node) {
    // A node with no components at all is an ordinary one and is copied. A helper has some, and
    // none of them has a class.
    const auto components = node.components();
    return !components.empty() && std::none_of(components.begin(), components.end(),
                                               [](const Component* one) { return one->componentClass(); });
  }

  CopyMap map_;
  std::vector<std::pair<Component*, Component*>> components_;
};

}  // namespace

Node& loadLayout(Node& parent, std::string_view name, std::string_view bundle) {
  const std::string own(bundle.empty() ? parent.bundle() : bundle);
  auto file = engine().content().data(name, "layout", own);
  if (file) return LayoutBuilder(own).build(parent, std::string(name), std::move(file));
  logWarning("there is no layout \"", name, "\" in the bundle \"", own, "\" or the common ones");
  return parent.add(std::string(name));
}

Node& copyOf(const Node& original, Node* parent) {
  // An original without a parent needs `parent` to be given. The copy sleeps until its fields are
  // set, so that none of its components starts with half of them.
  Node& copy = (parent ? parent : original.parent())->addAsleep(original.name());
  copy.setBundle(original.bundle());
  Copier copier;
  copier.copyNode(original, copy);
  copier.copyFields();
  copy.wake();
  return copy;
}
