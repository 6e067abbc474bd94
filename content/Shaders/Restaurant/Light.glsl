// Lamplight that sways with the house.
#define MOVES
#include "Glow"
#include "Restaurant/Sway"
