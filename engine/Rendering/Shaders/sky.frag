#version 330
// The sky: a gradient, the sun, and clouds that thin out towards the horizon.

in vec3 ray;

uniform float clouds; // how much of the sky they cover

out vec4 picture;

#include "frame.glsl"

float billows(vec2 at)
{
    return texture(noiseMap, at).a * 0.68 + texture(noiseMap, at * 1.7).r * 0.24 + texture(noiseMap, at * 6.0).r * 0.08;
}

void main()
{
    vec3 way = normalize(ray);
    vec3 colour = skyColour(way);

    float towardsSun = max(dot(way, sunDirection), 0.0);
    colour += sunLight * (0.6 * smoothstep(0.9994, 0.9998, towardsSun) + 0.12 * pow(towardsSun, 90.0));

    // Clouds lie on a flat ceiling; the same noise a step towards the sun tells their lit side.
    vec2 ceiling = way.xz / (max(way.y, 0.0) + 0.2) * 0.11 + time * 0.0006;
    vec2 sunward = normalize(sunDirection.xz) * 0.018;
    float thickness = billows(ceiling) - mix(0.86, 0.1, clouds);
    float cover = smoothstep(0.0, 0.09, thickness) * smoothstep(0.015, 0.13, way.y);
    float lit = clamp(0.72 + (billows(ceiling) - billows(ceiling + sunward)) * 4.0 - thickness * 1.1, 0.0, 1.0);
    vec3 cloud = mix(skyLight * 0.55 + horizon * 0.25, sunLight * 0.4 + horizon * 0.75, lit);

    // Thick air hides the clouds as it hides the hills.
    colour = mix(colour, cloud, cover * 0.92 * smoothstep(60.0, 420.0, haze.x));

    picture = vec4(developed(colour), 1.0);
}
