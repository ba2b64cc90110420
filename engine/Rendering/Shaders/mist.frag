#version 330
// Smoke, dust and clouds: balls that thin out towards their rims, so that a few of them make one soft cloud.

in vec3 place;
in vec3 normal;
centroid in vec4 colour; // a: how dense
in vec2 pattern;
flat in float seed;
flat in float shown;

out vec4 picture;

#include "frame.glsl"

void main()
{
    vec3 toEye = normalize(eye - place);
    float through = max(dot(normalize(normal), toEye), 0.0);
    float wisps = texture(noiseMap, pattern * 0.11 + seed + time * 0.01).a;
    float density = colour.a * smoothstep(0.0, 1.0, through * through * (0.55 + 0.9 * wisps));

    vec3 light = colour.rgb * lightOn(normalize(normal), 0.7, 1.0, 0.8);
    picture = vec4(developed(throughAir(light, place)), 1.0) * density * shown;
}
