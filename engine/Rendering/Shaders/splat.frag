#version 330
// Land of up to eight tiled pictures. Their alpha is their height, so that stones rise out of sand instead of fading into it.

in vec3 place;
in float openSky;
in vec3 normal;
in vec4 colour; // without control maps: the shares of layers 2 to 4; a: how open to the sky
in vec2 pattern;
flat in int surface; // not 0 for a blade of grass, whose pattern is the place of its foot

uniform sampler2D splat1, splat2, splat3, splat4, splat5, splat6, splat7, splat8;
uniform sampler2D control1, control2;
uniform sampler2D stamps;
uniform vec4 layers[8];  // colour, and repeats over the whole extent
uniform vec4 grassy[2];  // 1 for each layer that blades grow on
uniform vec3 dye;
uniform float coarseness; // 1, or more for smaller copies of the pictures
uniform vec3 land;       // metres that the maps span, strength of broad patches, whether there are control maps

out vec4 picture;

#include "frame.glsl"

vec2 whole;
vec2 stepX;
vec2 stepY;
float afar;
vec4 sum = vec4(0.0);
float weights = 0.0;

void lay(sampler2D source, vec4 layer, float share)
{
    if (share < 0.02)
    {
        return;
    }

    // From afar the same picture is laid larger and turned, which hides its repeats.
    const mat2 turn = mat2(0.8, 0.6, -0.6, 0.8) * 0.17;
    vec4 close = textureGrad(source, whole * layer.w, stepX * layer.w, stepY * layer.w);
    vec4 broad = textureGrad(source, turn * whole * layer.w, turn * stepX * layer.w, turn * stepY * layer.w);
    vec4 painted = mix(close, broad, afar);
    float weight = share * (0.35 + painted.a);
    weight = pow(weight, 4.0);
    sum += vec4(painted.rgb * painted.rgb * layer.rgb, painted.a) * weight;
    weights += weight;
}

void main()
{
    whole = pattern / land.x;
    stepX = dFdx(whole) * coarseness;
    stepY = dFdy(whole) * coarseness;
    bool isBlade = surface != 0;
    if (isBlade)
    {
        stepX = vec2(0.06 / land.x, 0.0);
        stepY = stepX.yx;
    }

    afar = mix(0.15, 0.6, smoothstep(6.0, 70.0, distance(place, eye)));

    vec4 broad = texture(noiseMap, pattern * 0.004);
    vec4 middle = texture(noiseMap, pattern * 0.031);
    vec4 fine = texture(noiseMap, pattern * 0.23);

    // The maps hold one value a metre; a ragged look-up hides their grid.
    vec2 onMaps = whole + (vec2(fine.r, fine.a) - 0.5) * 1.2 / land.x;
    onMaps.y = 1.0 - onMaps.y;
    vec3 marks = sqrt(max(colour.rgb, 0.0));
    vec4 first = vec4(max(1.0 - marks.r - marks.g - marks.b, 0.0), marks) * (0.5 + vec4(middle.r, broad.r, middle.a, 1.0 - broad.r));
    vec4 second = vec4(0.0);
    if (land.z > 0.0)
    {
        first = texture(control1, onMaps);
        second = texture(control2, onMaps);
    }

    if (isBlade && dot(first, grassy[0]) + dot(second, grassy[1]) < 0.45 + 0.5 * fract(pattern.x * 37.0 + pattern.y * 53.0))
    {
        discard;
    }

    lay(splat1, layers[0], first.x);
    lay(splat2, layers[1], first.y);
    lay(splat3, layers[2], first.z);
    lay(splat4, layers[3], first.w);
    lay(splat5, layers[4], second.x);
    lay(splat6, layers[5], second.y);
    lay(splat7, layers[6], second.z);
    lay(splat8, layers[7], second.w);
    sum /= max(weights, 1e-12);

    float patches = (broad.a - 0.5) * 0.9 + (broad.r - 0.5) * 0.6 + (middle.a - 0.5) * 0.7;
    vec3 ground = sum.rgb * dye * (1.0 + patches * land.y * vec3(1.5, 1.1, 0.7));

    ground *= isBlade ? colour.rgb * vec3(1.36, 1.32, 1.36) : vec3(1.0);

    // Steep faces show the layers of their rock.
    vec3 facing = normalize(normal);
    float steep = smoothstep(0.9, 0.68, facing.y);
    vec4 strata = texture(noiseMap, vec2((pattern.x + pattern.y) * 0.0035, place.y * 0.008) + broad.a * 0.12);
    ground *= mix(1.0, 0.62 + 0.7 * strata.r, steep);

    vec2 bumps = (fine.gb - 0.5) * 0.4 + (middle.gb - 0.5) * (0.42 + steep) + (broad.gb - 0.5) * afar * (0.25 + steep);
    vec3 bumped = normalize(facing - vec3(bumps.x, 0.0, -bumps.y) * finish.x);

    float stamped = texture(stamps, vec2(whole.x, 1.0 - whole.y)).r;
    float sun = sunReaching(place, facing) * openSky * stamped;
    ground *= 1.0 - 0.35 * wetness;
    vec3 light = ground * (lightOn(bumped, 0.15, colour.a * stamped, sun) + lampLight(place, bumped));

    // Rain stands in the hollows of level ground and mirrors the sky.
    vec3 toEye = normalize(eye - place);
    float puddle = (isBlade ? 0.0 : wetness) * smoothstep(0.97, 0.995, facing.y) * smoothstep(0.42, 0.3, sum.a * 0.6 + middle.r * 0.6);
    float glancing = 0.1 + 0.9 * pow(1.0 - max(toEye.y, 0.0), 3.0);
    light = mix(light, skyColour(reflect(-toEye, facing)) * 0.8, min(puddle * 1.4, 0.9) * glancing * finish.y);

    picture = vec4(developed(throughAir(light, place)), 1.0);
}
