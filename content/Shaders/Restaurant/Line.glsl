// Edges that sway with the house.
#include "Line"
#include "Restaurant/Sway"
