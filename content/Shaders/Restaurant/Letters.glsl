// Letters on a sign that sways with the house.
#define MOVES
#include "River/Letters"
#include "Restaurant/Sway"
