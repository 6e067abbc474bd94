// Lightning on the upper floor: surfaces are pale for a moment, and their edges black. Pure white would dazzle in such a dark scene.

uniform float _Lightning = 0;

// Strength of the lightning at a position. The lower floor has none: MuseumWeather brightens the gate and the light behind the hall instead.
float FlashStrength(vec3 worldPosition) { return worldPosition.y > 25 ? _Lightning : 0.0; }

// Sides differ a little, so that shapes remain recognisable.
vec3 FlashColour(vec3 normal) { return vec3(0.42, 0.47, 0.62) + vec3(0.12, 0.12, 0.09) * normal.y + vec3(0.08) * normal.x; }
