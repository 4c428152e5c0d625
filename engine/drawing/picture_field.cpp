/*
 * Turns a name from data into a picture or an atlas, as seen from the scope's bundle. "none" gives
 * null, and a name that can't be read leaves the target untouched.
 */
#include "engine/drawing/picture_field.h"

#include "engine/drawing/pictures.h"
#include "engine/engine.h"

namespace {

class Unpainted : public Atlas {
public:
  explicit Unpainted(std::string name) : name_(std::move(name)) {}
  const std::string& name() const override { return name_; }
  PicturePtr find(std::string_view) const override { return nullptr; }
  std::vector<std::string> names(std::string_view) const override { return {}; }

private:
  std::string name_;
};

}  // namespace

bool FieldCodec<AtlasPtr>::read(const DataValue& data, AtlasPtr& into, const FieldScope& scope) {
  std::string name;
  if (!FieldCodec<std::string>::read(data, name, scope)) return false;
  into = name == "none" ? nullptr : engine().pictures().atlas(name, scope.bundle);
  // An unknown atlas becomes an empty one that keeps its name. Lookups in it find nothing and go
  // on to the bundle.
  if (!into && name != "none") into = std::make_shared<Unpainted>(std::move(name));
  return true;
}

bool FieldCodec<PicturePtr>::read(const DataValue& data, PicturePtr& into, const FieldScope& scope) {
  std::string name;
  if (!FieldCodec<std::string>::read(data, name, scope)) return false;
  into = name == "none" ? nullptr : engine().pictures().find(name, scope.bundle);
  return true;
}
