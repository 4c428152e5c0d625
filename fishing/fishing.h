// The door of the fishing game: four seats above one sea. README.md leads through its folders.
#pragma once

void registerFishing();
