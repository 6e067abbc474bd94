// Floors and walls in many tiles. All of their light is computed per vertex.
#define TILES
#include "Bureau/Office"
