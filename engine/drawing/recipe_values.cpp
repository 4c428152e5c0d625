/*
 * Turns the text of attributes into numbers, vectors, colours and gradient stops. Layer fetches
 * the text from its element, parses it word by word and reports what doesn't parse on that same
 * element. Numbers that Layer gives out are limited to a range that drawing can bear, and colours
 * go through parseShade, which applies their changes from left to right.
 */
#include "engine/drawing/recipe_values.h"

#include "engine/layouts/theme.h"

namespace {

// Towards black colours grow richer, as in paint: plainly darkened gold would look olive.
Colour darker(Colour colour, float share) {
  const float most = std::max({colour.r, colour.g, colour.b});
  if (most <= 0) return colour;
  // The strongest part only loses brightness, weaker ones lose more: {0.8, 0.4, 0} at share 0.5
  // has ratios 1, 0.5 and 0, squared 1, 0.25 and 0, and becomes {0.4, 0.1, 0}. Black has returned
  // above, as its ratios would divide by zero.
  const auto part = [&](float one) { return std::pow(one / most, 1 + 2 * share) * most * (1 - share); };
  return {part(colour.r), part(colour.g), part(colour.b), colour.a};
}

// No picture needs more, and Cairo can't take much more.
float within(double number) { return static_cast<float>(std::clamp(number, -1e5, 1e5)); }

}  // namespace

std::optional<Colour> parseShade(std::string_view text) {
  auto change = text.find_first_of("+-/");
  auto colour = parseColour(text.substr(0, change));
  while (colour && change != std::string_view::npos) {
    const auto next = text.find_first_of("+-/", change + 1);
    // After the last change next is npos; the count is then huge and substr cuts it to the rest of
    // the text.
    const auto percent = parseNumber(text.substr(change + 1, next - change - 1));
    if (!percent) return std::nullopt;
    const float share = within(*percent / 100);
    if (text[change] == '/') colour->a *= share;
    else if (text[change] == '-') colour = darker(*colour, std::clamp(share, 0.0f, 1.0f));
    else colour = mix(*colour, {1, 1, 1, colour->a}, share);
    change = next;
  }
  return colour;
}

float Layer::number(std::string_view name, float otherwise) const { return within(element_.number(name, otherwise)); }

std::vector<float> Layer::numbers(std::string_view name) const {
  std::vector<float> result;
  for (const std::string& word : splitWords(text(name, ""))) {
    const auto number = parseNumber(word);
    if (!number) element_.report("\"" + word + "\" stands where a number belongs");
    // A wrong word still takes its place, as 0, so that the numbers behind it don't move up.
    result.push_back(within(number.value_or(0)));
  }
  return result;
}

Vec2 Layer::vector(std::string_view name, Vec2 otherwise) const {
  if (!has(name)) return otherwise;
  const auto parts = numbers(name);
  if (parts.size() == 2) return {parts[0], parts[1]};
  element_.report("\"" + text(name, "") + "\" stands where two numbers belong");
  return otherwise;
}

Colour Layer::colour(std::string_view name, Colour otherwise) const {
  if (!has(name)) return otherwise;
  const auto colour = parseShade(text(name, ""));
  if (!colour) element_.report("\"" + text(name, "") + "\" stands where a colour belongs");
  return colour.value_or(otherwise);
}

std::vector<Layer::Stop> Layer::stops(std::string_view name) const {
  std::vector<Stop> result;
  const auto words = splitWords(text(name, "#fff"));
  for (std::size_t i = 0; i < words.size(); ++i) {
    const float even = words.size() > 1 ? float(i) / float(words.size() - 1) : 0;
    const auto split = words[i].find('@');
    const auto colour = parseShade(std::string_view(words[i]).substr(0, split));
    const auto at = split == std::string::npos ? even : parseNumber(std::string_view(words[i]).substr(split + 1));
    if (!colour || !at) {
      element_.report("\"" + words[i] + "\" stands where a colour belongs");
      continue;
    }
    result.push_back({within(*at), *colour});
  }
  return result;
}
