// The same, of what shines.
#define ROWS
#include "Parking/Mirrored"
