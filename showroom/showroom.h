// The door of the scenes that show engine and shell to developers.
#pragma once

void registerShowroom();
