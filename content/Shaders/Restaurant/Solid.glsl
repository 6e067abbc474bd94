// Faces that sway with the house.
#include "Solid"
#include "Restaurant/Sway"
