// For names of any length: a text that would get too small to read is cut, and ends in "…".
#pragma once

#include <string>

class Label;

// The label must shrink (`Label::shrinks`).
void setCutText(Label& label, const std::string& text);
