// Glows that sway with the house.
#include "Glow"
#include "Restaurant/Sway"
