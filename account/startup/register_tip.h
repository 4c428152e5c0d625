// A picture that slides in when the operator announces something to newcomers.
#pragma once

#include "engine/layouts/component_class.h"
#include "session/json/json.h"

class PictureView;

class authRegisterTipUI : public Component {
public:
  static void describe(ClassTable<authRegisterTipUI>& table);

  // `data` names the picture, the seconds that it takes, and its start and end. Without a picture nothing is shown.
  void InitTexture(const JSON& data);

private:
  Ref<Node> obj_;
  Ref<PictureView> textureUI_;
};
