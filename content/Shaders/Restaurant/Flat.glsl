// Dark shapes that sway with the house, whatever the light.
#include "Flat"
#include "Restaurant/Sway"
