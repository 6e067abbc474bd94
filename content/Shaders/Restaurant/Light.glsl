// Lamplight that sways with the house.
#include "Glow"
#include "Restaurant/Sway"
