#version 330
// A country from high above: climates from the corners' marks; roads, rivers and a patchwork of fields from a map.

in vec3 place;
in float openSky;
in vec3 normal;
in vec2 pattern;         // how snowy, how mountainous
centroid in vec4 colour; // r: steppe, g: desert, b: forest floor, a: how open to the sky

uniform sampler2D marks; // r: nearness of a road, g: of a river, b: farmland, a: trodden ground
uniform vec3 area;       // where the marks begin in x and z, and how far they reach

out vec4 picture;

#include "frame.glsl"

const vec2 plot = vec2(7.0, 4.6);

vec3 paint(float red, float green, float blue)
{
    vec3 shown = vec3(red, green, blue) / 255.0;
    return shown * shown;
}

vec4 marksAt(vec2 at)
{
    return textureLod(marks, (at - area.xy) / area.z, 0.0);
}

float chance(vec2 cell)
{
    vec3 mixed = fract(cell.xyx * vec3(0.1031, 0.1030, 0.0973));
    mixed += dot(mixed, mixed.yxz + 33.33);
    return fract((mixed.x + mixed.y) * mixed.z);
}

vec2 bend(vec2 at)
{
    return sin(at.yx * 0.045) * 3.0;
}

// Strips between hedges, each with its crop and its furrows. A strip is ploughed whole or not at all.
vec3 farmed(vec3 ground, vec2 at, float blur)
{
    const mat2 turn = mat2(0.87, 0.493, -0.493, 0.87);
    vec2 grid = turn * (at + bend(at)) / plot;
    float shift = chance(vec2(floor(grid.y), 7.0));
    vec2 cell = floor(grid + vec2(shift, 0.0));
    vec2 within = (grid + vec2(shift, 0.0) - cell - 0.5) * plot;
    vec2 centre = ((cell + vec2(0.5 - shift, 0.5)) * plot) * turn;
    if (marksAt(centre - bend(centre - bend(centre))).b < 0.25 + 0.55 * chance(cell))
    {
        return ground;
    }

    float kind = chance(cell + 31.0);
    vec3 crop = kind < 0.36 ? paint(184.0, 158.0, 80.0) : kind < 0.56 ? paint(158.0, 148.0, 78.0)
        : kind < 0.76 ? paint(124.0, 144.0, 62.0) : kind < 0.88 ? paint(88.0, 122.0, 58.0) : paint(128.0, 106.0, 72.0);
    float furrows = sin((chance(cell + 5.0) < 0.6 ? within.y : within.x) * 8.0) * below(0.45, 0.12, blur);
    vec2 rim = plot * 0.5 - abs(within);
    float inside = smoothstep(0.06, 0.14 + blur, min(rim.x, rim.y));
    return mix(ground * 0.62, crop * (0.94 + 0.13 * furrows), inside);
}

void main()
{
    vec2 at = place.xz;
    float blur = length(fwidth(at));
    vec4 broad = texture(noiseMap, at * 0.0016);
    vec4 middle = texture(noiseMap, at * 0.009);
    vec4 fine = texture(noiseMap, at * 0.06);
    vec4 strata = texture(noiseMap, vec2(at.x + place.y * 0.35, at.y + place.y * 0.6) * 0.024);
    float ragged = middle.r * 0.6 + fine.r * 0.4 - 0.5;
    vec3 shares = sqrt(max(colour.rgb, 0.0));
    vec4 marked = marksAt(at);
    vec2 slope = (fine.gb - 0.5) * 0.35 + (middle.gb - 0.5) * 0.4;

    float shaded = smoothstep(0.3, 0.7, broad.a * 0.6 + middle.a * 0.4 + ragged * 0.3);
    vec3 ground = mix(paint(118.0, 140.0, 64.0), paint(78.0, 112.0, 56.0), shaded);
    ground = mix(ground, paint(150.0, 148.0, 78.0), 0.7 * smoothstep(0.52, 0.8, broad.r * 0.5 + middle.r * 0.5 + ragged * 0.2));
    vec3 steppe = mix(paint(166.0, 152.0, 84.0), paint(138.0, 138.0, 74.0), smoothstep(0.35, 0.65, middle.a + ragged * 0.4));
    ground = mix(ground, steppe, smoothstep(0.1, 0.8, shares.r + shares.g * 3.0 + ragged * 0.6));
    ground = mix(ground, paint(52.0, 80.0, 44.0), 0.85 * smoothstep(0.15, 0.6, shares.b + ragged * 0.4));

    // The wind combs sand into ripples.
    float sandy = smoothstep(0.12, 0.32, shares.g + ragged * 0.22);
    vec3 desert = mix(paint(196.0, 156.0, 100.0), paint(168.0, 124.0, 80.0), shaded);
    ground = mix(ground, desert, sandy);
    float combed = sin(dot(at, vec2(3.4, 2.1)) + middle.r * 34.0) * below(0.5, 0.15, blur);
    slope = mix(slope, slope * 0.6 + vec2(0.05, 0.03) * combed, sandy);

    ground = farmed(ground, at, blur) * (0.88 + 0.24 * fine.r);

    vec3 rock = mix(paint(112.0, 110.0, 108.0), paint(146.0, 108.0, 78.0), min(sandy + shares.r * 0.4, 1.0));
    float beds = texture(noiseMap, vec2((at.x + at.y) * 0.004, place.y * 0.035 + middle.r * 0.12)).r;
    float cracks = below(0.035, 0.0, abs(strata.a - 0.5)) * smoothstep(0.35, 0.6, middle.r);
    rock *= (0.25 + 0.6 * strata.r + 0.6 * beds + 0.25 * fine.r) * (1.0 - 0.4 * cracks) * mix(0.6, 1.0, colour.a * colour.a);
    float steep = 1.0 - normal.y + ragged * 0.2 + (fine.r - 0.5) * 0.12 + pattern.y * 0.16 + 0.25 * smoothstep(20.0, 34.0, place.y);
    float bare = smoothstep(0.27, 0.3, steep);
    ground = mix(ground, ground * vec3(0.8, 0.62, 0.75), smoothstep(0.1, 0.27, steep) * (1.0 - 0.8 * sandy));
    ground = mix(ground, rock, bare);

    // Rock breaks into faces, which the triangles lend it.
    vec3 facet = normalize(cross(dFdx(place), dFdy(place)));
    vec3 facing = normalize(mix(normal, facet * sign(facet.y), 0.7 * bare));
    slope += (strata.gb - 0.5) * 1.5 * bare;

    float snowLine = 39.0 + 30.0 * sandy - ragged * 18.0;
    float white = max(smoothstep(0.16, 0.3, pattern.x + ragged * 0.4), smoothstep(-2.0, 2.0, place.y - snowLine));
    white *= smoothstep(0.56, 0.66, facing.y + ragged * 0.25);
    ground = mix(ground, paint(124.0, 116.0, 92.0), smoothstep(0.05, 0.25, pattern.x) * (1.0 - bare));
    white *= 1.0 - 0.55 * smoothstep(0.62, 0.8, middle.a * 0.7 + fine.r * 0.3) * step(place.y, 24.0);
    ground = mix(ground, mix(vec3(0.52, 0.62, 0.78), vec3(0.72, 0.76, 0.82), middle.r) * (1.0 - 0.3 * shares.b), white);

    vec3 sand = mix(paint(204.0, 184.0, 134.0), paint(168.0, 170.0, 170.0), white);
    ground = mix(ground, sand * (0.9 + 0.2 * fine.r), below(0.62, 0.3, place.y + ragged * 0.5));

    vec3 earth = mix(mix(paint(156.0, 132.0, 92.0), paint(140.0, 110.0, 76.0), sandy), paint(134.0, 126.0, 120.0), white);
    earth *= 0.82 + 0.36 * fine.r;
    float road = marked.r + (fine.r - 0.5) * 0.09;
    ground *= 1.0 - 0.16 * smoothstep(0.45, 0.7, road);
    ground = mix(ground, earth, max(smoothstep(0.68, 0.76, road), 0.85 * smoothstep(0.35, 0.65, marked.a + ragged * 0.7)));

    // A river's bank is where its mark is one half. At its mouth it grows pale and is lost in the shallows.
    float river = marked.g + (fine.r - 0.5) * 0.04;
    float inland = smoothstep(-2.5, 1.0, place.y);
    float wet = smoothstep(0.49, 0.52, river) * inland;
    ground = mix(ground, sand * 0.72, 0.8 * smoothstep(0.4, 0.48, river) * inland);
    ground = mix(ground, mix(paint(84.0, 136.0, 128.0), paint(44.0, 96.0, 116.0), smoothstep(0.5, 0.7, river) * inland), wet);
    vec2 ripples = texture(noiseMap, at * 0.05 + time * vec2(0.012, 0.017)).gb - 0.5;
    vec3 bumped = normalize(mix(facing - vec3(slope.x, 0.0, slope.y), vec3(ripples.x * 0.5, 1.0, ripples.y * 0.5), wet));

    float sun = sunReaching(place, normal) * openSky;
    vec3 light = ground * lightOn(bumped, 0.15, colour.a, sun);
    vec3 toEye = normalize(eye - place);
    float glitter = pow(max(dot(bumped, normalize(toEye + sunDirection)), 0.0), 120.0);
    light += wet * (skyColour(reflect(-toEye, bumped)) * 0.08 + sunLight * sun * 0.12 * glitter);
    picture = vec4(developed(throughAir(light, place)), 1.0);
}
