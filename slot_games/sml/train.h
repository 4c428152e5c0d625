// The train: a row of lights enters its ring, makes its laps and stops, each car on its own lamp. A super train turns
// off over the bridge first. Then the cars are paid, from the last one to the locomotive.
#pragma once

#include "engine/layouts/component_class.h"
#include "slot_games/sml/game_data.h"
#include "slot_games/sml/lamps.h"

class SML_SSManager;

class SML_Train : public Component {
public:
  static void describe(ClassTable<SML_Train>& table) { table.field("locomotive", &SML_Train::locomotive_); }

  void Init() { locomotive_->hide(); }
  Routine ride(SML_SSManager& game);

private:
  struct Car {
    LightSelf light;
    int target = 0;  // a place on the route where it will stop
    bool mayStop = false, hasColour = false, stands = false;
  };

  const SML_GameData::Ring& data() const;
  bool isSuper() const { return data().type == SML_GameData::superTrain; }
  int placeOnLongRoute(int lamp) const;

  Routine enter();
  Routine runLaps();
  Routine payCars();
  void turnOff();
  void moveCars();
  void paintCars(Lamps::Colour colour);
  void lightCars(bool lit);

  Ref<Node> locomotive_;  // the toy that rides on the first light
  SML_SSManager* game_ = nullptr;
  int ring_ = 0;
  std::vector<Car> cars_;
};
