// Floors and walls in many pieces: all of their light is worked out at the corners of each.
#define TILES
#include "Bureau/Office"
