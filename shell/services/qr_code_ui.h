// The window with the player's promotion address as a QR code: who scans it finds the client, and this player as the
// one who has recommended it.
#pragma once

#include "shell/windows/window_base.h"

class PictureView;

class QRCodeUI : public WindowBase {
public:
  static void describe(ClassTable<QRCodeUI>& table);

  void Open() override;
  void Close() override;

private:
  Ref<PictureView> encoded_;
};
