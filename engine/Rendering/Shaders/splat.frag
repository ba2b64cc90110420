#version 330
// Land of up to eight tiled pictures. Their alpha is their height, so that stones rise out of sand instead of fading into it.

in vec3 place;
in float openSky;
in vec3 normal;
centroid in vec4 colour; // without control maps: the shares of layers 2 to 4; a: how open to the sky
in vec2 pattern;

uniform sampler2D splat1, splat2, splat3, splat4, splat5, splat6, splat7, splat8;
uniform float coarseness; // 1, or more for smaller copies of the pictures

out vec4 picture;

#include "frame.glsl"
#include "land.glsl"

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

    // Ground is seen at a flat angle, where the longer step alone would blur it away.
    float meanStep = sqrt(length(stepX) * length(stepY)) * 1.25;
    stepX *= min(1.0, meanStep / max(length(stepX), 1e-12));
    stepY *= min(1.0, meanStep / max(length(stepY), 1e-12));
    afar = mix(0.15, 0.6, smoothstep(6.0, 70.0, distance(place, eye)));

    vec4 broad = texture(noiseMap, pattern * 0.004);
    vec4 middle = texture(noiseMap, pattern * 0.031);
    vec4 fine = texture(noiseMap, pattern * 0.23);

    vec3 marks = sqrt(max(colour.rgb, 0.0));
    vec4 first = vec4(max(1.0 - marks.r - marks.g - marks.b, 0.0), marks) * (0.5 + vec4(middle.r, broad.r, middle.a, 1.0 - broad.r));
    vec4 second = vec4(0.0);
    if (land.z > 0.0)
    {
        first = texture(control1, onControlMaps(pattern, fine));
        second = texture(control2, onControlMaps(pattern, fine));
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

    vec3 ground = sum.rgb * patchy(broad, middle);

    // Steep faces show the layers of their rock.
    vec3 facing = normalize(normal);
    float steep = below(0.9, 0.68, facing.y);
    vec4 strata = texture(noiseMap, vec2((pattern.x + pattern.y) * 0.0035, place.y * 0.008) + broad.a * 0.12);
    ground *= mix(1.0, 0.62 + 0.7 * strata.r, steep);

    vec2 bumps = (fine.gb - 0.5) * 0.4 + (middle.gb - 0.5) * (0.42 + steep) + (broad.gb - 0.5) * afar * (0.25 + steep);
    vec3 bumped = normalize(facing - vec3(bumps.x, 0.0, -bumps.y) * finish.x);

    vec3 light = ground * lightOnLand(place, texture(stamps, onStamps(pattern)).r, facing, bumped, colour.a, openSky);

    // Rain stands in the hollows of level ground and mirrors the sky.
    vec3 toEye = normalize(eye - place);
    float puddle = wetness * smoothstep(0.97, 0.995, facing.y) * below(0.42, 0.3, sum.a * 0.6 + middle.r * 0.6);
    float glancing = 0.1 + 0.9 * grazing(toEye.y, 3.0);
    light = mix(light, skyColour(reflect(-toEye, facing)) * 0.8, min(puddle * 1.4, 0.9) * glancing * finish.y);

    picture = vec4(developed(throughAir(light, place)), 1.0);
}
