// Text on a sign that sways with the house.
#include "River/Letters"
#include "Restaurant/Sway"
