#include "models/models.h"

void registerModels() {}
