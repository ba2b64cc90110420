#version 330
// Blades of grass in the colour of the painted land that they stand on. None grows where that is not grass.

in vec3 place;
in float openSky;
centroid in vec4 colour;  // darker towards the foot
in vec2 pattern; // where the foot stands on the land's maps

uniform vec4 grassy[2]; // 1 for each layer that is grass

out vec4 picture;

#include "frame.glsl"
#include "land.glsl"

void main()
{
    vec4 fine = textureLod(noiseMap, pattern * 0.23, 0.0);
    vec4 first = textureLod(control1, onControlMaps(pattern, fine), 0.0) * grassy[0];
    vec4 second = textureLod(control2, onControlMaps(pattern, fine), 0.0) * grassy[1];
    float own = fract(floor(pattern.x * 97.0) * 0.618 + floor(pattern.y * 89.0) * 0.414);
    if (dot(first + second, vec4(1.0)) < 0.45 + 0.5 * own)
    {
        discard;
    }

    first *= first * first;
    second *= second * second;
    vec3 green = (mat4(layers[0], layers[1], layers[2], layers[3]) * first + mat4(layers[4], layers[5], layers[6], layers[7]) * second).rgb;
    green *= vec3(0.7, 0.68, 0.62) * (0.8 + 0.25 * own + 0.3 * fine.r) / dot(first + second, vec4(1.0));
    green *= colour.rgb * patchy(textureLod(noiseMap, pattern * 0.004, 0.0), textureLod(noiseMap, pattern * 0.031, 0.0));

    const vec3 up = vec3(0.0, 1.0, 0.0);

    // After a discard a look-up has no neighbours to choose its level by.
    float stamped = textureLod(stamps, onStamps(pattern), 0.0).r;
    picture = vec4(developed(throughAir(green * lightOnLand(place, stamped, up, up, colour.a, openSky), place)), 1.0);
}
