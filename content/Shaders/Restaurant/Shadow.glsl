// Shadows that sway with the floor on which they lie.
#define MOVES
#include "Shadow"
#include "Restaurant/Sway"
