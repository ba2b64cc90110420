#version 330
// One particle on a square that faces the camera. What glows adds its light; the rest covers what is behind it.

in vec3 place;
centroid in vec4 colour;
in vec2 pattern;
flat in int arms; // the shape
flat in float seed;
flat in float shown;

out vec4 picture;

#include "frame.glsl"

const int puff = 0;
const int flame = 1;
const int spark = 2;
const int drop = 3;

void main()
{
    vec2 off = pattern * 2.0 - 1.0;
    float inside = 1.0 - length(off);
    vec4 wisps = texture(noiseMap, pattern * 0.22 + seed * 13.0 - vec2(0.0, arms == flame ? time * 0.22 : 0.0));
    if (arms == flame)
    {
        float tongue = 1.0 - length(vec2(off.x * (1.25 + 0.75 * off.y), off.y));
        float heat = smoothstep(0.0, 0.75, tongue - (1.0 - wisps.r) * 0.5) * shown;
        picture = vec4(sqrt(colour.rgb) * heat * (0.8 + 0.5 * heat), heat * 0.72);
        return;
    }

    if (arms == spark)
    {
        picture = vec4(sqrt(colour.rgb) * smoothstep(0.0, 0.6, inside) * shown, 0.0);
        return;
    }

    float density = arms == puff
        ? smoothstep(0.0, 0.85, inside - (1.0 - wisps.a * 0.5 - wisps.r * 0.5) * 0.45)
        : smoothstep(0.0, arms == drop ? 0.25 : 0.8, inside);
    vec3 facing = normalize(vec3(0.0, 0.6 + off.y * 0.5, 0.0) + normalize(eye - place) * 0.6);
    vec3 light = colour.rgb * (lightOn(facing, 1.0, 1.0, 0.7) + lampLight(place, facing)) * (0.8 + 0.4 * wisps.r);
    picture = vec4(developed(throughAir(light, place)), 1.0) * density * shown;
}
