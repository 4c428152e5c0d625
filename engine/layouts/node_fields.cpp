#include "engine/layouts/node_fields.h"

namespace {

// "2" scales all axes; "-1 1" only those it names.
struct Scale {
  Vec3 axes;
};

template <class Value, class Get, class Set>
Field field(const char* name, Get get, Set set) {
  return describeField<Node, Value>(name, get, set);
}

}  // namespace

template <> struct FieldCodec<Scale> {
  static bool read(const DataValue& data, Scale& into, const FieldScope& scope) {
    const std::string* text = data.plain();
    const auto all = text ? parseNumber(*text) : std::nullopt;
    if (!all) return FieldCodec<Vec3>::read(data, into.axes, scope);
    into = uniform(*all);
    return true;
  }
  static bool animate(Scale& into, const TrackValue& track) {
    const double* number = std::get_if<double>(&track);
    if (number) into = uniform(*number);
    return number;
  }

private:
  static Scale uniform(double all) {
    const auto one = static_cast<float>(all);
    return {{one, one, one}};
  }
};

const std::vector<Field>& nodeFields() {
  static const std::vector<Field> fields{
      field<std::string>("name", &Node::name, &Node::setName),
      field<Vec3>("at", &Node::position, &Node::setPosition),
      field<Vec2>("size", &Node::size, &Node::setSize),
      field<int>("depth", &Node::depth, &Node::setDepth),
      field<bool>("hidden", [](const Node& of) { return !of.isShown(); }, [](Node& of, bool on) { of.setShown(!on); }),
      field<Vec2>("pivot", &Node::pivot, &Node::setPivot),
      field<Scale>("scale", [](const Node& of) { return Scale{of.scale()}; },
                   [](Node& of, Scale scale) { of.setScale(scale.axes); }),
      field<float>("angle", [](const Node& of) { return of.angles().z; }, &Node::setAngle),
      field<float>("alpha", &Node::alpha, &Node::setAlpha),
      field<std::string>("tag", &Node::tag, &Node::setTag),
      field<int>("layer", &Node::layer, [](Node& of, int layer) { of.setLayer(layer); }),
      field<float>("x", [](const Node& of) { return of.position().x; },
                   [](Node& of, float x) { of.setPosition({x, of.position().y, of.position().z}); }),
      field<float>("y", [](const Node& of) { return of.position().y; },
                   [](Node& of, float y) { of.setPosition({of.position().x, y, of.position().z}); }),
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
