// Makes the components of this folder known to layouts: Label.
#pragma once

void registerText();
