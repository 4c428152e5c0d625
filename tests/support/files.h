#pragma once

#include "engine/layouts/files.h"
