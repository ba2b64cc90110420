// Light and air, the same for everything in a picture. Colours are squared before and rooted after the sums.

uniform vec3 eye;
uniform vec3 sunDirection;
uniform vec3 sunLight;
uniform vec3 skyLight;
uniform vec3 groundLight;
uniform vec3 zenith;
uniform vec3 horizon;
uniform vec3 glow;
uniform vec2 haze;
uniform float snow;
uniform float wetness;
uniform vec4 finish; // 0 or 1 each: relief, gloss, metal, darkened hollows
uniform float time;
uniform mat4 fineShadow;
uniform mat4 wideShadow;
uniform vec2 shadowTexel; // size of one texel in metres, fine and wide; 0 without shadows
uniform float lampCount;
uniform vec4 lamps[16];   // place and range, then light, of each
uniform sampler2D shadowMap;
uniform sampler2D noiseMap;

// 0 from the high edge up, 1 from the low one down. What smoothstep makes of edges in this order is left to the driver.
float below(float high, float low, float value)
{
    return 1.0 - smoothstep(low, high, value);
}

// 0 for a surface seen from straight ahead, 1 for one seen edge on. A cosine may round to over 1, and pow bears nothing negative.
float grazing(float cosine, float power)
{
    return pow(1.0 - clamp(cosine, 0.0, 1.0), power);
}

// How much of the sun arrives: nine depths, weighted so that the edge glides between texels.
float sunReaching(vec3 place, vec3 normal)
{
    if (shadowTexel.x == 0.0)
    {
        return 1.0;
    }

    // Looking up from a little above the surface keeps it from shading itself, the more so in grazing light.
    vec3 lift = normal * (3.0 - 2.0 * max(dot(normal, sunDirection), 0.0));
    vec3 seen = (fineShadow * vec4(place + lift * shadowTexel.x, 1.0)).xyz;
    float side = 0.0;
    if (max(abs(seen.x), abs(seen.y)) > 0.98 || abs(seen.z) > 1.0)
    {
        seen = (wideShadow * vec4(place + lift * shadowTexel.y, 1.0)).xyz;
        side = 1.0;
        if (max(abs(seen.x), abs(seen.y)) > 0.98 || abs(seen.z) > 1.0)
        {
            return 1.0;
        }
    }

    float rim = side * smoothstep(0.75, 0.98, max(abs(seen.x), abs(seen.y)));
    seen = seen * 0.5 + 0.5;
    float size = float(textureSize(shadowMap, 0).y);
    vec2 texel = vec2(seen.x + side, seen.y) * size - 0.5;
    ivec2 corner = ivec2(floor(texel));
    vec2 part = texel - vec2(corner);
    vec3 weightX = vec3(1.0 - part.x, 1.0, part.x);
    vec3 weightY = vec3(1.0 - part.y, 1.0, part.y);
    float sum = 0.0;
    for (int y = 0; y < 3; y++)
    {
        vec3 open = vec3(
            texelFetch(shadowMap, corner + ivec2(-1, y - 1), 0).r,
            texelFetch(shadowMap, corner + ivec2(0, y - 1), 0).r,
            texelFetch(shadowMap, corner + ivec2(1, y - 1), 0).r);
        sum += dot(step(vec3(seen.z), open), weightX) * weightY[y];
    }

    return mix(sum * 0.25, 1.0, rim);
}

// Fires, torches and candles.
vec3 lampLight(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < int(lampCount); i++)
    {
        vec3 way = lamps[i * 2].xyz - place;
        float far = length(way);
        float near = max(1.0 - far / lamps[i * 2].w, 0.0);
        sum += lamps[i * 2 + 1].rgb * near * near * max(dot(normal, way / far) * 0.75 + 0.25, 0.0);
    }

    return sum;
}

// Warm sun, cool sky, and light that the ground throws back.
vec3 lightOn(vec3 normal, float softness, float openness, float sun)
{
    openness = mix(0.9, openness, finish.w);
    float facing = (dot(normal, sunDirection) + softness) / (1.0 + softness);
    vec3 around = mix(groundLight, skyLight, normal.y * 0.5 + 0.5);
    return sunLight * max(facing, 0.0) * sun * mix(0.6, 1.0, openness) + around * openness;
}

vec3 skyColour(vec3 way)
{
    float height = max(way.y, 0.0);
    float towardsSun = max(dot(way, sunDirection), 0.0);
    vec3 colour = mix(horizon, zenith, 1.0 - exp(-height * 3.2));
    return mix(colour, glow * 1.45, 0.75 * pow(towardsSun, 10.0) * exp(-height * 1.5)) * 1.22;
}

// What distance does to a colour. The haze lies low, so hilltops and towers stand clear of it, and who looks down from high above
// the land still sees it through the thickest air.
vec3 throughAir(vec3 colour, vec3 place)
{
    vec3 way = place - eye;
    float far = length(way);
    float sight = max(haze.x, -8.0 * way.y);
    float thickness = mix(0.35, 1.0, exp(-max(place.y, 0.0) / haze.y));
    float lost = 1.0 - exp(-far / sight * thickness);

    // Thin air takes the blue of the sky above; only thick air takes the horizon's own colour.
    return mix(colour, skyColour(vec3(way.x / far, 0.3 * (1.0 - lost * lost), way.z / far)), lost);
}

// Light to picture: highlights roll off softly.
vec3 developed(vec3 light)
{
    // Strong light washes colours out a little; without this, cloth looks like plastic.
    light = mix(light, vec3(dot(light, vec3(0.3, 0.6, 0.1))), 0.07) * 0.62;
    vec3 curve = light * (light * 1.9 + 0.12) / (light * (light * 1.75 + 0.62) + 0.16);
    vec3 shown = sqrt(clamp(curve, 0.0, 1.0));

    // Warmer lights, cooler shadows, a little more contrast.
    float bright = dot(shown, vec3(0.3, 0.6, 0.1));
    shown = mix(vec3(bright), shown, 1.06);
    shown = clamp(shown * mix(vec3(0.95, 0.98, 1.07), vec3(1.035, 1.0, 0.965), smoothstep(0.1, 0.75, bright)), 0.0, 1.0);
    return mix(shown, shown * shown * (3.0 - 2.0 * shown), 0.35);
}
