/*
 * Turns texts into curves and reads values from them. A curve is either a named shape, worked out
 * by a function of t from 0 to 1, or a list of keys with smooth pieces between them. The slopes at
 * the keys are found once, when the curve is made, and copies of the curve share them.
 */
#include "engine/motion/curve.h"

#include "engine/motion/keys.h"

namespace {

double easeIn(double t) { return t * t; }
double easeOut(double t) { return t * (2 - t); }
double easeInOut(double t) { return t * t * (3 - 2 * t); }

// Goes a tenth too far and comes back.
double overshoot(double t) {
  // Begins at 0, since left is -1 there, and is highest near t = 0.58 with about 1.1.
  constexpr double pull = 1.70158;
  const double left = t - 1;
  return 1 + left * left * ((pull + 1) * left + pull);
}

// Falls, and jumps up three times, lower each time.
double bounce(double t) {
  constexpr double gravity = 7.5625;
  struct Jump {
    double until, middle, top;
  };
  // Each arc has its lowest point at `middle`, with the value `top`. As gravity is 2.75 squared,
  // the arcs meet at 1: the second ends with 0.25 + 0.75.
  static constexpr Jump jumps[] = {{1 / 2.75, 0, 0}, {2 / 2.75, 1.5 / 2.75, 0.75}, {2.5 / 2.75, 2.25 / 2.75, 0.9375}};
  for (const auto& [until, middle, top] : jumps) {
    if (t < until) return gravity * (t - middle) * (t - middle) + top;
  }
  const double last = t - 2.625 / 2.75;
  return gravity * last * last + 0.984375;
}

double slopeBetween(const Curve::Key& one, const Curve::Key& two) {
  return two.time > one.time ? (two.value - one.value) / (two.time - one.time) : 0;
}

// The slopes that keep each piece between its two keys: level at a summit, else between those of both sides.
void findSlopes(std::vector<Curve::Key>& keys) {
  for (std::size_t i = 0; i < keys.size(); ++i) {
    // A key at the same time as its neighbour is an end of its side, so no slope is taken across a
    // jump.
    const bool first = i == 0 || keys[i - 1].time == keys[i].time;
    const bool last = i + 1 == keys.size() || keys[i + 1].time == keys[i].time;
    const double before = first ? 0 : slopeBetween(keys[i - 1], keys[i]);
    const double after = last ? 0 : slopeBetween(keys[i], keys[i + 1]);
    if (first) keys[i].slope = after;
    else if (last) keys[i].slope = before;
    else keys[i].slope = before * after <= 0 ? 0 : 2 * before * after / (before + after);
  }
}

}  // namespace

Curve::Curve(std::vector<Key> keys) {
  findSlopes(keys);
  keys_ = std::make_shared<const std::vector<Key>>(std::move(keys));
}

std::optional<Curve> Curve::parse(std::string_view text) {
  struct Named {
    std::string_view name;
    Shape shape;
  };
  static constexpr Named known[] = {{"linear", nullptr},        {"easeIn", easeIn},       {"easeOut", easeOut},
                                    {"easeInOut", easeInOut}, {"overshoot", overshoot}, {"bounce", bounce}};
  for (const auto& [name, shape] : known) {
    if (name != text) continue;
    Curve curve;
    curve.shape_ = shape;
    return curve;
  }
  // A single key gives its value at every time. parseKeys would refuse a number without a colon.
  if (const auto level = parseNumber(text)) return Curve({{0, *level}});
  std::vector<Key> keys;
  for (const KeyText& key : parseKeys(text).value_or(std::vector<KeyText>())) {
    const auto value = parseNumber(key.value);
    if (!value) return std::nullopt;
    keys.push_back({key.time, *value});
  }
  if (keys.empty()) return std::nullopt;
  return Curve(std::move(keys));
}

double Curve::at(double time) const {
  if (!keys_) {
    const double inside = std::clamp(time, 0.0, 1.0);
    // The ends skip the shape, so that they are exactly 0 and 1 without rounding errors.
    return shape_ && inside > 0 && inside < 1 ? shape_(inside) : inside;
  }
  const auto next = std::upper_bound(keys_->begin(), keys_->end(), time,
                                     [](double wanted, const Key& key) { return wanted < key.time; });
  if (next == keys_->begin()) return next->value;
  const Key& from = *std::prev(next);
  if (next == keys_->end()) return from.value;
  const double length = next->time - from.time;
  const double t = (time - from.time) / length, left = 1 - t;
  // Slopes are per unit of time, hence the factor `length`. Keys 0:0 and 1:1 with slopes of 1 give
  // 0.125 + 0.375 = 0.5 halfway.
  return left * left * ((1 + 2 * t) * from.value + t * length * from.slope) +
         t * t * ((1 + 2 * left) * next->value - left * length * next->slope);
}

bool FieldCodec<Curve>::read(const DataValue& data, Curve& into, const FieldScope& scope) {
  const std::string* text = data.plain();
  auto curve = text ? Curve::parse(*text) : std::nullopt;
  // On failure the curve already in `into` stays.
  if (curve) into = std::move(*curve);
  else scope.report("\"" + (text ? *text : data.element->name) + "\" stands where a curve belongs");
  return curve.has_value();
}
