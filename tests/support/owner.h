// Stands in a test for the screen or model that waits for a callback.
#pragma once

#include "engine/base/ref.h"

struct Owner : Tracked {};
