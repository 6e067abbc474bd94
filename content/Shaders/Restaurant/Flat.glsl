// Dark shapes that sway with the house, whatever the light.
#define MOVES
#include "Flat"
#include "Restaurant/Sway"
