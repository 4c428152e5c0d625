/*
 * Reads clips from data and moves fields along their tracks. Reading goes down from the clips to
 * their tracks and events: a track first finds its target and field, since the field decides how
 * the texts of its keys are understood. A track whose target or keys can't be read is reported and
 * left out, while the rest of its clip stays. Later, Track::write looks for the keys around a time
 * and hands the value between them to the field. Copying clips points their targets and actions at
 * the copies.
 */
#include "engine/motion/clip.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/layouts/content.h"
#include "engine/layouts/node_fields.h"
#include "engine/layouts/theme.h"
#include "engine/motion/keys.h"

#include <limits>

namespace {

// A text as the kind of value that the field takes.
std::optional<TrackValue> parseValue(const std::string& text, const Field& field) {
  // The field decides which kind counts, not the look of the text: "12" stays a text for a field
  // that takes texts but no numbers.
  const auto fits = [&](const TrackValue& value) { return field.takes(value); };
  if (const auto number = parseNumber(text); number && fits(*number)) return *number;
  if (const auto flag = parseFlag(text); flag && fits(*flag)) return *flag;
  if (const auto colour = parseColour(text); colour && fits(*colour)) return *colour;
  if (fits(text)) return text;
  return std::nullopt;
}

// "Node" or "Node.Component"; without a name the timeline's own node.
bool findTarget(Clip::Track& track, const FieldScope& scope) {
  const std::string name = scope.source.text("of", scope.node.name());
  // The last dot parts the two, so a node's name may hold dots itself if a component follows.
  // Without a dot, substr up to npos gives the whole name.
  const auto dot = name.rfind('.');
  Node* node = fields::readNode(name.substr(0, dot), scope);
  if (!node) return false;
  const std::string fieldName = scope.source.text("field");
  const std::vector<Field>* known = &nodeFields();
  track.target = Ref<Node>(node);
  if (dot != std::string::npos) {
    Component* component = componentNamed(*node, name.substr(dot + 1));
    if (!component) {
      scope.report("\"" + node->name() + "\" has no component \"" + name.substr(dot + 1) + "\"");
      return false;
    }
    track.target = Ref<Component>(component);
    known = &component->componentClass()->fields();
  }
  // A field without `takes` can't be moved and is refused like an unknown one. The track keeps a
  // pointer into this table, so the table must outlive it.
  const auto field =
      std::find_if(known->begin(), known->end(), [&](const Field& one) { return one.name == fieldName; });
  if (field == known->end() || !field->takes) {
    scope.report("\"" + name + "\" has no field \"" + fieldName + "\" that a track can move");
    return false;
  }
  track.field = &*field;
  return true;
}

std::optional<Clip::Track> readTrack(const FieldScope& scope) {
  Clip::Track track;
  if (!findTarget(track, scope)) return std::nullopt;
  const std::string text = scope.source.text("keys");
  const auto keys = parseKeys(text);
  if (!keys) {
    scope.report("\"" + text + "\" stands where keys belong");
    return std::nullopt;
  }
  // One value that the field doesn't take drops the whole track, not just its key.
  for (const KeyText& key : *keys) {
    auto value = parseValue(key.value, *track.field);
    if (!value) {
      scope.report("\"" + key.value + "\" is no value for \"" + track.field->name + "\"");
      return std::nullopt;
    }
    track.keys.push_back({key.time, std::move(*value)});
  }
  // Without a curve, or with one that can't be read, the track stays and runs linearly.
  const std::string* curve = scope.source.attribute("curve");
  if (curve) FieldCodec<Curve>::read({curve, nullptr}, track.curve, scope);
  return track;
}

void readEvent(Clip& clip, const FieldScope& scope) {
  const double time = scope.source.number("at");
  // A clip without a given length still has an infinite one here, so that only times below 0 are
  // refused.
  if (time < 0 || time > clip.length) {
    scope.report(joined("the event at ", time, " lies outside of the clip \"", clip.name, "\""));
    return;
  }
  Actions actions;
  const std::string* call = scope.source.attribute("call");
  if (call) FieldCodec<Actions>::read({call, nullptr}, actions, scope);
  else scope.report("the event has no \"call\"");
  // Several actions in one call become events of the same time, in the order in which they were
  // written.
  for (Action& action : actions.calls) clip.events.push_back({time, std::move(action)});
}

// Relies on each track having at least one key, which parseKeys ensures.
double lastMoment(const Clip& clip) {
  double last = 0;
  for (const Clip::Track& track : clip.tracks) last = std::max(last, track.keys.back().time);
  for (const Clip::Event& event : clip.events) last = std::max(last, event.time);
  return last;
}

Clip readClip(const FieldScope& scope) {
  const DataElement& element = scope.source;
  Clip clip;
  clip.name = element.text("name");
  // Infinity marks a length that isn't given, until all children are read.
  clip.length = element.number("length", std::numeric_limits<double>::infinity());
  for (const DataElement& child : element.children) {
    const FieldScope within = scope.inside(child);
    if (child.name == "track") {
      if (auto track = readTrack(within)) clip.tracks.push_back(std::move(*track));
    } else if (child.name == "event") {
      readEvent(clip, within);
    } else if (child.name == "mark") {
      clip.marks[child.text("name")] = child.number("at");
    } else {
      child.report("\"" + child.name + "\" stands where a track, an event or a mark belongs");
    }
  }
  // With a last key at 1.5 and an event at 2 the length becomes 2. Marks don't count.
  if (std::isinf(clip.length)) clip.length = lastMoment(clip);
  clip.loops = element.flag("loops");
  if (clip.loops && clip.length <= 0) {
    element.report("the clip \"" + clip.name + "\" can't loop without a length");
    clip.loops = false;
  }
  // Has to be stable: events of one moment keep their order.
  std::stable_sort(clip.events.begin(), clip.events.end(),
                   [](const Clip::Event& one, const Clip::Event& two) { return one.time < two.time; });
  return clip;
}

// Each takes the place of an earlier one of its name.
void addClips(const DataElement& element, Clips& into, const FieldScope& scope) {
  for (const DataElement& child : element.children) {
    if (child.name != "clip") {
      child.report("\"" + child.name + "\" stands where a clip belongs");
      continue;
    }
    Clip clip = readClip(scope.inside(child));
    // The new clip goes to the end of the list, not to the place of the one it replaces.
    std::erase_if(into.list, [&](const Clip& earlier) { return earlier.name == clip.name; });
    into.list.push_back(std::move(clip));
  }
}

// Two neighbouring keys must hold the same kind of value, as std::get throws otherwise. What is
// neither number nor colour keeps the earlier value.
TrackValue between(const TrackValue& from, const TrackValue& to, double share) {
  if (const double* number = std::get_if<double>(&from)) return std::lerp(*number, std::get<double>(to), share);
  const Colour* colour = std::get_if<Colour>(&from);
  if (colour) return mix(*colour, std::get<Colour>(to), static_cast<float>(share));
  return from;
}

}  // namespace

// Does nothing once the target is gone. Before the first key and after the last it writes their
// values. With keys 0:10 and 2:20 on a linear curve, time 0.5 gives a share of 0.25 and writes
// 12.5. The key found by upper_bound lies strictly later than `time`, so the division never meets
// a length of 0, and of two keys at one time the later holds from that moment on.
void Clip::Track::write(double time) const {
  const auto writeTo = [&](auto& on) {
    if (!on) return;
    const auto next = std::upper_bound(keys.begin(), keys.end(), time,
                                       [](double wanted, const Key& key) { return wanted < key.time; });
    if (next == keys.begin()) return field->animate(on.get(), next->value);
    const Key& from = *std::prev(next);
    if (next == keys.end()) return field->animate(on.get(), from.value);
    const double share = curve.at((time - from.time) / (next->time - from.time));
    field->animate(on.get(), between(from.value, next->value, share));
  };
  std::visit(writeTo, target);
}

// The pointer leads into the list and is void once the list changes.
const Clip* Clips::find(std::string_view name) const {
  const auto found = std::find_if(list.begin(), list.end(), [&](const Clip& clip) { return clip.name == name; });
  return found == list.end() ? nullptr : &*found;
}

bool FieldCodec<Clips>::read(const DataValue& data, Clips& into, const FieldScope& scope) {
  // Holds the files while `sources` points into them.
  std::vector<std::shared_ptr<const DataElement>> files;
  std::vector<const DataElement*> sources;
  if (const std::string* names = data.plain()) {
    for (const std::string& name : splitWords(*names)) {
      files.push_back(engine().content().data(name, "clips", scope.bundle));
      if (files.back()) sources.push_back(files.back().get());
      else scope.report("there are no clips \"" + name + "\"");
    }
  } else {
    sources.push_back(data.element);
  }
  // If no source is found, the clips stay as they were. If some are, those replace the old clips,
  // and later files override earlier ones by name.
  if (sources.empty()) return false;
  into.list.clear();
  for (const DataElement* source : sources) addClips(*source, into, scope);
  return true;
}

// Only targets and actions change; `field` describes the class and serves the copy as well.
void FieldCodec<Clips>::copy(Clips& clips, const CopyMap& map) {
  for (Clip& clip : clips.list) {
    for (Clip::Track& track : clip.tracks) {
      std::visit([&](auto& target) { target = map.copyOf(target.get()); }, track.target);
    }
    for (Clip::Event& event : clip.events) FieldCodec<Action>::copy(event.action, map);
  }
}
