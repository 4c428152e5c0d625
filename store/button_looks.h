// How the buttons of a message box look (content/app/button.layout.xml).
#pragma once

constexpr int accentButton = 1, quietButton = 3;
