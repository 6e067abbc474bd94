// Edges that sway with the house.
#define MOVES
#include "Line"
#include "Restaurant/Sway"
