#include "store/store.h"

void registerStore() {}
