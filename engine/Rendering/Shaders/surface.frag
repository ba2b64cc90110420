#version 330
// Every man-made and living surface. A row of the table describes it: cells (stones, tiles, planks, rings),
// grain (folds, wood, straw) and how it takes the light.

in vec3 place;
in float openSky;
in vec3 normal;
centroid in vec4 colour;
in vec2 pattern;
flat in int surface;
flat in int arms;
flat in float seed;
flat in float snowy;
flat in float yielding;
flat in float shown;

uniform vec4 surfaces[160];
uniform sampler2D heraldry;
uniform float clearance;
uniform float leafClearance;

out vec4 picture;

#include "frame.glsl"

// Rows of the table.
const int leaves = 19;
const int grass = 20;
const int cobbles = 28;

float random(vec2 cell)
{
    ivec2 i = ivec2(cell);
    uint h = uint(i.x) * 73856093u ^ uint(i.y) * 19349663u;
    h = (h ^ (h >> 13)) * 1540483477u;
    return float((h >> 8) & 65535u) / 65535.0;
}

// A tile of the heraldry texture: sixteen across, the whole shield and the bare charge in turn.
vec4 armorial(vec2 stepX, vec2 stepY, float bare)
{
    int tile = arms * 2 + int(bare);
    vec2 off = abs(pattern - 0.5);
    float covers = bare > 0.5 && max(off.x, off.y) > 0.49 ? 0.0 : 1.0;
    vec2 at = (vec2(tile & 15, tile >> 4) + clamp(vec2(pattern.x, 1.0 - pattern.y), 0.015, 0.985)) / 16.0;
    return textureGrad(heraldry, at, stepX / 16.0, stepY / 16.0) * vec4(1.0, 1.0, 1.0, covers);
}

void main()
{
    int row = surface * 5;
    vec4 cell = surfaces[row];        // width, height, gap, bevel
    vec4 laying = surfaces[row + 1];  // shift of each row, variety, overlap, stain
    vec4 grain = surfaces[row + 2];   // strokes a metre along and up, paint, relief
    vec4 shine = surfaces[row + 3];   // sharpness, strength, metal, softness
    vec4 special = surfaces[row + 4]; // round cells, glow, heraldry

    // Directions on the surface in which the pattern runs.
    vec3 placeX = dFdx(place);
    vec3 placeY = dFdy(place);
    vec2 stepX = dFdx(pattern);
    vec2 stepY = dFdy(pattern);
    float turn = stepX.x * stepY.y - stepY.x * stepX.y;
    vec3 along = (placeX * stepY.y - placeY * stepX.y) * sign(turn);
    vec3 up = (placeY * stepX.x - placeX * stepY.x) * sign(turn);
    along *= inversesqrt(dot(along, along) + 1e-20);
    up *= inversesqrt(dot(up, up) + 1e-20);
    vec2 pixel = abs(stepX) + abs(stepY);

    // Grain: strokes of light and dark, with a slope that catches the light.
    vec4 strokes = texture(noiseMap, pattern * grain.xy + seed * 7.0);
    vec4 blotches = texture(noiseMap, pattern * vec2(0.31, 0.13) + seed * 3.0);
    vec3 paint = colour.rgb;
    if (special.z > 0.0 && arms > 0)
    {
        vec4 blazon = armorial(stepX, stepY, special.z - 1.0);
        paint = mix(paint, blazon.rgb * blazon.rgb, blazon.a);
    }

    paint *= 1.0 + (strokes.r - 0.5) * grain.z;
    vec2 relief = (strokes.gb - 0.5) * grain.w;

    // Cells: each with its own shade, rounded at the edges, parted by gaps.
    vec2 at = pattern / cell.xy + (blotches.gb - 0.5) * 0.25 * cell.w;
    float course = floor(at.y);
    at.x += course * laying.x + random(vec2(course, 7.0)) * laying.x * 0.6 * (1.0 - special.x);
    vec2 within = fract(at);
    vec2 edge = min(within, 1.0 - within) * cell.xy;
    float clear = 1.0 - smoothstep(0.25, 0.7, max(pixel.x / cell.x, pixel.y / cell.y));
    float blur = max(max(pixel.x, pixel.y), 1e-7);
    float gap = 1.0 - smoothstep(cell.z * 0.5, cell.z + blur * 0.7, min(edge.x, edge.y));
    gap *= min(1.0, cell.z * 2.0 / blur); // a line thinner than a pixel pales instead of widening
    vec2 rounding = sign(within - 0.5) * (1.0 - smoothstep(vec2(0.0), vec2(cell.w), edge));

    // Rings are round, dark between and dark within.
    float away = length(within - 0.5) * 2.0;
    gap = mix(gap, 1.0 - smoothstep(0.2, 0.5, away) * (1.0 - smoothstep(0.8, 1.1, away)), special.x);
    rounding = mix(rounding, (within - 0.5) * 2.4, special.x);

    paint *= 1.0 + (random(floor(at)) - 0.5) * laying.y * clear;
    // Rings too small to be told apart keep their mean darkness, or mail would pale to cloth in the distance.
    paint *= 1.0 - mix(0.7 * special.x, gap, clear) * 0.55;
    paint *= 1.0 - laying.z * smoothstep(0.6, 1.0, within.y) * clear;
    relief -= rounding * clear;

    // Stains, and a touch of difference from copy to copy.
    paint *= 1.0 - laying.w * smoothstep(0.45, 0.8, blotches.a);
    paint *= 0.9 + 0.2 * seed;

    // Snow settles on what looks up and stands still.
    float upward = normal.y + (blotches.a - 0.5) * 0.5 - (surface == leaves ? 0.62 - strokes.r : 0.0);
    float white = (surface == grass ? 0.0 : snow) * snowy * smoothstep(0.45, 0.7, upward);
    // A street is trodden: there it lies in patches and in the joints.
    white *= surface == cobbles ? max(0.25 + 0.75 * smoothstep(0.4, 0.62, strokes.r), gap * clear) : 1.0;
    paint = mix(paint, vec3(0.56, 0.61, 0.7), white);
    relief *= 1.0 - white;

    vec3 facing = normalize(normal);
    vec3 bumped = normalize(facing - (along * relief.x + up * relief.y) * finish.x);
    vec3 toEye = normalize(eye - place);

    float sun = sunReaching(place, facing) * openSky;

    // Rain darkens what is not metal and gives it a sheen.
    float wet = wetness * (1.0 - shine.z) * (0.6 + 0.4 * facing.y);
    paint *= 1.0 - 0.3 * wet;
    shine.yz = vec2(shine.y + 0.12 * wet, shine.z) * finish.yz;
    vec3 light = paint * (lightOn(bumped, shine.w, colour.a, sun) + lampLight(place, bumped));

    // Metal mirrors a plain world: dark ground, bright horizon, blue sky. The world is lighter and darker by turns all around,
    // which draws the long streaks that tell polished steel from grey paint.
    vec3 mirrored = reflect(-toEye, bumped);
    vec3 world = mix(groundLight * 0.5 + skyLight * 0.22, horizon * 1.3, smoothstep(-0.3, 0.08, mirrored.y));
    world = mix(world, mix(zenith, horizon, 0.3) * 0.8, smoothstep(0.1, 0.6, mirrored.y));
    world *= 0.8 + 0.45 * sin(mirrored.x * 4.5 + 1.0) * cos(mirrored.z * 3.5);
    float glint = max(dot(bumped, normalize(toEye + sunDirection)), 0.0);
    vec3 sheen = sunLight * sun * pow(glint, 10.0) * 0.4;
    light = mix(light, light * 0.12 + paint * (world * 1.3 * colour.a + sheen), shine.z);
    light += sunLight * sun * pow(glint, shine.x) * shine.y * mix(vec3(1.0), paint * 2.0, shine.z);

    // A rim of sky light lifts figures off the ground behind them.
    float rim = grazing(dot(facing, toEye), 3.0);
    light += paint * skyLight * rim * 0.5 * colour.a * (facing.y * 0.5 + 0.5);

    light += paint * special.y;
    picture = vec4(developed(throughAir(light, place)), 1.0);

    // What comes or goes dissolves; two levels of detail take the pattern from opposite ends and so fill each other's gaps.
    float speck = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    // A railing has to be gone as far as the man who stands before it, or it would lie across his legs.
    bool yields = clearance > 0.0 && yielding > 0.0;
    float room = yielding > 2.5 ? 1.4 * leafClearance : yielding > 1.5 ? leafClearance : clearance;
    float kept = yields ? smoothstep(0.8, 1.0, distance(place, eye) / room) : 1.0;
    if (speck >= kept || (shown < 0.0 ? speck < 1.0 + shown : speck >= shown))
    {
        discard;
    }
}
