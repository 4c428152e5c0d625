#pragma once

// Makes the components of this folder known to layouts.
void registerListWidgets();
