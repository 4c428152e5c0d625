// Rows for the services that are not built yet. Each takes part in the login by answering at once.
#pragma once

#include "session/facade/qor.h"

// All services but `Auth`, in the order in which a facade makes them.
std::vector<QOR::MakeService> standIns();
