// What a timeline plays: values that move along tracks, and calls that are made at their moments.
//
// Clips come from files of the kind "clips" (engine/formats/clips.md). All names in them are looked up once, when the
// layout is read; a track or call whose name leads nowhere is reported with file and line, and left out.
#pragma once

#include "engine/layouts/action.h"
#include "engine/motion/curve.h"

struct Clip {
  // Moves one field of a node or component from key to key. Numbers and colours pass through all values between two
  // keys, names and flags hold theirs until the next key.
  struct Track {
    struct Key {
      double time;
      TrackValue value;
    };
    std::variant<Ref<Node>, Ref<Component>> target;
    const Field* field = nullptr;
    std::vector<Key> keys;  // at least one, in order of time
    Curve curve;            // from each key to the next

    void write(double time) const;
  };
  struct Event {
    double time;
    Action action;
  };

  std::string name;
  double length = 0;
  bool loops = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // in order of time; those of one moment in the order of the file
  std::map<std::string, double, std::less<>> marks;
};

struct Clips {
  std::vector<Clip> list;
  const Clip* find(std::string_view name) const;
};

// The name of a clips file, or the clips themselves inside of the element.
template <> struct FieldCodec<Clips> {
  static bool read(const DataValue& data, Clips& into, const FieldScope& scope);
  static void copy(Clips& clips, const CopyMap& map);
};
