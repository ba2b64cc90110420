#version 330
// The sky: a gradient, the sun, and clouds that thin out towards the horizon.

in vec3 ray;

uniform float clouds; // how much of the sky they cover

out vec4 picture;

#include "frame.glsl"

float billows(vec2 at)
{
    return texture(noiseMap, at).a * 0.7 + texture(noiseMap, at * 1.3).r * 0.24 + texture(noiseMap, at * 4.7).r * 0.06;
}

void main()
{
    vec3 way = normalize(ray);
    vec3 colour = skyColour(way);

    float towardsSun = max(dot(way, sunDirection), 0.0);
    colour += sunLight * (0.6 * smoothstep(0.9994, 0.9998, towardsSun) + 0.12 * pow(towardsSun, 90.0));

    // Clouds lie on a flat ceiling; the same noise a step towards the sun tells their lit side.
    vec2 ceiling = way.xz / (max(way.y, 0.0) + 0.22) * 0.15 + time * 0.0006;
    vec2 sunward = sunDirection.xz / max(length(sunDirection.xz), 1e-4) * 0.012;
    float thickness = billows(ceiling) - mix(0.86, 0.1, clouds);
    float cover = smoothstep(0.0, 0.12, thickness) * smoothstep(0.015, 0.13, way.y);

    // What lies nearer overhead is a cloud's top, what lies towards the horizon its dark base.
    float lit = 0.8 + (billows(ceiling) - billows(ceiling + sunward - way.xz * 0.012)) * 4.5 - thickness * mix(2.2, 0.9, clouds);
    lit = smoothstep(0.0, 1.15, lit);
    vec3 cloud = mix(skyLight * 0.6 + horizon * 0.42, sunLight * 0.5 + horizon * 1.1, lit);

    // Thick air hides the clouds as it hides the hills.
    colour = mix(colour, cloud, cover * 0.92 * smoothstep(60.0, 420.0, haze.x));

    picture = vec4(developed(colour), 1.0);
}
