// How every call to a server ends: with the code and the "data" of its answer.
//
// 0 is success and a positive code is the server's own. -1 and, on the web, -2 mean that there was no usable answer;
// there is no data then. A completion is called at most once, on the main thread.
#pragma once

#include <functional>

#include "session/json/json.h"

using Completion = std::function<void(int error, const JSON& data)>;
