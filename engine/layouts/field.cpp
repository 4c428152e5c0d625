/*
 * Reads values from data files into the fields of components and records. `readFields` hands each
 * attribute and child of an element to the `Field` of that name, whose codec parses the text,
 * looks up nodes through `FieldScope`, or for a record comes back to `readFields` one level down.
 * A mistake is reported and answered with false, and the remaining fields are still read. The
 * `animate` methods take a track's value only when it holds their own type.
 */
#include "engine/layouts/field.h"

#include "engine/layouts/node_finder.h"
#include "engine/layouts/theme.h"

namespace {

const std::string* textOf(const DataValue& data, const FieldScope& scope) {
  const std::string* text = data.plain();
  if (!text) scope.report("the element \"" + data.element->name + "\" has no value");
  return text;
}

bool refuse(const std::string& text, const char* wanted, const FieldScope& scope) {
  scope.report("\"" + text + "\" stands where " + wanted + " belongs");
  return false;
}

Node* nearestBelow(const Node& from, std::string_view name, const NodeFinder* finder) {
  return finder ? finder->findBelow(from, name) : from.findDescendant(name);
}

}  // namespace

Node* FieldScope::findBelow(std::string_view name) const { return nearestBelow(node, name, finder); }

// Each round tries one ancestor: its own name, then what lies below it. So "icon" asked for inside
// one button finds that button's icon before a sibling's. The search stops at `layout`, even when
// that hangs in a larger tree.
Node* FieldScope::findNode(std::string_view name) const {
  const bool isPath = name.find('/') != std::string_view::npos;
  for (Node* base = &node; base; base = base->parent()) {
    if (base->name() == name) return base;
    if (Node* found = isPath ? base->find(name) : nearestBelow(*base, name, finder)) return found;
    if (base == &layout) break;
  }
  return nullptr;
}

namespace fields {

bool readNumber(const DataValue& data, double& into, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (!text) return false;
  const auto number = parseNumber(*text);
  if (!number) return refuse(*text, "a number", scope);
  into = *number;
  return true;
}

bool readWhole(const DataValue& data, double from, double to, double& into, const FieldScope& scope) {
  double number = 0;
  if (!readNumber(data, number, scope)) return false;
  // The range is tested as a double, before the caller's cast to an integer, which is undefined
  // for a value that doesn't fit. For a range of 0 to 255, "3.5" and "256" are refused and "3.0"
  // passes.
  const bool fits = number == std::floor(number) && number >= from && number <= to;
  if (!fits) return refuse(*data.plain(), "a whole number", scope);
  into = number;
  return true;
}

bool readNumbers(const DataValue& data, std::span<float> into, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (!text) return false;
  std::string_view rest = *text;
  std::size_t count = 0;
  for (auto word = takeWord(rest); !word.empty(); word = takeWord(rest)) {
    if (count == into.size()) return refuse(*text, "a vector", scope);
    const auto number = parseNumber(word);
    if (!number) return refuse(std::string(word), "a number", scope);
    // Written word by word, so a mistake further on leaves `into` partly changed; the vector
    // codecs pass a local array and copy it out on success.
    into[count++] = static_cast<float>(*number);
  }
  if (count == 0) return refuse(*text, "a vector", scope);
  return true;
}

bool readChoice(const DataValue& data, int& into, std::span<const char* const> names, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (!text) return false;
  const auto found = std::find(names.begin(), names.end(), *text);
  if (found != names.end()) {
    into = static_cast<int>(found - names.begin());
    return true;
  }
  std::string known;
  for (const char* name : names) known += (known.empty() ? "" : ", ") + std::string(name);
  return refuse(*text, ("one of " + known).c_str(), scope);
}

Node* readNode(const std::string& name, const FieldScope& scope) {
  Node* node = scope.findNode(name);
  if (!node) scope.report("no node is named \"" + name + "\"");
  return node;
}

std::vector<Node*> readNodes(const std::string& names, const FieldScope& scope) {
  std::vector<Node*> nodes;
  for (const std::string& word : splitWords(names)) {
    if (word.ends_with("/*")) {
      if (const Node* parent = readNode(word.substr(0, word.size() - 2), scope)) {
        for (Node* child : parent->children()) nodes.push_back(child);
      }
      continue;
    }
    for (const std::string& name : expandPattern(word)) {
      if (Node* node = readNode(name, scope)) nodes.push_back(node);
    }
  }
  return nodes;
}

}  // namespace fields

bool FieldCodec<bool>::read(const DataValue& data, bool& into, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (!text) return false;
  const auto flag = parseFlag(*text);
  if (!flag) return refuse(*text, "\"yes\" or \"no\"", scope);
  into = *flag;
  return true;
}

bool FieldCodec<bool>::animate(bool& into, const TrackValue& track) {
  const bool* flag = std::get_if<bool>(&track);
  if (flag) into = *flag;
  // The pointer becomes the answer: false for a value of another type. `Field::takes` relies on
  // this by trying a throwaway value.
  return flag;
}

bool FieldCodec<std::string>::read(const DataValue& data, std::string& into, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (text) into = *text;
  return text;
}

bool FieldCodec<std::string>::animate(std::string& into, const TrackValue& track) {
  const std::string* text = std::get_if<std::string>(&track);
  if (text) into = *text;
  return text;
}

bool FieldCodec<Vec2>::read(const DataValue& data, Vec2& into, const FieldScope& scope) {
  // Starts from the present value, so "5" read over 1 and 2 gives 5 and 2.
  float parts[] = {into.x, into.y};
  if (!fields::readNumbers(data, parts, scope)) return false;
  into = {parts[0], parts[1]};
  return true;
}

bool FieldCodec<Vec3>::read(const DataValue& data, Vec3& into, const FieldScope& scope) {
  float parts[] = {into.x, into.y, into.z};
  if (!fields::readNumbers(data, parts, scope)) return false;
  into = {parts[0], parts[1], parts[2]};
  return true;
}

bool FieldCodec<Colour>::read(const DataValue& data, Colour& into, const FieldScope& scope) {
  const std::string* text = textOf(data, scope);
  if (!text) return false;
  const auto colour = parseColour(*text);
  if (!colour) return refuse(*text, "a colour", scope);
  into = *colour;
  return true;
}

bool FieldCodec<Colour>::animate(Colour& into, const TrackValue& track) {
  const Colour* colour = std::get_if<Colour>(&track);
  if (colour) into = *colour;
  return colour;
}

bool FieldCodec<Ref<Node>>::read(const DataValue& data, Ref<Node>& into, const FieldScope& scope) {
  const std::string* name = textOf(data, scope);
  if (!name) return false;
  // A reference left empty on purpose succeeds with null, while a name that isn't found fails, and
  // `describeField` then leaves the field alone.
  if (*name == "none") return into = nullptr, true;
  into = fields::readNode(*name, scope);
  return static_cast<bool>(into);
}

namespace {
// `owner` must be of the type that `fields` describes, as each field casts it back unchecked.
bool readField(void* owner, const std::vector<Field>& fields, const DataElement& element, const std::string& name,
               const DataValue& value, const FieldScope& scope) {
  const auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& one) { return one.name == name; });
  if (field != fields.end()) return field->read(owner, value, scope);
  element.report("\"" + element.name + "\" has no field \"" + name + "\"");
  return false;
}
}  // namespace

bool readAttributes(void* owner, const std::vector<Field>& fields, const DataElement& element,
                    const FieldScope& scope) {
  bool sound = true;
  for (const DataAttribute& attribute : element.attributes) {
    // `readField` stands first so that it still runs after an earlier mistake; the other way
    // round, `&&` would skip it.
    sound = readField(owner, fields, element, attribute.name, {&attribute.value, nullptr}, scope) && sound;
  }
  return sound;
}

// Children come after attributes, so a child that reads well wins over an attribute of the same
// name. False doesn't undo what was set: `owner` keeps the fields that were read well, but a
// record inside a field is read as a copy, which `describeField` then drops as a whole.
bool readFields(void* owner, const std::vector<Field>& fields, const DataElement& element, const FieldScope& scope) {
  bool sound = readAttributes(owner, fields, element, scope);
  for (const DataElement& child : element.children) {
    // The scope moves to the child so that a message from inside carries its line.
    sound = readField(owner, fields, element, child.name, {nullptr, &child}, scope.inside(child)) && sound;
  }
  return sound;
}
