// Faces that sway with the house.
#define MOVES
#include "Solid"
#include "Restaurant/Sway"
