// Shows the picture of a player on its `picture`, and the default one as long as there is no other. It can be given
// another player at any time: an answer that comes too late is not shown.
#pragma once

#include "engine/drawing/picture_view.h"

class AvatarView : public Component {
public:
  static void describe(ClassTable<AvatarView>& table);

  void setPlayer(const std::string& gid);

  void created() override;

private:
  Ref<PictureView> picture_;
  std::string gid_;
};
