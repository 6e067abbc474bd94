// Unlit shapes that sway with the house.
#include "Flat"
#include "Restaurant/Sway"
