// What painted land and the grass on it have in common.

uniform sampler2D control1, control2;
uniform sampler2D stamps;
uniform vec4 layers[8]; // colour, and repeats over the whole extent
uniform vec3 dye;
uniform vec3 land;      // metres that the maps span, strength of broad patches, whether there are control maps

// The maps hold one value every few metres; a ragged look-up hides their grid.
vec2 onControlMaps(vec2 at, vec4 fine)
{
    vec2 share = (at + (vec2(fine.r, fine.a) - 0.5) * 1.2) / land.x;
    return vec2(share.x, 1.0 - share.y);
}

// Lighter and darker stretches, so that no field is of one colour.
vec3 patchy(vec4 broad, vec4 middle)
{
    float patches = (broad.a - 0.5) * 0.9 + (broad.r - 0.5) * 0.6 + (middle.a - 0.5) * 0.7;
    return dye * (1.0 + patches * land.y * vec3(1.5, 1.1, 0.7)) * (1.0 - 0.35 * wetness);
}

vec2 onStamps(vec2 at)
{
    return vec2(at.x / land.x, 1.0 - at.y / land.x);
}

vec3 lightOnLand(vec3 place, float stamped, vec3 facing, vec3 bumped, float openness, float openSky)
{
    return lightOn(bumped, 0.15, openness * stamped, sunReaching(place, facing) * openSky * stamped) + lampLight(place, bumped);
}
