// Reflections of glowing objects, in rows.
#define ROWS
#include "Parking/Mirrored"
