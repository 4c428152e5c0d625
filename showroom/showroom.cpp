#include "showroom/showroom.h"

void registerShowroom() {}
