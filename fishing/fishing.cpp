#include "fishing/fishing.h"

void registerFishing() {}
