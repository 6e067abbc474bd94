// Lightning over the upper floor: for a moment faces are pale and their edges black. White would hurt, in a place as dark as this.
uniform float _Lightning = 0;

// How far that has come here; below, it only falls in through the gate.
float Flash(vec3 place) { return place.y > 25 ? _Lightning : 0.0; }

// The sides differ a little, or nothing would have a shape.
vec3 White(vec3 normal) { return vec3(0.42, 0.47, 0.62) + vec3(0.12, 0.12, 0.09) * normal.y + vec3(0.08) * normal.x; }
