#version 330
// Water: waves, colour by depth, the sky and the world mirrored in it, foam on crests, along the shore and around hulls.

in vec3 place;
in float openSky;
centroid in vec4 colour; // a: depth, 0 at the shore and 1 in deep water

uniform float scale;   // 1 for a lake among men, more for a sea on a map
uniform float swell;   // metres from the level to a crest; 0 for still water
uniform float mirrors; // 1 if the mirror image is this water's
uniform float refracts; // 1 if the shallows are clear
uniform vec3 shallows;
uniform vec3 deeps;
uniform mat4 toMirror;
uniform sampler2D mirrorImage;

out vec4 picture;

#include "frame.glsl"
#include "waves.glsl"
#include "wakes.glsl"

// The light of what stands above the water, and in alpha how much of the sky it hides.
vec4 mirrored(vec2 slope, vec3 toEye)
{
    vec4 seen = toMirror * vec4(place, 1.0);
    vec2 ahead = normalize(toEye.xz);
    vec2 shift = vec2(dot(slope, vec2(ahead.y, -ahead.x)) * 0.05, dot(slope, ahead) * 0.16) * min(1.0, 30.0 / seen.w + 0.2);
    vec2 at = seen.xy / seen.w * 0.5 + 0.5 + shift;
    vec4 image = (texture(mirrorImage, at + vec2(0.0, 0.003)) + texture(mirrorImage, at - vec2(0.0, 0.003))) * 0.5;
    vec3 shown = image.rgb / max(image.a, 0.01);
    return vec4(shown * shown * 1.3, image.a);
}

// Foam is a net of bubbles: a little shows only its threads, more fills the holes.
float lace(vec2 at, float amount)
{
    float threads = abs(texture(noiseMap, at * 0.055 + time * 0.002).r - 0.5) * 2.6;
    float holes = texture(noiseMap, at * 0.3 - time * 0.006).r;
    return smoothstep(0.0, 0.55, amount * 1.15 - threads * 0.5 - holes * 0.7 + 0.08) * smoothstep(0.0, 0.2, amount);
}

void main()
{
    float depth = max(colour.a, 0.0);
    float far = length(eye - place);
    vec3 toEye = (eye - place) / far;

    // Long swell and short ripples; gusts roughen the water in patches.
    vec2 at = place.xz / scale;
    vec4 gusts = texture(noiseMap, place.xz * 0.004);
    vec4 broad = texture(noiseMap, at * 0.03 + vec2(time * 0.006, 0.0));
    vec4 ripples = texture(noiseMap, at * vec2(0.16, 0.1) - vec2(time * 0.012, time * 0.016));
    vec2 slope = ((broad.gb - 0.5) * 0.3 + (ripples.gb - 0.5) * 0.32) * (0.45 + gusts.a * 0.7 + swell * 1.1);

    // The noise bends the waves' fronts, so that no two are alike.
    float crest = 0.0;
    if (swell > 0.0)
    {
        vec3 wave = waves(place.xz + gusts.ra * 7.0, time, far < 90.0 ? 9 : 6) * sqrt(depth) / (1.0 + far / 260.0);
        slope += wave.yz * swell * 1.35;
        crest = wave.x * swell * 2.0;
    }

    Stir stir = stirAt(place.xz, time, broad.r);
    slope += stir.slope;
    vec3 up = normalize(vec3(-slope.x, 1.0, -slope.y));

    // Light comes through the crests, and back from the bubbles of a wake.
    vec3 body = mix(shallows, deeps, smoothstep(0.0, 0.8, depth + (broad.a - 0.5) * 0.15));
    body = mix(body * (1.0 + 0.3 * crest), shallows, 0.3 * smoothstep(0.1, 1.3, crest) + 0.6 * stir.churn);
    body *= 1.0 - 0.45 * stir.shade * (1.0 - stir.churn);

    // Light scatters within the water, so no shadow on it is black, and the waves fray its edge.
    float reached = sunReaching(place + vec3(slope.x, 0.0, slope.y) * 2.5, vec3(0.0, 1.0, 0.0)) * openSky;
    vec3 light = body * lightOn(up, 0.3, 1.0, mix(0.55, 1.0, reached)) * 0.85;

    // Ripples gather the light that they let through into a net that wanders over the bed.
    float clearness = refracts * below(0.75, 0.1, depth);
    if (refracts > 0.0)
    {
        vec2 onBed = at * 0.045 + slope * 0.05;
        float net = 1.0 - abs(texture(noiseMap, onBed + time * 0.004).r - texture(noiseMap, onBed.yx * 1.3 - time * 0.005).r) * 4.0;
        light *= 1.0 + clearness * reached * (0.15 + 0.6 * pow(max(net, 0.0), 4.0));
    }

    float glancing = 0.05 + 0.95 * grazing(dot(up, toEye), 4.0);
    vec3 above = skyColour(reflect(-toEye, up) + vec3(0.0, 0.14, 0.0));
    vec4 world = mirrors > 0.0 ? mirrored(slope, toEye) : vec4(0.0);
    light = mix(light, mix(above, world.rgb, world.a), mix(glancing * 0.7, 0.45 - swell * 0.35 + glancing * 0.45, world.a));

    float towardsSun = max(dot(up, normalize(toEye + sunDirection)), 0.0);
    light += sunLight * reached * (1.0 - world.a) * (pow(towardsSun, 900.0) * 1.1 + pow(towardsSun, 90.0) * 0.035);

    // Breakers run up the shallows, each with its foam trailing behind. Still water has only a rim.
    float surf = min(swell * 5.0, 1.0);
    float breaker = fract(depth * 5.5 + time * 0.13 + gusts.r * 1.2 + broad.a * 0.25);
    float foam = below(0.07, 0.015, depth) * mix(0.45, 0.95, surf);
    foam = max(foam, surf * smoothstep(0.0, 0.04, breaker) * pow(1.0 - breaker, 2.5) * below(0.42, 0.1, depth) * 1.1);
    foam = max(foam, smoothstep(0.6, 1.5, crest + broad.a - 0.5) * 0.75);
    foam = lace(place.xz, max(foam, stir.foam));
    light = mix(light, (sunLight * mix(0.2, 1.0, reached) + skyLight) * 0.42, foam * 0.9);

    // The bed shows through the shallows, and the water's edge comes and goes.
    float edge = depth - surf * 0.012 * (1.0 + sin(time * 0.82 + gusts.r * 7.5));
    float cover = smoothstep(0.0, 0.014, edge) * max(mix(0.4, 1.0, smoothstep(0.0, 0.3 + 0.3 * refracts, depth)), max(foam, glancing));
    picture = vec4(developed(throughAir(light, place)), 1.0) * cover;
}
