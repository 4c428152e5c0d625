// Makes the components of this folder known to layouts: Panel, View and Sprite.
#pragma once

void registerDrawing();
