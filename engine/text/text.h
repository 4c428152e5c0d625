// Makes the components of this folder known to layouts: Label and RollNumber.
#pragma once

void registerText();
