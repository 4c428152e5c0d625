// Makes the components of this folder known to layouts: Panel, Picture, Sprite and View.
#pragma once

void registerDrawing();
