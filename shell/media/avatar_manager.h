// The players' own pictures. Everybody has the default one yet.
#pragma once

struct AvatarManager {
  void Install() {}
};
