// Makes the components of the services known to layouts.
#pragma once

void registerServices();
