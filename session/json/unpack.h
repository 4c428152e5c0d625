// Servers pack large replies: their "data" is then {"__base64__":TEXT}, where the text is a document as gzip in Base64.
#pragma once

#include "session/json/json.h"

// Puts the packed document in its place; leaves an answer alone that isn't packed. False when the text can't be
// unpacked into a document: then the whole answer is worthless.
bool unpackData(const JSON& answer);
