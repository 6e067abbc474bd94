// Shadows that sway with the floor on which they lie.
#include "Shadow"
#include "Restaurant/Sway"
