// Lightning over the upper floor: for a moment faces are white and their edges black.
uniform float _Lightning = 0;

// How far that has come here; people below only hear of it.
float Flash(vec3 place) { return place.y > 25 ? _Lightning : 0.0; }

// The sides differ a little, or nothing would have a shape.
vec3 White(vec3 normal) { return vec3(0.80, 0.84, 0.92) + vec3(0.16, 0.14, 0.08) * normal.y + vec3(0.08) * normal.x; }
