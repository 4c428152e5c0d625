// A call that data describes: "Alert.AlertWindow.close" names a node, a component on it and one of its operations; an
// argument may follow in brackets: "reel_2.Reel.stopAt(5)". Several calls are separated by ";".
//
// Fields of type Actions (a button's click, a tween's end) are read, bound and copied like all others. A target that
// has been destroyed is skipped. A wrong name is reported once, when the layout is read.
#pragma once

#include "engine/layouts/component_class.h"

struct Action {
  Ref<Component> target;
  std::string operation;
  Argument argument;

  void run() const {
    if (target) callOperation(*target, operation, argument);
  }
};

struct Actions {
  std::vector<Action> calls;
  std::function<void()> code;  // called after those from data

  void operator()() const;  // a copy runs, so that a call may replace or destroy their owner
  explicit operator bool() const { return !calls.empty() || code; }
};

template <> struct FieldCodec<Action> {
  static void copy(Action& value, const CopyMap& map);
};
template <> struct FieldCodec<Actions> {
  static bool read(const DataValue& data, Actions& into, const FieldScope& scope);
  static void copy(Actions& value, const CopyMap& map);
};
