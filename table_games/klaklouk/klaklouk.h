// Klaklouk: three dice with pictures, and an area for each picture.
#pragma once

void registerKlaKlouk();
