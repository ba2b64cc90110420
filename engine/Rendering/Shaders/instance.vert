#version 330
// Places one corner of one copy of a mesh: posed by bones if it has any, moved by the wind, put into the world.

layout(location = 0) in vec3 position;
layout(location = 1) in vec4 direction; // w: how far the wind moves this corner
layout(location = 2) in vec4 paint;     // a: how open the corner is to the sky
layout(location = 3) in vec4 binding;   // bone, second bone, share of the second, surface
layout(location = 4) in vec2 metres;
layout(location = 5) in vec4 worldX;
layout(location = 6) in vec4 worldY;
layout(location = 7) in vec4 worldZ;
layout(location = 8) in vec4 tint;      // a: coat of arms
layout(location = 9) in vec3 copy;      // first texel of the figure's bones or a rigid thing's handling, seed, share shown

uniform mat4 viewProjection;
uniform sampler2D bones;
uniform float time;
uniform vec3 wind;       // how far cloth and how far plants sway, and the gusts' phase
uniform vec3 rooted;     // 1 where blades of grass take the ground's look, and where its maps begin
uniform sampler2D noiseMap;
uniform vec2 cloudShade; // strength, metres until the pattern repeats
uniform float swell;     // for water: metres from the level to a crest

out vec3 place;
out vec3 normal;
centroid out vec4 colour; // with smoothed edges it would otherwise be read beside thin triangles, far out of range
out vec2 pattern;
flat out int surface;
flat out int arms;
flat out float seed;
flat out float snowy; // 0 for living bodies and what they carry
flat out float yielding; // what gives way to the lens: 1 for figures, 2 for leaves and thatch, 3 for what was built to
flat out float shown;
out float openSky;

// Rows of the table of surfaces.
const int thatch = 16;
const int leaves = 19;
const int grass = 20;
const int wholeArms = 21;

// Ways of handling.
const float pushed = -2.0;
const float swept = -3.0;

#include "waves.glsl"

// The texture is 1024 texels wide.
vec4 texel(int number)
{
    return texelFetch(bones, ivec2(number & 1023, number >> 10), 0);
}

vec3 turned(vec3 way, vec4 turn)
{
    return way + 2.0 * cross(turn.xyz, cross(turn.xyz, way) + turn.w * way);
}

// Where a bone takes the corner, and where it turns its normal.
mat2x3 posedBy(float bone)
{
    int first = int(copy.x) + int(bone) * 2;
    vec4 turn = texel(first);
    return mat2x3(turned(position, turn) + texel(first + 1).xyz, turned(direction.xyz, turn));
}

void main()
{
    vec4 corner = vec4(position, 1.0);
    vec3 facing = direction.xyz;
    if (copy.x > 0.0)
    {
        mat2x3 posed = posedBy(binding.x);
        if (binding.z > 0.0)
        {
            posed += (posedBy(binding.y) - posed) * (binding.z / 255.0);
        }

        corner.xyz = posed[0];
        facing = posed[1];
    }

    place = vec3(dot(worldX, corner), dot(worldY, corner), dot(worldZ, corner));
    normal = normalize(vec3(dot(worldX.xyz, facing), dot(worldY.xyz, facing), dot(worldZ.xyz, facing)));

    // The number's highest bit asks for the tint, the next lets the corner give way.
    surface = int(binding.w) & 63;
    arms = int(tint.a * 255.0 + 0.5);

    float gust = wind.z - place.x * 0.35 - place.z * 0.22 + copy.y * (surface == grass ? 1.0 : 6.0);
    float sway = direction.w * (surface == leaves || surface == grass ? wind.y : wind.x) * min(length(worldY.xyz), 1.5);
    place += sway * vec3(sin(gust), 0.2 * sin(gust * 1.9), cos(gust * 0.8));

    // The sea heaves where it is deep, and where its cells are small enough to show it.
    if (swell > 0.0)
    {
        place.y += swell * paint.a * (1.0 - smoothstep(90.0, 170.0, length(position.xz))) * waves(place.xz, time, 3).x;
    }

    // Clouds draw broad patches of shade over the land.
    float clouds = textureLod(noiseMap, place.xz / cloudShade.y + time * 0.002, 0.0).a;
    openSky = 1.0 - cloudShade.x * smoothstep(0.42, 0.62, clouds);

    vec3 dye = binding.w >= 128.0 || (surface == wholeArms && arms == 0) ? tint.rgb : vec3(1.0);
    colour = vec4(paint.rgb * paint.rgb * dye * dye, paint.a);
    pattern = metres;
    if (rooted.x > 0.0 && surface == grass)
    {
        vec4 foot = vec4(metres.x, 0.0, metres.y, 1.0);
        pattern = vec2(dot(worldX, foot), dot(worldZ, foot)) + rooted.yz;
    }

    shown = copy.z;
    seed = copy.y;
    snowy = copy.x == 0.0 || copy.x == pushed ? 1.0 : 0.0;
    yielding = copy.x != 0.0 && copy.x != swept ? 1.0 : (int(binding.w) & 64) != 0 ? 3.0
        : surface == leaves || surface == thatch ? 2.0 : 0.0;
    gl_Position = viewProjection * vec4(place, 1.0);
}
