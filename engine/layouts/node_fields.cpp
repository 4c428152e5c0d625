/*
 * Lists what data may set on a node, each field as a name with a way to get and a way to set it,
 * and reads scales in their short form. The same list serves layouts, which look fields up by
 * name, and copies, which go through all of it. Scale is a type of its own so that its codec can
 * accept one number for all axes.
 */
#include "engine/layouts/node_fields.h"

namespace {

template <class Value, class Get, class Set>
Field field(const char* name, Get get, Set set) {
  return describeField<Node, Value>(name, get, set);
}

}  // namespace

// A single number such as "2" becomes (2, 2, 2) through the constructor of Scale. Anything else,
// such as "-1 1", goes to the codec of Vec3 together with the present value.
bool FieldCodec<Scale>::read(const DataValue& data, Scale& into, const FieldScope& scope) {
  const std::string* text = data.plain();
  const auto all = text ? parseNumber(*text) : std::nullopt;
  if (!all) return FieldCodec<Vec3>::read(data, into, scope);
  into = static_cast<float>(*all);
  return true;
}

// Takes a single number only; for another kind of value it gives false and leaves the scale as it
// was.
bool FieldCodec<Scale>::animate(Scale& into, const TrackValue& track) {
  const double* number = std::get_if<double>(&track);
  if (number) into = static_cast<float>(*number);
  return number;
}

const std::vector<Field>& nodeFields() {
  // Made once and kept, so pointers to its fields stay valid. Setters for one axis read the others
  // back first, so that a change of width leaves the height alone.
  static const std::vector<Field> fields{
      field<std::string>("name", &Node::name, &Node::setName),
      field<Vec3>("at", &Node::position, &Node::setPosition),
      field<Vec2>("size", &Node::size, &Node::setSize),
      field<int>("depth", &Node::depth, &Node::setDepth),
      field<bool>("hidden", [](const Node& of) { return !of.isShown(); }, [](Node& of, bool on) { of.setShown(!on); }),
      field<Vec2>("pivot", &Node::pivot, &Node::setPivot),
      field<Scale>("scale", &Node::scale, [](Node& of, Scale scale) { of.setScale(scale); }),
      field<float>("angle", [](const Node& of) { return of.angles().z; }, &Node::setAngle),
      field<float>("alpha", &Node::alpha, &Node::setAlpha),
      field<std::string>("tag", &Node::tag, &Node::setTag),
      field<int>("layer", &Node::layer, [](Node& of, int layer) { of.setLayer(layer); }),
      field<float>("x", &Node::x, &Node::setX),
      field<float>("y", &Node::y, &Node::setY),
      field<float>("width", [](const Node& of) { return of.size().x; },
                   [](Node& of, float width) { of.setSize({width, of.size().y}); }),
      field<float>("height", [](const Node& of) { return of.size().y; },
                   [](Node& of, float height) { of.setSize({of.size().x, height}); }),
      field<float>("scaleX", [](const Node& of) { return of.scale().x; },
                   [](Node& of, float x) { of.setScale({x, of.scale().y, of.scale().z}); }),
      field<float>("scaleY", [](const Node& of) { return of.scale().y; },
                   [](Node& of, float y) { of.setScale({of.scale().x, y, of.scale().z}); }),
  };
  return fields;
}
