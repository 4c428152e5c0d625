#include "bank_activity/bank_activity.h"

void registerBankActivity() {}
