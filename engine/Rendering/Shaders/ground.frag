#version 330
// The land: grass, dry grass, earth, rock, sand and snow, blended by slope, height, noise and the terrain's marks.

in vec3 place;
in float openSky;
in vec3 normal;
centroid in vec4 colour; // r: path, g: dry grass, b: forest floor, a: how open to the sky

uniform vec4 palette[6]; // grass, shaded grass, dry grass, earth, rock, sand
uniform vec3 heights;    // sand below, rock above, snow above
uniform float scale;

out vec4 picture;

#include "frame.glsl"

void main()
{
    vec2 at = place.xz / scale;
    vec4 broad = texture(noiseMap, at * 0.009);
    vec4 middle = texture(noiseMap, at * 0.06);
    vec4 fine = texture(noiseMap, at * 0.45);
    float ragged = middle.r * 0.6 + fine.r * 0.4 - 0.5;

    vec3 marks = sqrt(max(colour.rgb, 0.0));
    vec3 grass = mix(palette[0].rgb, palette[1].rgb, smoothstep(0.3, 0.7, broad.a * 0.7 + middle.r * 0.3 + ragged * 0.3));
    grass = mix(grass, palette[2].rgb, smoothstep(0.35, 0.75, marks.g + ragged * 0.9));
    grass = mix(grass, palette[1].rgb * 0.7, smoothstep(0.3, 0.7, marks.b + ragged * 0.6));
    grass *= 0.86 + 0.3 * fine.r;

    vec3 earth = palette[3].rgb * (0.8 + 0.4 * fine.r);
    vec3 rock = palette[4].rgb * (0.65 + 0.7 * texture(noiseMap, vec2(at.x - at.y, (at.x + at.y) * 0.4 + place.y / scale * 2.0) * 0.3).r);
    vec3 ground = mix(grass, earth, smoothstep(0.42, 0.58, marks.r + ragged * 0.55));
    ground = mix(ground, palette[5].rgb * (0.9 + 0.2 * fine.r), below(0.3, -0.3, place.y - heights.x + ragged * 0.9));
    float steep = 1.0 - normal.y + ragged * 0.16 + 0.25 * smoothstep(-2.0, 2.0, place.y - heights.y + ragged * 4.0);
    ground = mix(ground, rock, smoothstep(0.2, 0.3, steep));
    float white = max(
        snow * smoothstep(0.3, 0.5, 1.0 - marks.r * 0.85 + ragged * 0.5),
        smoothstep(-0.6, 0.6, place.y - heights.z + ragged * 5.0));
    ground = mix(ground, vec3(0.74, 0.79, 0.88), white * smoothstep(0.55, 0.72, normal.y + ragged * 0.25));

    vec3 bumped = normalize(normal - vec3(fine.g - 0.5, 0.0, fine.b - 0.5) * 0.5 - vec3(middle.g - 0.5, 0.0, middle.b - 0.5) * 0.4);
    float sun = sunReaching(place, normal) * openSky;
    vec3 light = ground * (1.0 - 0.3 * wetness) * (lightOn(bumped, 0.2, colour.a, sun) + lampLight(place, bumped));
    picture = vec4(developed(throughAir(light, place)), 1.0);
}
