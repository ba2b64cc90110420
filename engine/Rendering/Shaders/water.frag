#version 330
// Water: two sets of waves, colour by depth, the sky mirrored at a low angle, foam where it meets the land.

in vec3 place;
in float openSky;
in vec4 colour; // a: depth, 0 at the shore and 1 in deep water

uniform float scale; // 1 for a lake among men, more for a sea on a map
uniform float swell; // metres from the level to a crest; 0 for still water
uniform vec3 shallows;
uniform vec3 deeps;

out vec4 picture;

#include "frame.glsl"
#include "waves.glsl"

void main()
{
    // Long swell and short ripples.
    vec2 at = place.xz / scale;
    vec4 broad = texture(noiseMap, at * 0.07 + vec2(time * 0.01, 0.0));
    vec4 ripples = texture(noiseMap, at * vec2(0.5, 0.3) - vec2(time * 0.02, time * 0.03));
    vec2 slope = (broad.gb - 0.5) * 0.35 + (ripples.gb - 0.5) * 0.3;

    // The noise bends the waves' fronts, so that no two are alike.
    float crest = 0.0;
    if (swell > 0.0)
    {
        vec2 bend = texture(noiseMap, place.xz * 0.004).ra * 9.0;
        vec3 wave = waves(place.xz + bend, time, 7) * colour.a / (1.0 + length(eye - place) / 260.0);
        slope = slope * 0.6 + wave.yz * swell * 1.7;
        crest = wave.x;
    }

    vec3 up = normalize(vec3(-slope.x, 1.0, -slope.y));

    vec3 toEye = normalize(eye - place);
    float depth = colour.a;
    vec3 body = mix(shallows, deeps, smoothstep(0.0, 0.75, depth + (broad.r - 0.5) * 0.15));
    body = mix(body * (1.0 + 0.3 * crest), shallows, 0.28 * smoothstep(0.1, 1.3, crest));

    // Light scatters within the water, so no shadow on it is black.
    float sun = mix(0.3, 1.0, sunReaching(place, vec3(0.0, 1.0, 0.0))) * openSky;
    vec3 light = body * lightOn(up, 0.3, 1.0, sun) * (0.85 + 0.3 * ripples.r);

    float glancing = 0.03 + 0.97 * pow(1.0 - max(dot(up, toEye), 0.0), 5.0);
    light = mix(light, skyColour(reflect(-toEye, up) + vec3(0.0, 0.16, 0.0)), glancing * 0.7);
    light += sunLight * sun * smoothstep(0.993, 1.0, dot(up, normalize(toEye + sunDirection))) * ripples.r * 0.3;

    // Foam along the shore, and a second line where the last wave turned back.
    float shore = depth + (broad.r - 0.5) * 0.06 + sin(time * 0.8 + broad.a * 20.0) * 0.008;
    float foam = smoothstep(0.06, 0.03, shore) + 0.55 * smoothstep(0.014, 0.0, abs(shore - 0.12));

    // The highest crests break into a lace of foam.
    float lace = texture(noiseMap, at * 0.31 + time * 0.012).r * 0.6 + texture(noiseMap, at * 1.1).a * 0.4;
    foam += smoothstep(0.0, 0.08, smoothstep(0.65, 1.5, crest * (0.5 + swell) + broad.a - 0.5) * 0.6 - lace);
    light = mix(light, (sunLight * sun + skyLight) * 0.34, clamp(foam, 0.0, 1.0) * 0.75);

    picture = vec4(developed(throughAir(light, place)), 1.0) * smoothstep(0.0, 0.05, depth);
}
